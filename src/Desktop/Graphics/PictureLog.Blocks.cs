using System.Runtime.InteropServices;

namespace Desktop;

// The changes block by block: whoever draws them with the processor has all pixels of a block at hand until it is finished.
sealed partial class PictureLog
{
    /// <summary>So many tiles: 640 KB of colours and depths. Smaller ones cost more for what lies across their edges than they gain.</summary>
    const int BlockColumns = 40, BlockRows = 8;

    /// <summary>Shapes that reach over more tiles than these are always cut to their own.</summary>
    const int LargePart = 16;

    /// <summary>Takes about as long as so many pixels.</summary>
    const long PieceEffort = 1000;

    /// <summary>Part of a step: triangles that follow one another, or the clearing of an area.</summary>
    public struct Piece
    {
        public int Step, FirstIndex, IndexCount;
        public Area Limit;

        /// <summary>The next one of the same block; 0 after the last.</summary>
        public int Next;
    }

    struct Block
    {
        /// <summary>The first and the last of its pieces; 0 for none.</summary>
        public int Next, Last;

        /// <summary>The first of the block's changed areas, and the one after the last.</summary>
        public int Areas, AreasEnd;

        /// <summary>All of it has changed.</summary>
        public bool IsWhole;
    }

    readonly List<Area> blockAreas_ = [];

    /// <summary>For each corner of a tile, how many tiles to the left of it and below have changed.</summary>
    int[] changedBefore_ = [];

    Block[] blocks_ = new Block[64];
    Piece[] pieces_ = new Piece[4096];
    int pieceCount_;

    int BlocksAcross => (grid_.Columns + BlockColumns - 1) / BlockColumns;

    public int BlockCount => BlocksAcross * ((grid_.Rows + BlockRows - 1) / BlockRows);

    /// <summary>The next piece of a block that is to be drawn, for whoever draws it; 0 when there is none.</summary>
    public ref int GetNext(int block) => ref blocks_[block].Next;

    public Piece GetPiece(int number) => pieces_[number];

    /// <summary>About so many nanoseconds it takes to draw all pieces.</summary>
    public long Effort { get; private set; }

    /// <summary>Finds out what is to be drawn in each block.</summary>
    public void FindPieces()
    {
        pieceCount_ = 1;
        FindBlocks();
        CountChanges();
        for (int i = 0; i < stepCount_; i++)
        {
            ref readonly var step = ref steps_[i];
            if (step.Shader != null)
                foreach (ref readonly var shape in shown_.Shapes.Slice(step.FirstShape, step.ShapeCount))
                    AddPieces(i, shape);
            else if (step.Buffers != ClearBuffers.Depth && (UsesStencil || (step.Buffers & ClearBuffers.Color) != 0))
                for (int block = 0; block < BlockCount; block++)
                    AddPieces(i, block, step.Bounds, 0, 0);
        }
        Effort = pieceCount_ * PieceEffort;
        foreach (var area in blockAreas_)
            Effort += area.Size;
    }

    void FindBlocks()
    {
        blockAreas_.Clear();
        if (blocks_.Length < BlockCount)
            blocks_ = new Block[BlockCount];
        for (int i = 0; i < BlockCount; i++)
        {
            var range = GetRange(i);
            int first = blockAreas_.Count;
            for (int row = range.Bottom; row <= range.Top; row++)
                AddAreas(changed_.AsSpan(row * grid_.Columns + range.Left, range.Right - range.Left + 1), range.Left, row, blockAreas_, first);
            blocks_[i] = new() { Areas = first, AreasEnd = blockAreas_.Count, IsWhole = blockAreas_.Count == first + 1 && blockAreas_[first] == range.Area };
        }
    }

    /// <summary>The tiles of a block.</summary>
    TileGrid.Range GetRange(int block)
    {
        int left = block % BlocksAcross * BlockColumns, bottom = block / BlocksAcross * BlockRows;
        return new((ushort)left, (ushort)bottom, (ushort)Math.Min(left + BlockColumns - 1, grid_.Columns - 1), (ushort)Math.Min(bottom + BlockRows - 1, grid_.Rows - 1));
    }

    // Runs for every shape of every changed picture.
    void AddPieces(int step, in ShapeList.Shape shape)
    {
        var reach = shape.Reach;
        if (!HasChanged(reach))
            return;
        for (int y = reach.Bottom / BlockRows; y <= reach.Top / BlockRows; y++)
            for (int x = reach.Left / BlockColumns; x <= reach.Right / BlockColumns; x++)
            {
                int block = y * BlocksAcross + x;
                // Small ones are drawn as they are where all is new: many can share one call.
                AddPieces(step, block, blocks_[block].IsWhole && reach.Count <= LargePart ? GetRange(block).Area : reach.Area, shape.FirstIndex, shape.IndexCount);
            }
    }

    bool HasChanged(in TileGrid.Range reach)
    {
        int stride = grid_.Columns + 1, below = reach.Bottom * stride, above = (reach.Top + 1) * stride;
        return changedBefore_[above + reach.Right + 1] - changedBefore_[above + reach.Left] != changedBefore_[below + reach.Right + 1] - changedBefore_[below + reach.Left];
    }

    /// <summary>So a look at four numbers tells whether anything has changed below a shape.</summary>
    void CountChanges()
    {
        int stride = grid_.Columns + 1, count = stride * (grid_.Rows + 1);
        if (changedBefore_.Length < count)
            changedBefore_ = new int[count];
        changedBefore_.AsSpan(0, stride).Clear();
        for (int row = 0; row < grid_.Rows; row++)
        {
            var below = changedBefore_.AsSpan(row * stride, stride);
            var line = changedBefore_.AsSpan((row + 1) * stride, stride);
            var changed = changed_.AsSpan(row * grid_.Columns, grid_.Columns);
            line[0] = 0;
            for (int i = 0, sum = 0; i < changed.Length; i++)
                line[i + 1] = below[i + 1] + (sum += changed[i] ? 1 : 0);
        }
    }

    void AddPieces(int step, int block, in Area limit, int firstIndex, int indexCount)
    {
        ref var into = ref blocks_[block];
        foreach (ref readonly var changed in CollectionsMarshal.AsSpan(blockAreas_)[into.Areas..into.AreasEnd])
        {
            var area = changed.Cut(limit);
            if (area.IsEmpty)
                continue;
            ref var last = ref pieces_[into.Last];
            if (into.Last != 0 && last.Step == step && last.FirstIndex + last.IndexCount == firstIndex && last.Limit == area && indexCount > 0)
            {
                last.IndexCount += indexCount;
                continue;
            }
            int number = pieceCount_;
            Take(ref pieces_, ref pieceCount_, 1)[0] = new() { Step = step, FirstIndex = firstIndex, IndexCount = indexCount, Limit = area };
            if (into.Last == 0)
                into.Next = number;
            else
                pieces_[into.Last].Next = number;
            into.Last = number;
        }
    }
}
