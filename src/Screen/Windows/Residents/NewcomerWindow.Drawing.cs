/*
 * Draws the newcomer's scene in two phases that follow isFound_ and frame_, both advanced by
 * Update in the other half of the class. During the search two lights circle over a faint figure;
 * afterwards the figure stands in full light with confetti, crowd, comment, stars and two buttons.
 * A flash bridges the two phases, rising at the end of DrawSearch and fading in the first frames
 * after it. Everything on the stage is placed relative to floor, which Draw works out once and
 * passes on.
 */
namespace Town;

public sealed partial class NewcomerWindow
{
    const int Balloon = 92, Star = 79;
    const int CommentWidth = 188, CommentHeight = 36, ButtonWidth = 98;
    const int Waits = 1;
    const int FigureWidth = 36, AboveStars = 8, LowScreen = 340, HeadsOnly = 20;

    static readonly int flash_ = Graphics.GetColorOfRGB(222, 222, 200);

    public override void Draw(Graphics g)
    {
        // The origin's y is taken off so that the floor stays at the same height of the view
        // wherever the origin lies.
        int height = View.GetGameHeight(), floor = height / 2 - (int)g.GetOriginY() + (Game.IsPortrait() ? 40 : 20);
        Stage.Draw(g, View);
        if (!isFound_)
        {
            DrawSearch(g, floor);
            return;
        }
        Stage.DrawLight(g, 120, floor - 20);
        DrawNewcomer(g, floor);
        Form.DrawConfetti(g);
        // On a view lower than 340 the crowd moves down by 20, which leaves more of the stage
        // uncovered.
        crowd_.Draw(g, View, height - 12 + (height < LowScreen ? HeadsOnly : 0), frame_);
        DrawWords(g, floor);
        // Alpha is 255 in frame 0 and 127 in frame 1, then the flash is over.
        if (frame_ < 2)
            Flash(g, 255 - 128 * frame_);
        DrawButton(g, Rename, "名前を変える", 16, floor + 64, Canvas.KEYID_USER2);
        DrawButton(g, Greet, "よろしく", 126, floor + 64, Canvas.KEYID_USER3);
    }

    /// <summary>Two lights sweep over the stage, closer and closer to somebody in the dark.</summary>
    void DrawSearch(Graphics g, int floor)
    {
        g.PushRenderMode(Graphics.OP_REPL, 16, 239);
        DrawNewcomer(g, floor);
        g.PopRenderMode();
        // Both offsets shrink to zero at frame 60: x is 70 * sin(720°) + 120 - 120 and y is 80 *
        // cos(1170°) - 180 + 180. The lights, mirrored around the newcomer, therefore meet just
        // where Draw puts the single light next. Changing SearchFrames means changing these
        // factors too.
        int x = (int)(70 * Math.Sin(double.DegreesToRadians(12 * frame_))) + 120 - 2 * frame_;
        int y = (int)(80 * Math.Cos(double.DegreesToRadians(18 * frame_ + 90))) - 3 * frame_ + 180;
        Stage.DrawLight(g, 120 + x, floor - 20 - y);
        Stage.DrawLight(g, 120 - x, floor - 20 + y);
        if (frame_ >= SearchFrames)
            Flash(g, 128 * (frame_ - SearchFrames + 1));
        SceneTouch.Add(g, View);
    }

    /// <summary>Mirrored sprites move to the left by what they grow.</summary>
    void DrawNewcomer(Graphics g, int floor) => Game.DrawHuman(g, 120 + 2 * FigureWidth, floor - AboveStars, Waits, frame_, Chara, 0, 300, -1, -1, -1, false);

    void Flash(Graphics g, int alpha)
    {
        // The origin goes to the corner of the view for the fill, else the flash would miss part
        // of the screen. The cap is needed since callers may pass more than 255, such as 128 * 2.
        g.PushOrigin(0, 0, false);
        Lib.FillAlpha(g, true, flash_, 0, 0, View.GetGameWidth(), View.GetGameHeight(), Math.Min(alpha, 255));
        g.PopOrigin();
    }

    void DrawWords(Graphics g, int floor)
    {
        Game.DrawSebAnchor(g, 120, floor - 130, AppData.RSRES_GAME, Balloon, Centre);
        g.PushFont(11);
        TextLayout.Draw(g, comment_, 120 - CommentWidth / 2, floor - 105 - CommentHeight / 2, CommentWidth, CommentHeight, AppData.ColorBlack, 2, Middle, false);
        g.PopFont();
        int rank = Chara.charaRank_;
        // Stars are 24 apart and the row keeps its middle at x = 109: rank 1 gives 109, rank 3
        // gives 133, 109 and 85. Rank 0 draws none.
        for (int i = 0; i < rank; i++)
            Game.DrawScaledSeb(g, 97 + 12 * rank - 24 * i, floor - 10, AppData.RSRES_COM, Star, 0, 200, -1, -1);
        DrawLine(g, count_, floor + 15);
        // Asked for in each frame, unlike the kept texts around it, so a new name shows as soon as
        // the player has changed it.
        DrawLine(g, Newcomer.human.GetName(), floor + 31);
        DrawLine(g, age_, floor + 47);
    }

    static void DrawLine(Graphics g, string text, int y)
    {
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold(text, 120, y, AppData.ColorBlack, Centre);
    }

    void DrawButton(Graphics g, int button, string label, int x, int y, int key)
    {
        // The touch area carries the key's id, so a tap comes in as that key and TakeKeys needs no
        // case for it.
        Form.DrawButton2(g, AppData.LT(label), x, y, ButtonPlate, AppData.ColorBlack, GameView.ID_KEYCLICK, GameView.VALUE_KEY | key, TouchOption.Create().Margin(0, 0, 10, 10));
        if (showsCursor_ && button == button_)
            Form.DrawCursorRect(g, x, y, ButtonWidth, 24);
    }
}
