namespace Town;

/// <summary>Another name for a player who has one.</summary>
[FriendPageOf(FriendForm.TYPE_RENAME)]
public sealed class RenamePage : NamePage
{
    const int MinutesUnknown = -1;

    protected override bool TellsLength => false;

    public override void Init() => Name = Friends.GetFriendName() ?? "";

    protected override void KeepName()
    {
        string name = Name;
        if (name == Friends.GetFriendName())
        {
            Form.Pop();
            return;
        }
        Form.Exchange(() => Friends.CgiRegistFriend(name, MinutesUnknown), () =>
        {
            Friends.SetFriendName(name);
            VeltaService.GetInstance().Save();
            Form.Pop();
        });
    }

    public override void Draw(Graphics g)
    {
        FirstNamePage.DrawPanel(g, 12, 56, 216, 128);
        g.DrawString("新しいﾆｯｸﾈｰﾑを入力してね", 120, 84, Graphics.ANCHOR_CENTER, HintColor);
        DrawBox(g, 36, 103, 171, 109);
        g.DrawString("※あとで変更できます※", 120, 133, Graphics.ANCHOR_CENTER, HintColor);
        DrawOk(g, 159);
    }
}
