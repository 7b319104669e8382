/*
 * Charts two yearly histories that Init copies into arrays, newest year first, so index 0 is the
 * rightmost bar and a higher index lies farther left. Form.select_ is such an index; Update moves
 * it with the keys, and Draw uses it for caption, amounts and cursor. Bars and line share one
 * scale, highest_ and lowest_, which Measure turns into pixels from the zero line. An index beyond
 * the recorded years is allowed and shows dashes.
 */
namespace Town;

/// <summary>The money at the end of the last twelve years as bars, and what the shops sold in them as a line.</summary>
[WindowKindOf(SubForm.TYPE_GRAPH_CHART)]
public sealed class MoneyChartWindow : WindowKind
{
    const int Years = 12;
    const int Left = Graphics.ANCHOR_LEFT, Centre = Graphics.ANCHOR_CENTER, Right = Graphics.ANCHOR_RIGHT;

    /// <summary>The zero line, the year that has just ended, and the way to the year before.</summary>
    const int Foot = 180, Newest = 208, Pitch = 16;

    /// <summary>
    /// Six grid steps of 20 make up the 120 pixels of the longest bar, so the last grid line is the
    /// zero line at 180.
    /// </summary>
    const int PlotLeft = 18, PlotTop = 60, PlotWidth = 204, BarWidth = 7, GridPitch = 20;

    /// <summary>The longest bar and the farthest point of the line, above and below the zero line.</summary>
    const int Height = 120, Depth = 6, LineDepth = 3;

    const int CursorSeb = 0;

    static readonly int[] gridColors_ = [Graphics.GetColorOfRGB(0xCE, 0xD7, 0xEF), Graphics.GetColorOfRGB(0xDE, 0xEB, 0xFF)];
    static readonly int barTop_ = Graphics.GetColorOfRGB(0xDE, 0xFF, 0xD0), gainLine_ = Graphics.GetColorOfRGB(0x3C, 0x6B, 0), lossLine_ = Graphics.GetColorOfRGB(0x6B, 0x3C, 0);

    readonly KeptText caption_ = new(static year => year == 0 ? AppData.LT("今年の資金") : Language.LT("<0>年前の資金", year)!);
    readonly KeptText money_ = new(AppData.YEN), sales_ = new(AppData.YEN);

    /// <summary>The last year first.</summary>
    long[] funds_ = [], profits_ = [];

    long highest_, lowest_;
    string title_ = "", none_ = "";

    public override void Init()
    {
        var history = World.world.GetSystem<BuildingSystem>();
        // The history has its newest year at the end; reversing it first makes Take keep the
        // latest twelve.
        funds_ = [.. history.townFundHistory.Reverse().Take(Years)];
        profits_ = [.. history.shopProfitHistory.Reverse().Take(Years).Select(static profit => (long)profit)];
        // The appended 0 lets Max and Min work on empty histories and keeps highest_ from being
        // negative and lowest_ from being positive.
        highest_ = funds_.Concat(profits_).Append(0).Max();
        lowest_ = funds_.Concat(profits_).Append(0).Min();
        title_ = Language.LT("<0> 年間遷移", Game.GetSaveS(AppData.SAVES_NAME))!;
        none_ = "--" + AppData.LT("万");
        Form.select_ = 0;
    }

    public override void Update()
    {
        Form.frame_++;
        if (Keys.CheckKeyRepeat(Canvas.KEY_LEFT))
            Form.select_ = Math.Min(Form.select_ + 1, Years - 1);
        else if (Keys.CheckKeyRepeat(Canvas.KEY_RIGHT))
            Form.select_ = Math.Max(Form.select_ - 1, 0);
    }

    /// <summary>Pixels from the zero line: up for a gain, a little down for a loss.</summary>
    int Measure(long value, int depth) => value switch
    {
        > 0 => (int)((double)value / highest_ * Height),
        < 0 => -(int)((double)value / lowest_ * depth),
        _ => 0,
    };

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, title_, 0, 4))
            return;
        int year = Form.select_;
        g.DrawString(caption_.Of(year), 98, 32, Centre, AppData.DEF_COLOR_BLACK);
        g.DrawString(year < funds_.Length ? money_.Of(funds_[year]) : none_, 208, 32, Right, AppData.DEF_COLOR_BLACK);
        SubForm.DrawWndBox(g, 3);
        g.FillRect(PlotLeft, PlotTop, PlotWidth, 127, AppData.DEF_COLOR_WHITE);
        for (int i = 0; i < 7; i++)
            g.DrawLine(PlotLeft, PlotTop + GridPitch * i, PlotLeft + PlotWidth, PlotTop + GridPitch * i, 1, gridColors_[i % 2]);
        for (int i = 0; i < Years; i++)
            DrawYear(g, i);
        DrawSales(g);
        // Follows the selected bar: 212 for the newest year, 212 - 176 = 36 for the oldest.
        Game.DrawSeb(g, 212 - Pitch * year, 66, AppData.RSRES_COM, CursorSeb, Form.frame_, -1, -1);
        Game.DrawChara(g, 26, 212, GuideSeb, Form.loopCounter_, GuideImage, 100);
        g.FillRect(52, 202, 3, 3, AppData.DEF_COLOR_BLUE);
        g.FillRect(59, 202, 3, 3, AppData.DEF_COLOR_BLUE);
        g.DrawLine(53, 203, 60, 203, 1, AppData.DEF_COLOR_BLUE);
        g.DrawString(AppData.LT("店売上(折れ線)"), 68, 196, Left, AppData.DEF_COLOR_BLUE);
        g.DrawString(year < profits_.Length ? sales_.Of(profits_[year]) : none_, 208, 196, Right, AppData.DEF_COLOR_BLACK);
    }

    void DrawYear(Graphics g, int year)
    {
        int x = Newest - Pitch * year;
        // Registered before the return below, so that a year without a record can be selected by
        // touch as well as by key.
        GameView.AddTouch(g, GameView.ID_LIST, x, PlotTop, BarWidth, 126, GameView.VALUE_SELECT | year, TouchOption.Create(TouchOption.FLAG_MARKER).Margin(0, 0, 0, 0));
        if (year >= funds_.Length)
            return;
        int height = Measure(funds_[year], Depth);
        if (height == 0)
            return;
        bool gain = height > 0;
        // A gain grows upwards and starts at its top; a loss hangs from the zero line. The sign
        // has to be read before Math.Abs removes it.
        int y = gain ? Foot - height : Foot;
        height = Math.Abs(height);
        Lib.FillGradationRectH(g, x, y, BarWidth, height, barTop_, gain ? AppData.DEF_COLOR_GREEN : AppData.DEF_COLOR_RED, 1);
        g.DrawRect(x, y, BarWidth, height, gain ? gainLine_ : lossLine_);
    }

    void DrawSales(Graphics g)
    {
        for (int i = 0; i < profits_.Length; i++)
        {
            // Newest + 3 is the middle of a bar 7 pixels wide, which puts each point over its own
            // year.
            int x = Newest + 3 - Pitch * i, y = Foot - Measure(profits_[i], LineDepth);
            // Joins this point to the next older one; the oldest has no partner.
            if (i + 1 < profits_.Length)
                g.DrawLine(x, y + 3, x - Pitch, Foot - Measure(profits_[i + 1], LineDepth) + 3, 1, AppData.DEF_COLOR_BLUE);
            g.FillRect(x - 1, y + 2, 3, 3, AppData.DEF_COLOR_BLUE);
        }
    }
}
