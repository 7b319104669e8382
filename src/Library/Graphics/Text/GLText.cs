namespace VeltaLibrary;

/// <summary>A text that waits for the meshes of its batch.</summary>
public sealed class GLText
{
    /// <summary>In pixels from the clip's corner.</summary>
    public RectF Position;

    public string Text = "";
    public IHostFont? Font;
    public int Size;
    public HostFontStyle Style;
    public Vector4 Color;
    public readonly Rectangle Clip = new();
    public bool IsClip;

    /// <summary>Draw calls were being logged when it was written.</summary>
    public bool Log;

    public void Init(RectF pos, string text, GuiTextStyle style, Rectangle? clip)
    {
        Position = pos;
        Text = text;
        (Font, Size, Style, Color) = (style.Font, style.FontSize, style.FontStyle, style.TextColor);
        Log = VeltaLibrary.Log.IsLoggingDrawCall;
        IsClip = clip != null;
        if (clip != null)
            Clip.Set(clip);
    }
}
