namespace VeltaLibrary;

/// <summary>The size and density of what the game draws on.</summary>
public class DisplayMetrics
{
    // A desktop screen counts as a middling phone's: pictures and bars keep the size that they were drawn for.
    public static float Density { get; set; } = 1.6f;
    public static int DensityDPI { get; set; } = 240;
    public static int HeightPixels { get; set; }
    public static int WidthPixels { get; set; }
    public static float ScaledDensity { get; set; } = 1.6f;
    public static float XDPI { get; set; } = 1.6f;
    public static float YDPI { get; set; } = 1.6f;

    static DisplayMetrics() => Update();

    public static void Update()
    {
        Density = ScaledDensity = XDPI = YDPI = 1.6f;
        DensityDPI = 240;
        if (!GameHost.IsRunning)
            return;
        HeightPixels = GameHost.Current.Window.Height;
        WidthPixels = GameHost.Current.Window.Width;
    }
}
