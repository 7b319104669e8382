namespace VeltaLibrary;

/// <summary>How the host writes a text.</summary>
public sealed class GuiTextStyle
{
    public const int UPPER_LEFT = 0;
    public const int MIDDLE_LEFT = 3;

    /// <summary>None: the default font of the language.</summary>
    public IHostFont? Font;

    public int FontSize;
    public HostFontStyle FontStyle;
    public int Alignment;
    public Vector4 TextColor = new(0, 0, 0, 1);

    /// <summary>Takes over all but the colour.</summary>
    public void CopyFont(GuiTextStyle from) =>
        (Font, FontSize, FontStyle, Alignment) = (from.Font, from.FontSize, from.FontStyle, from.Alignment);
}
