namespace Town;

/// <summary>The panel with the player's stage and how far it is filled.</summary>
sealed class StagePanel
{
    const int Width = 170, Height = 48, Gauge = 2, GaugeWidth = 82, SceneSeb = 172, Sparkle = 192, SparkleDelay = 3;

    readonly KeptText stage_ = new(static stage => Language.LT("ﾊﾞﾄﾙｽﾃｰｼﾞ  <0>", stage + 1)!);

    /// <summary>The lower part of the picture on which the windows show the stage.</summary>
    public static void DrawScene(Graphics g)
    {
        g.ClipRect(5, 27, 230, 86, true);
        AppData.GetInstance().DrawSeb(g, 5, -6, AppData.RSRES_GAME, SceneSeb, 0, -1, -1);
        g.PopClip();
    }

    /// <param name="middle">Of text and gauge, from the panel's left side.</param>
    public void Draw(Graphics g, int x, int y, int middle, int stage, int points)
    {
        g.PushRenderMode(Graphics.OP_ADD, 128, 127);
        Lib.FillBox2(g, x, y, Width, Height, AppData.ColorBlack, AppData.ColorWhite);
        g.PopRenderMode();
        g.PushFont(10);
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold(stage_.Of(stage), x + middle, y + 12, AppData.ColorBlack, Centre);
        g.PopFont();
        GaugeSystem.DrawGauge(g, x + middle - GaugeWidth / 2, y + 27, Gauge, Math.Min(PvPTownBattleData.GetRate(stage, points), 100), 100, false);
    }

    public static void DrawClear(Graphics g, StageCount count, int x, int y) =>
        SubForm.DrawEffectSeb(g, count.ClearFrame - SparkleDelay, x, y, Sparkle, AppData.RSRES_COM);
}
