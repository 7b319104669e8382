namespace Town;

/// <summary>Somebody speaks who is known only by a picture.</summary>
[WindowKindOf(SubForm.TYPE_SIMPLE_TALK)]
public sealed class SimpleTalkWindow : SceneKind
{
    const int Speed = 1000;
    const int BlinkFrames = 20;

    TalkPages? text_;
    int frame_;

    public string[] Pages { get; set; } = [];
    public Seb? SpeakerAnimation { get; set; }
    public Image? SpeakerPicture { get; set; }
    public string? SpeakerName { get; set; }

    public override void Init() => text_ = new(Pages, Speed, new TextLayout());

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
        if (text_ == null || !TalkWindow.DrawFrame(g, Form, text_))
            return;
        if (SpeakerAnimation is { } animation)
            Game.DrawSebScale(g, TalkWindow.SpeakerX, TalkWindow.SpeakerY, animation, SpritePart.Wrap(animation, frame_), 100);
        else if (SpeakerPicture is { } picture)
            g.DrawImage(picture, TalkWindow.SpeakerX, TalkWindow.SpeakerY);
        if (SpeakerName is { } name)
            TalkWindow.DrawName(g, name);
        if (text_.IsWritten && frame_ / BlinkFrames % 2 == 0)
            g.DrawString("▼", 204, 88, 0, TalkPages.TextColor);
    }

    public override void Finish() => text_?.Dispose();
}
