namespace VeltaLibrary;

/// <summary>How the host draws and measures a label: font, size in window pixels, style and colour.</summary>
public sealed class GUIStyle(IHostFont? font)
{
    public IHostFont? Font = font;
    public int FontSize;
    public HostFontStyle FontStyle;
    public Vector4 TextColor = new(0, 0, 0, 1);
}
