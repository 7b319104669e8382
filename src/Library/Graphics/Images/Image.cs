namespace VeltaLibrary;

/// <summary>A picture: a texture, and what is needed to build it again.</summary>
public partial class Image : IDisposable
{
    public enum Format
    {
        Default = -1,
        ARGB4444 = 2,
        RGB24 = 3,
        ARGB32 = 5,
        RGB565 = 7,
    }

    public enum Filter
    {
        Default = -1,
        Point = 0,
        Bilinear = 1,
        Trilinear = 2,
    }

    public const int ALPHATYPE_OPAQUE = 0;
    public const int ALPHATYPE_ALPHATEST = 1;
    public const int ALPHATYPE_TRANSPARENT = 2;
    public const int ALPHATYPE_OPATRANS = 3;

    public static long asyncImageTime_;

    ITexture? image_;
    bool isDisposed_;
    int alphaType_ = -1;

    public string name_ = "";
    public int width_;
    public int height_;
    public int standardWidth_;
    public int standardHeight_;
    public int checkCount_;

    public TextRenderTask[] textRenderTasks_ = [];
    public int textRenderTasksNum_;
    public BalloonRenderTask[] balloonRenderTasks_ = [];
    public int balloonRenderTasksNum_;
    public TouchTask[] touchTasks_ = [];
    public int touchTasksNum_;

    public Image() { }

    public Image(ITexture texture)
    {
        image_ = texture;
        (width_, height_) = (texture.Width, texture.Height);
    }

    public bool IsDisposed => isDisposed_;
    public ITexture? GetImage() => image_;
    public void CheckUse() { }
    public int GetWidth() => width_;
    public int GetHeight() => height_;
    public string GetName() => name_;
    public void SetName(string name) => name_ = name;
    public int GetAlphaType() => alphaType_ < 0 ? ALPHATYPE_OPAQUE : alphaType_;
    public void SetAlphaType(int alphaType) => alphaType_ = alphaType;
    public void SetStandardResolution(int width, int height) => (standardWidth_, standardHeight_) = (width, height);
    public static bool IsAlphaFormat(Format format) => format is not (Format.RGB24 or Format.RGB565);

    public static int GetPowerOf2Value(int value) =>
        value < 2 ? value : (int)BitOperations.RoundUpToPowerOf2((uint)value);

    public void Dispose()
    {
        image_?.Dispose();
        image_ = null;
        width_ = height_ = 0;
        isDisposed_ = true;
    }

    /// <summary>A text to be written when the image is shown on the screen.</summary>
    public struct TextRenderTask
    {
        public string Text;
        public float X;
        public float Y;
        public int Anchor;
        public int Color;
        public Font Font;
    }

    /// <summary>A balloon to be drawn when the image is shown on the screen.</summary>
    public struct BalloonRenderTask
    {
        public Balloon Balloon;
        public float X;
        public float Y;
        public Offscreen? Offscreen;
    }

    /// <summary>A touch area that counts while the image is shown on the screen.</summary>
    public struct TouchTask
    {
        public SurfaceBase Surface;
        public TouchComponent Component;
    }
}
