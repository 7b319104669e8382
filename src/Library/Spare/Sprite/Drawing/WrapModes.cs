namespace VeltaLibrary;

/// <summary>How a cell fills a larger rectangle in one direction.</summary>
public enum WrapModes
{
    /// <summary>Tiles at the cell's size; the last one is cut.</summary>
    Repeat = 0,

    /// <summary>The cell up to its own size, stretched over the rest.</summary>
    Magnify = 1,

    /// <summary>The whole cell, stretched over the rest.</summary>
    Scale = 2,

    /// <summary>The size is a percentage of the cell's.</summary>
    Ratio = 3,

    /// <summary>The cell once; its last pixels fill the remainder.</summary>
    Clamp = 4,
}
