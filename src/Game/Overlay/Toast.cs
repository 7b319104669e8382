namespace Town;

/// <summary>Short messages that rise over the map and fade.</summary>
public static class Toast
{
    const int Lifetime = 2000;
    const int FadeTime = 500;

    public static readonly int COLOR_RED = Lib.GetColorOfRGB(255, 30, 30);
    public static readonly int COLOR_BLUE = Lib.GetColorOfRGB(30, 30, 255);
    public static readonly int COLOR_AQUA = Lib.GetColorOfRGB(30, 255, 255);

    static readonly List<ToasMsg> messages_ = [];

    readonly record struct ToasMsg(string Message, int Color, int X, int Y, long Time);

    public static void Add(string message) => Add(message, COLOR_RED);
    public static void Add(string message, int color) => Add(message, color, GameView.GetInstance().GetGameWidth() / 2, GameView.GetInstance().GetGameHeight() / 2);
    public static void Add(string message, int color, int x, int y) => messages_.Add(new(message, color, x, y, JSystem.CurrentTimeMillis()));

    public static void Clear() => messages_.Clear();

    public static void Draw(Graphics g)
    {
        if (messages_.Count > 0)
            DrawMessages(g);
    }

    static void DrawMessages(Graphics g)
    {
        long now = JSystem.CurrentTimeMillis();
        // A clock set back ends them too.
        messages_.RemoveAll(toast => (ulong)(now - toast.Time) > Lifetime);
        g.PushFont(10);
        foreach (var toast in messages_)
        {
            int age = (int)(now - toast.Time);
            int alpha = Graph.Easing(255, 0, FadeTime, age - (Lifetime - FadeTime), 0) << 24;
            // Clear of the status bar and of the edges, also when what it is about lies there.
            float half = g.StringWidth(toast.Message) / 2f + 2, width = GameView.GetInstance().GetGameWidth();
            float x = Math.Max(half, Math.Min(toast.X, width - half));
            float y = Math.Max(toast.Y, AppData.GrownTop + Lifetime / 100) - age / 100f;
            for (int corner = 0; corner < 4; corner++)
                g.DrawString(toast.Message, x + (corner % 2) - 0.5f, y + (corner / 2) - 0.5f, Graphics.ANCHOR_CENTER, alpha);
            g.DrawString(toast.Message, x, y, Graphics.ANCHOR_CENTER, alpha | toast.Color & 0xFFFFFF);
        }
        g.PopFont();
    }
}
