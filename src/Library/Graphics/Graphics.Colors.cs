namespace VeltaLibrary;

public partial class Graphics
{
    public int color_;

    public void SetColor(int c)
    {
        color_ = c;
        guiStyle_.TextColor = ArgbToColor(c);
    }

    public void SetColor(int r, int g, int b) => SetColor(GetColorOfRGB(r, g, b));
    public void SetColor(int r, int g, int b, int a) => SetColor(GetColorOfRGB(r, g, b, a));
    public int GetColor() => color_;

    public static int GetColorOfRGB(int r, int g, int b) => GetColorOfRGB(r, g, b, 255);

    public static int GetColorOfRGB(int r, int g, int b, int a) =>
        (JMath.Clamp(a, 0, 255) << 24) | (JMath.Clamp(r, 0, 255) << 16) | (JMath.Clamp(g, 0, 255) << 8) | JMath.Clamp(b, 0, 255);

    public static int GetColorOfName(int name) => name;

    public static ARGB GetColorElements(int color) =>
        new() { A = color >>> 24, R = (color >> 16) & 0xFF, G = (color >> 8) & 0xFF, B = color & 0xFF };

    /// <summary>Red, green, blue and alpha between 0 and 1.</summary>
    public static Vector4 ArgbToColor(int argb) =>
        new(((argb >> 16) & 0xFF) / 255f, ((argb >> 8) & 0xFF) / 255f, (argb & 0xFF) / 255f, (argb >>> 24) / 255f);

    public static Vector4 RgbToColor(int rgb) => ArgbToColor(rgb | BLACK);

    public static int ColorToArgb(Vector4 color) => GetColorOfRGB(ToByte(color.X), ToByte(color.Y), ToByte(color.Z), ToByte(color.W));

    /// <summary>Opaque, and not limited: what is over 1 runs into the next channel.</summary>
    public static int ColorToRgb(Vector4 color) => BLACK | (ToByte(color.X) << 16) | (ToByte(color.Y) << 8) | ToByte(color.Z);

    public void SetPictoColorEnabled(bool b) { }

    // The small addend keeps a byte that went through a float from dropping by one.
    static int ToByte(float channel) => Numeric.ToInt((channel * 255) + 0.001f);
}
