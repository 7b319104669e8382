namespace Desktop;

/// <summary>The shapes of a picture in the order of drawing, kept until the next one is compared with them.</summary>
sealed class ShapeList
{
    /// <summary>A triangle, the two of a parallelogram, or a clearing of colours.</summary>
    /// <param name="Sum">Where it is equal, all but the depth is.</param>
    /// <param name="Depth">Grows from the back to the front, as <see cref="MakeDepth"/> has it; 0 where depths neither count nor are left.</param>
    /// <param name="Reach">The tiles that it may touch.</param>
    /// <param name="FirstContent">Where the sums of what a large texture shows begin, one for each tile; -1 when the shape's own sum has them.</param>
    /// <param name="Cover">The step to which it belongs when it may hide all below it; otherwise -1.</param>
    public readonly record struct Shape(ulong Sum, ulong Depth, TileGrid.Range Reach, int FirstContent, int FirstIndex, int IndexCount, int Cover = -1);

    const int DepthBits = 32, NumberBits = 22, MostClearings = (1 << (64 - DepthBits - NumberBits)) - 1;

    Shape[] shapes_ = new Shape[256];
    ulong[] contents_ = [];
    ulong[] depths_ = [];
    int[] byDepth_ = [];
    int contentCount_, depthCount_;

    public int Count { get; private set; }
    public ReadOnlySpan<Shape> Shapes => shapes_.AsSpan(0, Count);

    /// <summary>The numbers of all shapes with a depth from the back to the front, once they are sorted.</summary>
    public ReadOnlySpan<int> ByDepth => byDepth_.AsSpan(0, depthCount_);

    public void Clear() => Count = contentCount_ = depthCount_ = 0;

    public void Add(in Shape shape)
    {
        if (Count == shapes_.Length)
            Array.Resize(ref shapes_, Count * 2);
        shapes_[Count++] = shape;
    }

    /// <summary>Makes room for the sums of the next shape.</summary>
    public Span<ulong> AddContents(int count, out int first)
    {
        first = contentCount_;
        contentCount_ += count;
        if (contents_.Length < contentCount_)
            Array.Resize(ref contents_, Math.Max(contents_.Length * 2, contentCount_));
        return contents_.AsSpan(first, count);
    }

    public ReadOnlySpan<ulong> GetContents(in Shape shape) => contents_.AsSpan(shape.FirstContent, shape.Reach.Count);

    /// <summary>The place of the next shape between back and front: a clearing of depths brings all after it before all others, and of equal ones the later is seen.</summary>
    public ulong MakeDepth(int clearings, float depth)
    {
        uint bits = BitConverter.SingleToUInt32Bits(depth);
        uint nearness = (bits & 0x8000_0000) != 0 ? bits : ~bits & 0x7FFF_FFFF;
        return ((ulong)Math.Min(clearings, MostClearings) << (DepthBits + NumberBits)) + ((ulong)nearness << NumberBits) + (ulong)Count + 1;
    }

    /// <summary>Closes the list.</summary>
    public void SortByDepth()
    {
        if (depths_.Length < Count)
            (depths_, byDepth_) = (new ulong[shapes_.Length], new int[shapes_.Length]);
        foreach (ref readonly var shape in Shapes)
            if (shape.Depth != 0)
                depths_[depthCount_++] = shape.Depth;
        var depths = depths_.AsSpan(0, depthCount_);
        depths.Sort();
        for (int i = 0; i < depths.Length; i++)
            byDepth_[i] = (int)(depths[i] & ((1 << NumberBits) - 1)) - 1;
    }
}
