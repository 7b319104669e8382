/*
 * Looks up a player by a typed id and opens an ApplyPage for the one found. Update sends the
 * select key on by Form.select_: AskId fills id_ and moves the cursor to the search button, Find
 * hands id_ to Form.Exchange, and the own id leads to Invite. Draw registers the same three values
 * with AddChoice, so places_, Update and Draw have to agree on them.
 */
namespace Town;

/// <summary>Finds a player by the id that friends tell each other.</summary>
[FriendPageOf(FriendForm.TYPE_SEARCH)]
public sealed class SearchPage : ChoicePage
{
    const int Box = 0, Search = 1, OwnId = 2;
    const int LongestId = 9, AnyText = 0;

    /// <summary>
    /// The order is that on the screen from top to bottom (y 85, 131, 165), not that of the
    /// numbers.
    /// </summary>
    static readonly int[] places_ = [OwnId, Box, Search];
    static readonly int heading_ = Graphics.GetColorOfRGB(207, 245, 255), hint_ = Graphics.GetColorOfRGB(166, 167, 179), command_ = Graphics.GetColorOfRGB(70, 70, 70);
    static readonly int ownLine_ = Graphics.GetColorOfRGB(106, 106, 106), ownFill_ = Graphics.GetColorOfRGB(152, 152, 152), boxLine_ = Graphics.GetColorOfRGB(184, 184, 184);

    string id_ = "", ownId_ = "";

    /// <summary>
    /// The grouped form is for drawing alone; Find compares with a fresh Friends.GetFriendID(),
    /// since grouping may change the text.
    /// </summary>
    public override void Init() => ownId_ = GroupDigits(Friends.GetFriendID());

    public override void Update()
    {
        MoveCursor(places_);
        if (Keys.CheckKeyPulse(Canvas.KEY_SELECT))
        {
            if (Form.select_ == Box)
                AskId();
            else if (Form.select_ == OwnId)
                Invite();
            else
                Find();
        }
        else if (Game.IsPushSoftLabel(AppData.SOFT_MODORU))
        {
            Form.Pop();
        }
    }

    void AskId() => new InputPanel(VeltaText.LT("フレンドのID"), id_, LongestId, AnyText, VeltaText.LT("フレンドのID")).Show(Keys, id =>
    {
        // An empty answer keeps the earlier id and leaves the cursor on the box.
        if (!string.IsNullOrEmpty(id))
            (id_, Form.select_) = (id, Search);
    });

    void Find()
    {
        // Commas and outer blanks go first, so "123,456 " is searched as "123456" and a lone comma
        // counts as nothing entered.
        string id = id_.Replace(",", "", StringComparison.Ordinal).Trim();
        if (id.Length == 0)
        {
            Form.Push(VeltaText.LT("フレンドIDを入力してください"));
            return;
        }
        Friend? found = null;
        // The first lambda sets found and the second reads it. The player's own id skips the
        // search and ends in the same "not found" message.
        Form.Exchange(() => found = id == Friends.GetFriendID() ? null : Friends.CgiSearchFriend(id), () =>
        {
            if (found == null)
                Form.Push(VeltaText.LT("フレンドが見つかりませんでした"));
            else
                Open(new(FriendForm.TYPE_APPLY, new ApplyPage(found)));
        });
    }

    public override void Draw(Graphics g)
    {
        FirstNamePage.DrawPanel(g, 12, 60, 216, 128);
        DrawCentred(g, "あなたのIDはこちら(ﾀｯﾁしてね)", 120, 76, 200, heading_);
        Lib.FillBox2(g, 36, 85, 171, 24, ownLine_, ownFill_);
        g.DrawString(ownId_, 120, 97, Middle, AppData.ColorWhite);
        DrawCursor(g, OwnId, 36, 85, 171, 24);
        AddChoice(g, OwnId, 36, 85, 171, 24, 40, 10, 2);

        DrawCentred(g, "検索はこちら", 120, 121, 200, heading_);
        Lib.FillBox2(g, 36, 131, 171, 24, boxLine_, Graphics.WHITE);
        g.DrawString(id_.Length > 0 ? id_ : "ここに入力", 120, 143, Middle, id_.Length > 0 ? command_ : hint_);
        DrawCursor(g, Box, 36, 131, 171, 24);
        AddChoice(g, Box, 36, 131, 171, 24, 5, 10, 2);

        g.SetColor(command_);
        int[] place = Game.DrawCommand(g, VeltaText.LT("検索"), 120, 165, Centre, true, 20, 0, Form, Form.loopCounter_);
        // The cursor and the touch area take the place that DrawCommand returns, so they follow
        // the button as it was drawn.
        var (x, y, w, h) = (place[0], place[1], place[2], place[3]);
        DrawCursor(g, Search, x, y, w, h);
        AddChoice(g, Search, x, y, w, h, 40, 5, 20);
    }
}
