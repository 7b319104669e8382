namespace Desktop;

// A picture from its log, block by block. Large changes are shared with other threads.
sealed unsafe partial class PaintDevice
{
    /// <summary>From so many nanoseconds on it pays to wake others.</summary>
    const int SharedEffort = 3_000_000;

    readonly Helpers helpers_ = new();
    readonly Action<int> drawBlock_;

    // What is being drawn: the steps up to the end, each with its stroke.
    PictureLog? log_;
    PaintTexture? page_;
    Stroke[] strokes_ = new Stroke[256];
    int end_;

    protected override void Draw(PictureLog log, Texture target)
    {
        log.FindPieces();
        (log_, page_, end_) = (log, (PaintTexture)target, 0);
        while (end_ < log.Steps.Length)
        {
            MakeStrokes();
            if (log.Effort >= SharedEffort)
                helpers_.Run(log.BlockCount, drawBlock_);
            else
                for (int block = 0; block < log.BlockCount; block++)
                    DrawBlock(block);
        }
        log_ = null;
    }

    /// <summary>Prepares the next steps, nearly always all. Depths are cleared on the way: outside of the changed areas they are of no use any more.</summary>
    void MakeStrokes()
    {
        var steps = log_!.Steps;
        if (strokes_.Length < steps.Length)
            strokes_ = new Stroke[steps.Length * 2];
        for (int first = end_; end_ < steps.Length; end_++)
        {
            ref readonly var step = ref steps[end_];
            if (step.Shader != null)
                strokes_[end_] = MakeStroke(page_!, step, log_.GetValues(step));
            else if ((step.Buffers & ClearBuffers.Depth) != 0)
            {
                if (page_!.Sheet.IsLastAge && end_ > first)
                    return;
                page_.Sheet.ClearDepths();
            }
        }
    }

    // Runs on several threads.
    void DrawBlock(int block)
    {
        var log = log_!;
        ref int next = ref log.GetNext(block);
        while (next != 0 && log.GetPiece(next) is var piece && piece.Step < end_)
        {
            ref readonly var step = ref log.Steps[piece.Step];
            if (step.Shader == null)
                Clear(page_!, piece.Limit, step.Buffers & ~ClearBuffers.Depth, step.Color);
            else
                Painter.Draw(strokes_[piece.Step], log.Vertices, log.Indices.Slice(piece.FirstIndex, piece.IndexCount), piece.Limit.Cut(step.Limit));
            next = piece.Next;
        }
    }
}
