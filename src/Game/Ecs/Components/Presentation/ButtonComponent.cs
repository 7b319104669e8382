namespace Town;

/// <summary>A button on the map.</summary>
public sealed class ButtonComponent : IComponent
{
    /// <summary>Told with <see cref="value"/> when the button is touched.</summary>
    public int id;

    public int value;
    public bool dynamic;
    public bool autoDestroy;

    /// <summary>In percent.</summary>
    public int scale;

    public string? text;
    public int textOffsetX, textOffsetY;
    public bool enable;
}
