namespace VeltaLibrary;

/// <summary>A small picture that a text shows in its line with &lt;pic=key&gt;.</summary>
public sealed class Pictograph
{
    /// <summary>Offsets are in twelfths of the font's height.</summary>
    public Pictograph(string key, Seb seb, int frame, int wait, int x, int y, int margin, int scale, bool enableColor)
    {
        Key = key;
        Seb = seb;
        Set(frame, wait, x, y, margin, scale, enableColor);
    }

    public string Key { get; }
    public Seb Seb { get; set; }

    /// <summary>-1 runs through all frames.</summary>
    public int Frame { get; set; }

    public int Wait { get; set; }
    public int X { get; set; }
    public int Y { get; set; }
    public int Margin { get; set; }
    public Matrix Transform { get; set; } = new();

    /// <summary>Percent.</summary>
    public int Scale { get; set; }

    /// <summary>Takes the text's colour.</summary>
    public bool EnableColor { get; set; }

    internal void Set(int frame, int wait, int x, int y, int margin, int scale, bool enableColor)
    {
        Frame = frame;
        Wait = Math.Max(1, wait);
        X = x;
        Y = y;
        Margin = margin;
        Scale = scale;
        EnableColor = enableColor;
        Transform = new Matrix();
    }
}
