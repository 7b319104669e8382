/*
 * Keeps the key frames of an animation and answers what a layer shows at a given frame. GetSprite
 * and GetSpriteLocal both go through Fill, which finds the key frame by bisection, has Unpack
 * write it into an integer record with mirroring applied, and lets Move shift it towards the next
 * key frame. They differ in who owns the record: the animation or the calling thread. Mirroring
 * comes from the frame number and from Reverse, which cancel each other out horizontally; Flip
 * turns only the picture.
 */
namespace VeltaLibrary;

/// <summary>
/// A sprite animation: layers of key frames that place parts of images, shapes or depth marks.
/// Between two key frames a cell moves in a straight line.
/// </summary>
public sealed partial class Seb : IDisposable
{
    public const int TEXID_NONE = -1;
    public const int TEXID_FRECT = -2;
    public const int TEXID_RECT = -3;
    public const int TEXID_LINE = -4;
    public const int TEXID_HIDELINE = -8;
    public const int TEXID_HIDERECT = -9;

    public const int SP_FRAME_NO = 0;
    public const int SP_TEX_ID = 1;
    public const int SP_U = 2;
    public const int SP_V = 3;
    public const int SP_W = 4;
    public const int SP_H = 5;
    public const int SP_TRANS_X = 6;
    public const int SP_TRANS_Y = 7;
    public const int SP_REVERS_U = 8;
    public const int SP_REVERS_V = 9;
    public const int SP_BLEND = 10;
    public const int SP_COLOR = 11;
    public const int SP_END = 12;

    // A frame number from here on asks for the frame mirrored left to right.
    const int MirrorFrame = 10000;

    SebCell[] cells_ = [];
    /// <summary>
    /// Index in cells_ of each layer's first cell; the layer runs up to the next head or the end of
    /// cells_. Equal neighbours mark an empty layer.
    /// </summary>
    int[] layerHeads_ = [];
    Rect[] bounds_ = [];
    Rect bound_;
    Rect[]? pixelBounds_;
    /// <summary>
    /// Kept with the mirroring already applied, so a change of flip_ must clear it.
    /// </summary>
    Rect? pixelBound_;
    int maxFrame_;
    int currentFrame_;
    string name_ = "";
    /// <summary>
    /// The bit of value 2 mirrors horizontally, the bit of value 1 vertically.
    /// </summary>
    int flip_;
    int[][] records_ = [];

    // By the number of layers.
    [ThreadStatic]
    static int[][]?[]? localRecords_;

    public Seb(byte[] data) => Read(data);

    public Seb(InputStream stream) => Read(StreamUtil.Read(stream) ?? []);

    /// <summary>Shares the other's cells; frame and mirroring are its own.</summary>
    public Seb(Seb other)
    {
        // The arrays can be shared because lookups only read them, and Dispose swaps them for
        // empty ones instead of clearing them. The records are written at each lookup, so the copy
        // gets its own.
        cells_ = other.cells_;
        layerHeads_ = other.layerHeads_;
        bounds_ = other.bounds_;
        bound_ = other.bound_;
        pixelBounds_ = other.pixelBounds_;
        maxFrame_ = other.maxFrame_;
        name_ = other.name_;
        Resource = other.Resource;
        records_ = MakeRecords(layerHeads_.Length);
    }

    /// <summary>The folder whose images the cells name.</summary>
    public ResourceManager? Resource { get; set; }

    /// <summary>Turns every picture left to right where it stands.</summary>
    public bool Flip { get; set; }

    public int Length => maxFrame_;

    static int[][] MakeRecords(int layers)
    {
        var records = new int[layers][];
        for (var i = 0; i < layers; i++)
            records[i] = new int[SP_END];
        return records;
    }

    public int GetLayersNum() => layerHeads_.Length;

    public int GetMaxFrame() => maxFrame_;

    public int GetFrameCount() => maxFrame_;

    public int GetCurFrame() => currentFrame_;

    public void SetCurFrame(int frame) => currentFrame_ = frame;

    public string GetName() => name_;

    public void SetName(string name) => name_ = name;

    public ResourceManager? GetManager() => Resource;

    /// <summary>The images that the cells name by their numbers.</summary>
    public Image?[]? img => Resource?.img;

    public Image? GetImage(int texId) => Resource?.GetImage(texId);

    public bool IsFlipHorizontal() => (flip_ & 2) != 0;

    public bool IsFlipVertical() => (flip_ & 1) != 0;

    /// <summary>Mirrors the whole animation about its origin.</summary>
    public void Reverse(int u, int v)
    {
        // Sets the state instead of toggling it, and only the lowest bits count: Reverse(1, 0)
        // gives 2, while Reverse(2, 0) gives 0, no mirroring.
        flip_ = (u & 1) << 1 | v & 1;
        pixelBound_ = null;
        depthInfoList_ = null;
    }

    public static bool IsFlipFrame(int frame) => frame >= MirrorFrame;

    public static int GetRemoveFlipFrame(int frame) => frame % MirrorFrame;

    /// <summary>
    /// Drops an existing mark before setting the new one: frame 10003 with flip 0 gives 3, frame 3
    /// with flip 1 gives 10003.
    /// </summary>
    public static int GetFlipFrame(int frame, int flip) => frame % MirrorFrame + (flip & 1) * MirrorFrame;

    public void Dispose()
    {
        cells_ = [];
        layerHeads_ = [];
        bounds_ = [];
        pixelBounds_ = null;
        depthInfoList_ = null;
        maxFrame_ = currentFrame_ = 0;
    }

    public override string ToString() => $"[{name_}] {base.ToString()}";

    /// <summary>The cell of a layer at a frame, or null. It holds until the next question about this layer.</summary>
    public int[]? GetSprite(int frameNo, int lineNo) =>
        (uint)lineNo < (uint)layerHeads_.Length && Fill(frameNo, lineNo, records_[lineNo]) ? records_[lineNo] : null;

    public Sprite Get(int frameNo, int lineNo) => GetSprite(frameNo, lineNo);

    public Sprite this[int frameNo, int lineNo] => GetSprite(frameNo, lineNo);

    /// <summary>The same into a record of the calling thread, so that several threads may ask.</summary>
    public int[]? GetSpriteLocal(int frameNo, int lineNo)
    {
        int layers = layerHeads_.Length;
        if ((uint)lineNo >= (uint)layers)
            return null;
        // The set is chosen by layer count alone, so animations with equal counts share records
        // within a thread: asking one overwrites what the other returned for that layer. The array
        // is one longer than the count because the count itself is the index.
        if (localRecords_ == null || localRecords_.Length <= layers)
            Array.Resize(ref localRecords_, layers + 1);
        var record = (localRecords_[layers] ??= MakeRecords(layers))[lineNo];
        return Fill(frameNo, lineNo, record) ? record : null;
    }

    /// <summary>One cell or null for each layer.</summary>
    public int[]?[] GetSprites(int frameNo)
    {
        // The same array comes back each time, filled with the records that GetSprite uses, so a
        // later call changes what an earlier caller still holds.
        var sprites = sprites_ ??= new int[layerHeads_.Length][];
        for (var layer = 0; layer < sprites.Length; layer++)
            sprites[layer] = GetSprite(frameNo, layer);
        return sprites;
    }

    public Sprite[] Get(int frameNo)
    {
        var cells = GetSprites(frameNo);
        var values = spriteValues_ ??= new Sprite[cells.Length];
        for (int i = 0; i < cells.Length; i++)
            values[i] = cells[i];
        return values;
    }

    public Sprite[] this[int frameNo] => Get(frameNo);

    int[]?[]? sprites_;
    Sprite[]? spriteValues_;

    bool Fill(int frameNo, int layer, int[] record)
    {
        var mirrored = IsFlipFrame(frameNo) != IsFlipHorizontal();
        var frame = frameNo % MirrorFrame;
        var start = layerHeads_[layer];
        var end = layer + 1 < layerHeads_.Length ? layerHeads_[layer + 1] : cells_.Length;
        // A layer shows nothing before its first key frame or after its last, so a cell that is to
        // stay needs a key frame at its end.
        if (start == end || frame < cells_[start].Frame || frame > cells_[end - 1].Frame)
            return false;

        // The last key frame that has begun.
        var (low, high) = (start, end - 1);
        while (low < high)
        {
            // Rounded up so that low = middle moves on; rounded down, low 3 and high 4 would give
            // 3 for ever.
            var middle = (low + high + 1) / 2;
            if (cells_[middle].Frame <= frame)
                low = middle;
            else
                high = middle - 1;
        }
        // Two key frames on one frame make a jump. With frames 0, 5, 5, 9, frame 5 shows the first
        // of the pair, where the movement from 0 arrives, while frame 7 moves on from the second.
        while (low > start && cells_[low - 1].Frame == frame)
            low--;
        Unpack(cells_[low], mirrored, record);
        // low + 1 lies within the layer here, as the frame is past this cell but not past the last
        // one.
        if (cells_[low].Frame != frame)
            Move(record, cells_[low], cells_[low + 1], frame, mirrored);
        record[SP_FRAME_NO] = frame;
        if (Flip)
            record[SP_REVERS_U] ^= 1;
        return true;
    }

    void Move(int[] record, in SebCell from, in SebCell to, int frame, bool mirrored)
    {
        var span = to.Frame - from.Frame;
        var elapsed = frame - from.Frame;
        // Integer arithmetic in steps of 1/4096, cut towards zero. From 0 to 10 over 3 frames, one
        // frame in gives 10 * 4096 / 3 = 13653 and 13653 / 4096 = 3; two frames in give 6. Both
        // ends are mirrored before they are compared, and only the position moves.
        record[SP_TRANS_X] += (MirrorX(to, mirrored) - record[SP_TRANS_X]) * 4096 / span * elapsed / 4096;
        record[SP_TRANS_Y] += (MirrorY(to) - record[SP_TRANS_Y]) * 4096 / span * elapsed / 4096;
    }

    /// <summary>
    /// Mirrors the box, not just its corner: X 10 and W 8 give -18. An odd width is halved
    /// downwards, so W 7 gives -16. Mirroring twice returns the first X.
    /// </summary>
    static int MirrorX(in SebCell cell, bool mirrored)
        => !mirrored ? cell.X : cell.TexId == TEXID_HIDELINE ? -cell.X : -cell.X - 2 * (cell.W / 2);

    int MirrorY(in SebCell cell)
        => !IsFlipVertical() ? cell.Y : cell.TexId == TEXID_HIDELINE ? -cell.Y : -cell.Y - 2 * (cell.H / 2);

    void Unpack(in SebCell cell, bool mirrored, int[] record)
    {
        var vertical = IsFlipVertical();
        var line = cell.TexId == TEXID_HIDELINE;
        record[SP_TEX_ID] = cell.TexId;
        record[SP_U] = line && mirrored ? -cell.U : cell.U;
        record[SP_V] = line && vertical ? -cell.V : cell.V;
        record[SP_W] = line && mirrored ? -cell.W : cell.W;
        record[SP_H] = line && vertical ? -cell.H : cell.H;
        record[SP_TRANS_X] = MirrorX(cell, mirrored);
        record[SP_TRANS_Y] = MirrorY(cell);
        record[SP_REVERS_U] = cell.ReverseU != mirrored ? 1 : 0;
        record[SP_REVERS_V] = cell.ReverseV != vertical ? 1 : 0;
        record[SP_BLEND] = cell.Blend;
        record[SP_COLOR] = cell.Color;
    }

    /// <summary>Whether nothing is to be seen at a frame.</summary>
    public bool CheckEmpty(int frame)
    {
        // The frame is taken without its mirror mark, which does not change what is visible. One
        // side other than zero is enough, so a level line counts.
        for (var layer = 0; layer < layerHeads_.Length; layer++)
            if (GetSpriteLocal(frame % MirrorFrame, layer) is { } cell
                && (cell[SP_TEX_ID] >= 0 || cell[SP_TEX_ID] is TEXID_FRECT or TEXID_RECT or TEXID_LINE)
                && (cell[SP_W] != 0 || cell[SP_H] != 0))
            {
                return false;
            }
        return true;
    }

    /// <summary>The rectangle that all visible cells of a frame cover.</summary>
    public Rect GetBRect(int frame)
    {
        var index = frame % MirrorFrame;
        return (uint)index < (uint)bounds_.Length ? Mirror(bounds_[index], IsFlipFrame(frame) != IsFlipHorizontal()) : new Rect(0, 0, 0, 0);
    }

    /// <summary>The rectangle that the whole animation covers.</summary>
    public Rect GetBRect() => Mirror(bound_, IsFlipHorizontal());

    public Rect GetBoundingRect(int frame) => GetBRect(frame);

    public Rect GetBoundingRect() => GetBRect();

    /// <summary>The rectangle of one layer's cell, not mirrored.</summary>
    public Rect GetBRect(int frame, int layer)
    {
        if (GetSpriteLocal(frame, layer) is not { } cell)
            return new Rect(0, 0, 0, 0);
        // GetSpriteLocal has already mirrored the cell, and the second mirroring undoes that: X 10
        // and W 8 become -18, then 10 again.
        return Mirror(new Rect(cell[SP_TRANS_X], cell[SP_TRANS_Y], cell[SP_W], cell[SP_H]), IsFlipFrame(frame) != IsFlipHorizontal());
    }

    /// <summary>The pixels that can be seen, where the file tells them.</summary>
    public Rect GetPixelRect(int frame)
    {
        var index = frame % MirrorFrame;
        return pixelBounds_ != null && frame < maxFrame_ && index < pixelBounds_.Length
            ? Mirror(pixelBounds_[index], IsFlipFrame(frame) != IsFlipHorizontal())
            : GetBRect(frame);
    }

    public Rect GetPixelRect()
        => pixelBound_ ??= pixelBounds_ is { Length: > 0 } rects ? Mirror(Union(rects), IsFlipHorizontal()) : GetBRect();

    Rect Mirror(Rect rect, bool horizontal)
    {
        if (horizontal)
            rect.X = (short)(-rect.X - 2 * (rect.Width / 2));
        if (IsFlipVertical())
            rect.Y = (short)(-rect.Y - 2 * (rect.Height / 2));
        return rect;
    }

    static Rect Union(ReadOnlySpan<Rect> rects)
    {
        // Without any rectangle these extremes would remain and the subtraction would overflow, so
        // callers rule out an empty list first.
        var (left, top, right, bottom) = (int.MaxValue, int.MaxValue, int.MinValue, int.MinValue);
        foreach (var rect in rects)
        {
            left = Math.Min(left, rect.X);
            top = Math.Min(top, rect.Y);
            right = Math.Max(right, rect.X + rect.Width);
            bottom = Math.Max(bottom, rect.Y + rect.Height);
        }
        return new Rect(left, top, right - left, bottom - top);
    }
}
