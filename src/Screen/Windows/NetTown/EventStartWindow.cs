namespace Town;

/// <summary>Announces an event town, or its next goal: how much time is left, and what to collect.</summary>
[NeedsServer]
[WindowKindOf(SubForm.TYPE_NET_START_PRODUCTION)]
public sealed class EventStartWindow : WindowKind
{
    const int SecondGoalEvent = 75, ThirdGoalEvent = 76;
    const int FlashFrame = 60, FlashLength = 2, LastFrame = 100;

    static readonly int line_ = Graphics.GetColorOfRGB(162, 255, 214), fill_ = Graphics.GetColorOfRGB(60, 255, 142);

    string rest_ = "", goal_ = "";

    public override bool KeepsPlayer => true;

    public override void Init()
    {
        int seconds = Math.Max(0, Form.value1_), goal = Form.value3_;
        rest_ = Language.LT("残り <0>日<1>時<2>分", $"{seconds / 86400}\t{seconds % 86400 / 3600}\t{seconds % 3600 / 60}")!;
        int[][][] goals = SpritePart.At(Data.eventMapData, Form.value2_)?.GetCompleteCond(-1) ?? [];
        goal_ = Lib.CheckLength(goals, goal) && goals[goal] is [var first, ..] ? Language.LT("<0>集めよう", Game.GetScriptText(first, true))! : "";
        switch (goal)
        {
            case 0:
                NetTownSystem.NetStartInit(Form.value4_);
                break;
            case 1:
                Game.frmGame_?.AddStackEvent(SecondGoalEvent);
                break;
            case 2:
                Game.frmGame_?.AddStackEvent(ThirdGoalEvent);
                break;
            default:
                Form.PopAtOnce();
                break;
        }
    }

    public override void Update()
    {
        int frame = ++Form.frame_;
        if (frame == FlashFrame)
            Game.PlaySe(AppData.RESSOUND_SND_SE_KIRAN1);
        else if (frame == LastFrame)
            Form.Pop();
    }

    public override void Draw(Graphics g)
    {
        int frame = Form.frame_, light = Graph.Easing(255, 0, 40, frame - FlashFrame, 100);
        Game.DrawScreenFilter(g, AppData.ColorBlack, Graph.Easing(30, 0, 20, frame - FlashFrame, 100));
        if (light < 255)
            g.PushRenderMode(Graphics.OP_ADD, light, 255 - light);
        g.PushFont(24);
        g.DrawFittedBold("スタート", Graph.Easing(-120, 120, 15, frame - 45, 100), 50, 220, AppData.ColorYellow, AppData.ColorBrown, Centre);
        g.PopFont();
        int x = Graph.Easing(-240, 9, 30, frame, 100);
        Lib.FillBox3(g, x, 72, 225, 48, line_, AppData.ColorWhite, fill_);
        g.DrawFittedBold(rest_, x + 111, 85, 215, AppData.ColorWhite, AppData.ColorBlack, Centre);
        g.DrawFittedBold(goal_, x + 111, 104, 215, AppData.ColorWhite, AppData.ColorBlack, Centre);
        if (light < 255)
            g.PopRenderMode();
        if (frame is >= FlashFrame and < FlashFrame + FlashLength)
            Game.DrawScreenFilter(g, AppData.ColorWhite, 192);
    }
}
