namespace VeltaLibrary;

/// <summary>A key frame of one layer: what is shown from this frame on, and where.</summary>
public readonly record struct SebCell
{
    public required int Frame { get; init; }

    /// <summary>The image's number, or one of the negative kinds that <see cref="Seb"/> names.</summary>
    public required int TexId { get; init; }

    public int X { get; init; }
    public int Y { get; init; }
    public int U { get; init; }
    public int V { get; init; }
    public int W { get; init; }
    public int H { get; init; }
    public bool ReverseU { get; init; }
    public bool ReverseV { get; init; }

    /// <summary>0 none, 1 mixed, 2 added, 3 subtracted.</summary>
    public int Blend { get; init; }

    public int Color { get; init; }

    /// <summary>A cell that a player can see.</summary>
    public bool IsVisible => TexId >= 0 || TexId is Seb.TEXID_FRECT or Seb.TEXID_RECT or Seb.TEXID_LINE;
}
