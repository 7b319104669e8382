namespace Town;

/// <summary>How far a child has grown up.</summary>
static class EvolutionGauge
{
    const int Plate = 188, Label = 174, Digits = 78, Gauge = 6;

    public static void Draw(Graphics g, int x, int y, int points)
    {
        var game = AppData.GetInstance();
        game.DrawSeb(g, x, y, AppData.RSRES_COM, Plate, 0, -1, 0);
        game.DrawSeb(g, x, y, AppData.RSRES_GAME, Label, 0, -1, -1);
        game.DrawNumImage(g, points, Digits, x + 38, y + 4, Graphics.ANCHOR_CENTER, true, 100);
        GaugeSystem.DrawGauge(g, x, y + 19, Gauge, points, 65, true);
    }
}
