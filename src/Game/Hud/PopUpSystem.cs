namespace Town;

/// <summary>Short messages over the map, shown one after another.</summary>
public partial class PopUpSystem
{
    const int CommentPanel = 183;
    const int CommentFigure = 38;

    public readonly record struct PopUp(string Text, int CharaId, int SpecialCharaId, int EndTime, int TalkCharaId);

    public static readonly List<PopUp> popUps_ = [];

    /// <summary>Queues a translated message; −1 stands for no character.</summary>
    public static void AddPopup(string text, int charaId, int specialCharaId, int endTime, int talkCharaId) =>
        popUps_.Add(new PopUp(text, charaId, specialCharaId, endTime, talkCharaId));

    /// <summary>The panel at the bottom in which someone comments on what the player does; −1 stands for nobody.</summary>
    public static void DrawComment(Graphics g, string text, int charaId, int charaframe, int ofsY, string subText)
    {
        var game = AppData.GetInstance();
        int y = GameView.GetInstance().GetGameHeight() + ofsY;
        g.PushOrigin(0, 0, false);
        game.DrawSeb(g, 0, y - 40, AppData.RSRES_COM, CommentPanel, 0, -1, -1);
        TextLayout.Draw(g, text, 24, y - 36, 152, 30, AppData.DEF_COLOR_BLACK, 0, Graphics.ANCHOR_LEFT | Graphics.ANCHOR_MIDDLE, false);
        if (subText.Length > 0)
        {
            g.PushFont(11);
            g.DrawString2(subText, 175, y - 34, Graphics.ANCHOR_RIGHT, AppData.ColorRed);
            g.PopFont();
        }
        if (charaId != -1)
            game.DrawChara(g, 7, y - 5, CommentFigure, charaframe, charaId, 100);
        g.PopOrigin();
    }
}
