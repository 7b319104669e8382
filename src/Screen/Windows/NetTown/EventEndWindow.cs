namespace Town;

/// <summary>The event's time is up: the player goes home.</summary>
[NeedsServer]
[WindowKindOf(SubForm.TYPE_NET_END_PRODUCTION)]
public sealed class EventEndWindow : WindowKind
{
    const int TextFrame = 60, LastFrame = 120;

    static readonly int title_ = Graphics.GetColorOfRGB(78, 207, 255), fill_ = Graphics.GetColorOfRGB(70, 86, 98);
    static readonly int outerLine_ = Graphics.GetColorOfRGB(104, 110, 118), innerLine_ = Graphics.GetColorOfRGB(136, 136, 136);

    string text_ = "";

    public override bool KeepsPlayer => true;

    public override void Init() => text_ = $"<bo=1e1e1e>{AppData.LT("となり町イベントの締切がきました…<br>また次回挑戦しましょう。")}</bo>";

    public override void Update()
    {
        if (++Form.frame_ != LastFrame)
            return;
        Game.SwitchToMainGame();
        Form.Pop();
    }

    public override void Draw(Graphics g)
    {
        int frame = Form.frame_, light = Graph.Easing(0, 255, 40, frame, 100);
        Game.DrawScreenFilter(g, AppData.ColorBlack, Graph.Easing(0, 128, 20, frame, 100));
        if (light < 255)
            g.PushRenderMode(Graphics.OP_ADD, light, 255 - light);
        g.PushFont(24);
        g.DrawFittedBold("ﾀｲﾑｱｯﾌﾟ…", 120, Graph.Easing(-120, 0, 50, frame, 100) + 50, 220, title_, AppData.ColorBlack, Centre);
        g.PopFont();
        if (frame >= TextFrame)
        {
            Lib.FillBox3(g, 7, 72, 226, 48, outerLine_, innerLine_, fill_);
            TextLayout.Draw(g, text_, 11, 74, 218, 44, AppData.ColorWhite, 4, Middle, false);
        }
        if (light < 255)
            g.PopRenderMode();
    }
}
