namespace Town;

/// <summary>A message on a coloured strip that rises into view.</summary>
[WindowKindOf(SubForm.TYPE_MESSAGE_DIALOG)]
public sealed class MessageStripWindow : WindowKind
{
    const int X = 7;
    const int Y = 80;
    const int Width = 225;
    const int Height = 48;
    const int RisingFrames = 4;
    const int Edging = 80;
    const int SoundFrame = 2;

    static readonly int color_ = Graphics.GetColorOfRGB(48, 97, 199);

    string text_ = "";
    int frame_;

    public override void Init()
    {
        frame_ = 0;
        text_ = $"<bo=81,45,27>{Language.LT(Form.text_)}</bo>";
    }

    public override void Update()
    {
        if (++frame_ == SoundFrame && Form.value1_ != -1)
            Game.PlaySe(Form.value1_);
        if (Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            Form.PopAtOnce();
    }

    public override void Draw(Graphics g)
    {
        int y = Y + Graph.Easing(10, 0, RisingFrames, frame_, Edging), alpha = Graph.Easing(120, 255, RisingFrames, frame_, Edging);
        g.PushRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        Plate.Draw(g, X, y, Width, Height, color_);
        TextLayout.Draw(g, text_, X, y, Width, Height, Graphics.WHITE, 6, Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE, false);
        g.PopRenderMode();
        GameView.AddTouch(GameView.ID_DLGCMD);
    }
}
