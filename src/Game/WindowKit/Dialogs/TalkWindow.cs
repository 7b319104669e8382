namespace Town;

/// <summary>A character of the town or of its stories speaks.</summary>
[WindowKindOf(SubForm.TYPE_TALK)]
public sealed class TalkWindow : SceneKind
{
    const int Speed = 2000;
    const int StandingSeb = 1;

    static readonly int nameEdge_ = Graphics.GetColorOfRGB(135, 135, 135);

    TalkPages? text_;
    int frame_;

    public string[] Pages { get; set; } = [];

    /// <summary>The row of the talks, if it can be told again by its number alone; −1 otherwise.</summary>
    public int TalkId { get; init; } = -1;

    /// <summary>−1 for nobody.</summary>
    public int SpeakerIndex { get; set; } = -1;

    public int SpeakerType { get; set; }
    public string SpeakerName { get; set; } = "";
    public bool? AutoScale { get; set; }

    public override void Init() => text_ = new(Pages, Speed, AutoScale is { } scales ? new TextLayout(scales, true) : new TextLayout());

    public override void Update()
    {
        text_!.Update();
        frame_++;
        bool goesOn = Keys.CheckKeyPulse(Canvas.KEY_SELECT) || Config.DEBUG_CMD && Keys.CheckKeyState(Canvas.KEY_6);
        if (goesOn && !text_.GoOn())
            Form.Pop();
    }

    public override void Draw(Graphics g)
    {
        if (text_ == null || !DrawFrame(g, Form, text_))
            return;
        if (SpeakerIndex != -1)
        {
            DrawSpeaker(g, SpeakerX, SpeakerY);
            DrawName(g, SpeakerName);
        }
        if (text_.IsWritten)
        {
            Game.DrawSeb(g, 204, 92, AppData.RSRES_COM, Prompt, frame_, -1, -1);
            Joystick.ShowButton(g, Joystick.Buttons.A, 190, 92, ControllerHints.GlyphScale);
        }
    }

    void DrawSpeaker(Graphics g, int x, int y)
    {
        if (SpeakerType == TalkData.CHARA_TYPE_TALK_EVENT)
            Game.DrawTalkChara(g, x, y, SpeakerIndex, 100);
        else if (SpeakerIndex == 0)
            Game.DrawChara(g, x, y, GuideSeb, Form.loopCounter_, GuideImage, 100);
        else
            Game.DrawHuman(g, x, y, StandingSeb, Form.loopCounter_, SpeakerIndex, AppData.EMOTION_TYPE_NORMAL, 100, -1, -1, -1, false);
    }

    internal const int SpeakerX = 38;
    internal const int SpeakerY = 127;

    /// <summary>The window with its page; a tap anywhere goes on. False while it opens or closes.</summary>
    internal static bool DrawFrame(Graphics g, SubForm form, TalkPages text)
    {
        // The talk frame has no room for a title, but without one it isn't drawn.
        if (!form.DrawWindow(g, Language.LT("会話"), 0, 0))
            return false;
        text.Draw(g, 17, 20);
        GameView.AddTouch(GameView.ID_DLGCMD);
        return true;
    }

    internal static void DrawName(Graphics g, string name)
    {
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold(name, 114, 110, nameEdge_, Graphics.ANCHOR_CENTER);
    }

    public override void Finish() => text_?.Dispose();
}
