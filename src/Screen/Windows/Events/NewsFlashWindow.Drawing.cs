namespace Town;

// The studio, its television, and the report below.
public sealed partial class NewsFlashWindow
{
    const int Bottom = Graphics.ANCHOR_CENTER | Graphics.ANCHOR_BOTTOM;
    const int Studio = 125, StudioPicture = 132, TvPicture = 143, NamePlate = 95;
    const int StudioX = 5, StudioY = 28, ScreenX = 72, ScreenY = 57, ScreenWidth = 95, ScreenHeight = 60;
    const int SwitchedOn = 14, ShowsPicture = 60, Speaks = 71;
    const int LineSpace = 5;
    const int WaitRight = 1, WaitDown = 2, WalkRight = 5, Jump = 28;

    static readonly int channelTop_ = Graphics.GetColorOfRGB(150, 232, 150), channelBottom_ = Graphics.GetColorOfRGB(106, 202, 106),
        fade_ = Graphics.GetColorOfRGB(222, 222, 222), pictureTop_ = Graphics.GetColorOfRGB(240, 240, 240), pictureBottom_ = Graphics.GetColorOfRGB(222, 222, 192);

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, AppData.LT("ニュース速報"), 0, 0))
            return;
        Game.DrawSeb(g, StudioX, StudioY, AppData.RSRES_GAME, Studio, outside_ ? 1 : 0, -1, -1);
        if (outside_)
            DrawOutside(g);
        else if (frame_ < ShowsPicture)
            DrawSwitchingOn(g);
        else
            DrawPicture(g);
        if (turning_)
            DrawTurn(g);

        int shown = outside_ ? ScreenHeight + 4 : Math.Clamp((2 * frame_) - 120, 0, ScreenHeight + 4);
        g.ClipRect(16, 146, 208, shown, true);
        TextLayout.Draw(g, outside_ ? outsideReport_ : report_, 16, 146, 208, 64, AppData.ColorBlue, LineSpace, Middle, false);
        g.PopClip();
        if (outside_ ? frameOutside_ >= TouchFrameOutside : frame_ >= TouchFrame)
            SceneTouch.Add(g, View);
    }

    void DrawSwitchingOn(Graphics g)
    {
        int on = frame_ - (SwitchedOn - 4);
        if (on < 1)
            return;
        if (frame_ < SwitchedOn)
        {
            int open = Math.Clamp(Graph.Easing(0, 60, 3, on, 100), 0, 60) / 2;
            g.FillRect(ScreenX, 87 - open, ScreenWidth, 1, AppData.ColorWhite);
            g.FillRect(ScreenX, 87 + open, ScreenWidth, 1, AppData.ColorWhite);
            return;
        }
        SubForm.FillGradientRect(g, ScreenX, ScreenY, ScreenWidth, ScreenHeight, channelTop_, channelBottom_, 0);
        g.ClipRect(ScreenX, ScreenY, ScreenWidth, ScreenHeight, true);
        g.PushFont(14);
        g.SetColor(AppData.ColorYellow);
        if (frame_ >= 15)
            g.DrawStringBold(AppData.LT("財閥"), 119 + Slide(frame_ - 15), 73, AppData.ColorBlack, Centre);
        if (frame_ >= 20)
            g.DrawStringBold("TV", 119 - Slide(frame_ - 20), 90, AppData.ColorBlack, Centre);
        g.PopFont();
        if (frame_ >= 45)
        {
            int alpha = Graph.Easing(0, 255, 15, frame_ - 45, 0);
            g.PushRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
            g.FillRect(ScreenX, ScreenY, ScreenWidth, ScreenHeight, fade_);
            g.PopRenderMode();
        }
        g.PopClip();

        static int Slide(int frame) => Graph.Easing(95, 0, 10, Math.Min(frame, 10), -100);
    }

    void DrawPicture(Graphics g)
    {
        if (News is SubForm.NEWS_EVENT_TYPE_DREAM or SubForm.NEWS_EVENT_TYPE_EXPERT)
            Game.DrawSeb(g, ScreenX, ScreenY, AppData.RSRES_GAME, TvPicture, News == SubForm.NEWS_EVENT_TYPE_EXPERT ? 1 : 0, -1, -1);
        else
            SubForm.FillGradientRect(g, ScreenX, ScreenY, ScreenWidth, ScreenHeight, pictureTop_, pictureBottom_, 0);
        switch (News)
        {
            case SubForm.NEWS_EVENT_TYPE_MARRIAGE:
                DrawCouple(g);
                break;
            case SubForm.NEWS_EVENT_TYPE_EVOLUTION:
                DrawPerson(g, person_, 93, 112, WalkRight, AppData.EMOTION_TYPE_NORMAL, asBorn: true);
                DrawPerson(g, other_, 149, 112, Jump, AppData.EMOTION_TYPE_NORMAL);
                g.PushFont(16);
                g.SetColor(AppData.ColorWhite);
                g.DrawStringBold("⇒", 113 + (frame_ / 4 % 3), 88, AppData.ColorBlack, Centre);
                g.PopFont();
                break;
            case SubForm.NEWS_EVENT_TYPE_EXPERT:
                DrawCorner(g);
                break;
            default:
                DrawPerson(g, person_, 119, 110, WaitDown, AppData.EMOTION_TYPE_ENJOY);
                if (frame_ >= Speaks)
                    Say(g, News == SubForm.NEWS_EVENT_TYPE_DREAM ? "ありがとう!" : "やったー!", 89, 60);
                break;
        }
    }

    void DrawPerson(Graphics g, CharaData chara, int x, int y, int sprite, int emotion, bool asBorn = false) =>
        Game.DrawHuman(g, x, y, sprite, frame_, chara, emotion, 100, -1, -1, -1, asBorn);

    void Say(Graphics g, string text, int x, int width)
    {
        Game.DrawFukidashi(g, x, 60, width, 20, width / 2, false);
        g.DrawFitted(text, x + 4, 70, width - 8, AppData.ColorBlue, Centre);
    }

    void DrawCouple(Graphics g)
    {
        DrawPerson(g, person_, 105, 112, WaitRight, AppData.EMOTION_TYPE_ENJOY);
        DrawPerson(g, other_, 137, 112, WaitDown, AppData.EMOTION_TYPE_ENJOY);
        Game.DrawSeb(g, 111, 74 + (frame_ / 20 % 2), AppData.RSRES_COM, HeartIcon, 0, -1, -1);
        int moment = frame_ % 200;
        if (moment is >= 100 and <= 120)
            Say(g, "幸せ", 73, 40);
        else if (moment > 179)
            Say(g, "嬉しい", 105, 48);
    }

    void DrawCorner(Graphics g)
    {
        var corner = Data.combinationData[Subject];
        g.ClipRect(ScreenX + 1, ScreenY + 1, ScreenWidth - 2, ScreenHeight - 2, true);
        Form.DrawWidthFitMapchipImage(g, 119, 117, corner.target1, 96, Bottom, false, 0);
        g.PopClip();
        Game.DrawSeb(g, 119, 57, AppData.RSRES_GAME, NamePlate, 0, -1, -1);
        g.PushFont(10);
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold(corner.name, 119, 51, AppData.ColorBlack, Centre);
        g.PopFont();
    }

    void DrawOutside(Graphics g)
    {
        int x = 17 + Math.Min(2 * frameOutside_, 60);
        bool arrived = frameOutside_ >= 30;
        Game.DrawHuman(g, x, 122, arrived ? WaitRight : WalkRight, frameOutside_, person_, arrived ? AppData.EMOTION_TYPE_ENJOY : AppData.EMOTION_TYPE_NORMAL, 100, -1, -1, -1, false);
        if (arrived)
            Game.DrawFukidashi(g, comment_, AppData.ColorBlack, x - 40, 40, 136, 34, 36, Middle, false, 0, 2);
    }

    /// <summary>The studio fades out, and in again as another place.</summary>
    void DrawTurn(Graphics g)
    {
        if (SpritePart.FindImage(Game.GetResourceManager(AppData.RSRES_GAME), StudioPicture) is not { } picture)
            return;
        int alpha = turn_ < TurnedFrame ? Graph.Easing(0, 255, TurnedFrame, turn_, 100) : Graph.Easing(255, 0, TurnedFrame, turn_ - TurnedFrame, -100);
        g.PushRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        g.FillRect(StudioX, StudioY, picture.standardWidth_, picture.standardHeight_, AppData.ColorDarkGray);
        g.PopRenderMode();
    }
}
