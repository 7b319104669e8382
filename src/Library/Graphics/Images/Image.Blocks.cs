namespace VeltaLibrary;

// An optimised image is drawn as pieces that are cut from itself or from other images of its folder.
public sealed partial class Image
{
    /// <summary>The image to cut from: -1 for this one, else a place in <see cref="images_"/>.</summary>
    public const int OPT_REF = 0;

    /// <summary>Where the piece lies inside its block.</summary>
    public const int OPT_X = 1;

    public const int OPT_Y = 2;

    /// <summary>The rectangle that is cut out.</summary>
    public const int OPT_SRCX = 3;

    public const int OPT_SRCY = 4;
    public const int OPT_SRCW = 5;
    public const int OPT_SRCH = 6;
    public const int OPT_END = 7;

    public const int OPTSEB_U = 0;
    public const int OPTSEB_V = 1;
    public const int OPTSEB_W = 2;
    public const int OPTSEB_H = 3;
    public const int OPTSEB_END = 4;

    const int LargestSmallIndex = 126;

    static readonly int[] getOptimize_result = new int[OPT_END];
    static readonly int[] getOptimizeSeb_result = new int[OPTSEB_END];

    /// <summary>Records whose values fit into bytes, and those whose values don't.</summary>
    public sbyte[]? optimize_;

    public short[]? optimizeEx_;

    /// <summary>For each slot the number of its record, the highest bit telling the table; -1 for none.</summary>
    public sbyte[]? optimizeAccess_;

    public short[]? optimizeAccessL_;
    public int optimizeWidthNum_;
    public int optimizeHeightNum_;

    /// <summary>Slots for each block or cell; 0 without a table.</summary>
    public int optimizePass_;

    /// <summary>For an image cut by the cells of a sprite animation: the rectangle that each cell stands for.</summary>
    public sbyte[]? optimizeSeb_;

    public short[]? optimizeSebEx_;
    public Image?[]? images_;
    public short optimizeBlockWidth_;
    public short optimizeBlockHeight_;

    public void LoadOptimize(byte[] data, Image?[]? images)
    {
        using var stream = new ByteArrayInputStream(data);
        LoadOptimize(stream, images);
    }

    public void LoadOptimize(InputStream stream, Image?[]? images)
    {
        var blocks = new List<short[][]>();
        images_ = images;
        optimizeSeb_ = null;
        optimizePass_ = 1;
        short first = (short)StreamUtil.ReadByte(stream);
        if (first != -1)
        {
            optimizeBlockWidth_ = (short)(first & 0xFF);
            optimizeBlockHeight_ = (short)(StreamUtil.ReadByte(stream) & 0xFF);
            (optimizeWidthNum_, optimizeHeightNum_) = (StreamUtil.ReadByte(stream), StreamUtil.ReadByte(stream));
            for (int i = 0; i < optimizeWidthNum_ * optimizeHeightNum_; i++)
                blocks.Add(ReadRecords(stream, StreamUtil.ReadByte(stream)));
        }
        else
        {
            optimizeBlockWidth_ = optimizeBlockHeight_ = -1;
            int count = Math.Max((int)StreamUtil.ReadByte(stream), 0);
            var large = new List<short>();
            optimizeSeb_ = new sbyte[count * OPTSEB_END];
            for (int i = 0; i < count; i++)
            {
                int records = StreamUtil.ReadByte(stream);
                var cell = optimizeSeb_.AsSpan(i * OPTSEB_END, OPTSEB_END);
                for (int part = 0; part < OPTSEB_END; part++)
                    cell[part] = (sbyte)StreamUtil.ReadByte(stream);
                if (cell[OPTSEB_U] == -1)
                {
                    int entry = large.Count / OPTSEB_END;
                    foreach (sbyte part in cell)
                        large.Add((short)(part & 0xFF));
                    cell[OPTSEB_V] = (sbyte)entry;
                }
                blocks.Add(ReadRecords(stream, records));
            }
            optimizeSebEx_ = [.. large];
        }
        foreach (var block in blocks)
            optimizePass_ = Math.Max(optimizePass_, block.Length);
        Pack(blocks);
    }

    static short[][] ReadRecords(InputStream stream, int count)
    {
        var records = new short[Math.Max(count, 0)][];
        foreach (ref var record in records.AsSpan())
        {
            record = new short[OPT_END];
            foreach (ref short value in record.AsSpan())
                value = (short)StreamUtil.ReadShort(stream);
        }
        return records;
    }

    void Pack(List<short[][]> blocks)
    {
        var small = new List<sbyte>();
        var large = new List<short>();
        short[] access = new short[blocks.Count * optimizePass_];
        access.AsSpan().Fill(-1);
        for (int i = 0; i < blocks.Count; i++)
        {
            for (int slot = 0; slot < blocks[i].Length; slot++)
            {
                short[] record = blocks[i][slot];
                bool isSmall = record[0] is >= sbyte.MinValue and <= sbyte.MaxValue && !record.AsSpan(1).ContainsAnyExceptInRange((short)0, (short)255);
                access[(i * optimizePass_) + slot] = (short)(isSmall ? small.Count / OPT_END : (large.Count / OPT_END) | 0x8000);
                if (isSmall)
                    small.AddRange(Array.ConvertAll(record, static value => (sbyte)value));
                else
                    large.AddRange(record);
            }
        }
        (optimize_, optimizeEx_) = ([.. small], [.. large]);
        bool isShort = Math.Max(small.Count, large.Count) / OPT_END <= LargestSmallIndex + 1;
        optimizeAccess_ = isShort ? Array.ConvertAll(access, static code => (sbyte)(code == -1 ? -1 : (code & 0x7F) | (code < 0 ? 0x80 : 0))) : null;
        optimizeAccessL_ = isShort ? null : access;
    }

    /// <summary>The piece in a slot of a block, or null. For an image cut by cells, <paramref name="bx"/> is the cell. A shared array.</summary>
    public int[]? GetOptimize(int bx, int by, int passIndex)
    {
        int slot = passIndex + (optimizePass_ * (bx + (by * optimizeWidthNum_)));
        return optimizeAccess_ != null ? GetOptimize(optimizeAccess_[slot]) : GetOptimize(optimizeAccessL_![slot]);
    }

    public int[]? GetOptimize(sbyte access) => access == -1 ? null : GetOptimize(access < 0 ? 1 : 0, access & 0x7F);
    public int[]? GetOptimize(short access) => access == -1 ? null : GetOptimize(access < 0 ? 1 : 0, access & 0x7FFF);

    public int[] GetOptimize(int type, int index)
    {
        for (int i = 0; i < OPT_END; i++)
            getOptimize_result[i] = type != 0 ? optimizeEx_![(index * OPT_END) + i]
                : i == OPT_REF ? optimize_![index * OPT_END] : optimize_![(index * OPT_END) + i] & 0xFF;
        return getOptimize_result;
    }

    /// <summary>The rectangle that a cell stands for. A shared array.</summary>
    public int[] GetOptimizeSeb(int index)
    {
        int cell = index * OPTSEB_END;
        bool isLarge = optimizeSeb_![cell] == -1;
        int entry = (optimizeSeb_[cell + 1] & 0xFF) * OPTSEB_END;
        for (int i = 0; i < OPTSEB_END; i++)
            getOptimizeSeb_result[i] = isLarge ? optimizeSebEx_![entry + i] : optimizeSeb_[cell + i] & 0xFF;
        return getOptimizeSeb_result;
    }
}
