namespace Town;

/// <summary>Asks for a review in the store, with a bonus for the first time.</summary>
[WindowKindOf(SubForm.TYPE_REVIEW_ANNOUNCE)]
public sealed class ReviewWindow : WindowKind
{
    const int RobotImage = 260;

    static readonly (string Text, int Y)[] lines_ =
    [
        ("謎のロボットからのお願い", 32), ("遊んでくれてありがとう!", 52), ("ここからレビューすると", 128), ("ダイヤとベルタptのボーナスだよ。", 144), ("レビューをお願いします。", 172),
    ];

    public override void Update()
    {
        if (Keys.CheckKeyPulse(Canvas.KEY_USER1))
        {
            Form.Pop();
            return;
        }
        if (!Keys.CheckKeyPulse(Canvas.KEY_USER2))
            return;
        if (Game.IsFirstExecEvent(AppData.EVENT_REVIEW))
        {
            Game.ExecEvent(AppData.EVENT_REVIEW);
            if (SavedGame.TrySave(Game) is { } failure)
                Form.Push(failure);
        }
        Form.PopAtOnce();
        Game.Push(new SubForm(SubForm.TYPE_APPLI_STORE));
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, AppData.LT("レビューのご案内"), 0, 4))
            return;
        foreach (var (text, y) in lines_)
            g.DrawString(AppData.LT(text), 120, y, Graphics.ANCHOR_CENTER, AppData.ColorBlack);
        if (SpritePart.FindImage(Game.resCom_, RobotImage) is { } robot)
            g.DrawImage(robot, 18, 66);
        DrawButton(g, "あとで", 17, Canvas.KEYID_USER1);
        DrawButton(g, "レビューする", 125, Canvas.KEYID_USER2);
    }

    static void DrawButton(Graphics g, string label, int x, int key) =>
        SubForm.DrawButton(g, AppData.LT(label), x, 190, SubForm.DialogButtonW, GameView.ID_KEYCLICK, GameView.VALUE_KEY | key, TouchOption.Create().Margin(10, 10, 10, 10));
}
