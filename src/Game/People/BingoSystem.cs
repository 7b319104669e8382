namespace Town;

/// <summary>The stamps of the job bingo: which jobs have been found, and which lines have been paid.</summary>
public partial class BingoSystem : BaseSystem, IInitSystem
{
    public const int ONE_BINGO_SHEET_COUNT = 16;
    public const int BINGO_LINE_COLUMN1 = 0;
    public const int BINGO_LINE_ROW1 = 4;
    public const int BINGO_LINE_CROSS1 = 8;
    public const int BINGO_LINE_CROSS2 = 9;
    public const int BINGO_LINE_COMPLETE = 10;

    const int Sheets = 10;
    const int Lines = 11;

    bool[] bingoFind_ = [];
    bool[][] bingoComplete_ = [];

    public void Init(World world)
    {
        if (world.isLoaded)
            return;
        bingoComplete_ = [.. Enumerable.Range(0, Sheets).Select(_ => new bool[Lines])];
        bingoFind_ = new bool[Data.jobData.Length];
        foreach (int job in (int[])[JobData.ID_FREETER, JobData.ID_STUDENT])
            if (job < bingoFind_.Length)
                bingoFind_[job] = true;
    }

    /// <summary>Marks a job found. False for a job that does not take part.</summary>
    public bool Find(int jobId)
    {
        Grow();
        if ((uint)jobId >= (uint)bingoFind_.Length || Data.jobData[jobId] is not { } job || job.Check(JobData.FLAG_UNUSE))
            return false;
        return bingoFind_[jobId] = true;
    }

    /// <summary>The first resident in a job gets its stamp onto the card.</summary>
    public static void Stamp(Entity person, int jobId)
    {
        if (World.world.HasSystem(typeof(BingoSystem)) && World.world.GetSystem<BingoSystem>() is var bingo && !bingo.IsFind(jobId) && bingo.Find(jobId))
            apdat_.Push(SubForm.MakeJobBingo(person));
    }

    public bool IsFind(int jobId)
    {
        Grow();
        return (uint)jobId < (uint)bingoFind_.Length && bingoFind_[jobId];
    }

    void Grow()
    {
        if (bingoFind_.Length < Data.jobData.Length)
            Array.Resize(ref bingoFind_, Data.jobData.Length);
    }

    public static List<JobData> GetBingoJobList() => [.. Data.jobData.Where(job => job != null && !job.IsStudent)];

    public bool[][] GetBingoSheet() => bingoComplete_;

    public int GetPageBingoCount(int sheet) => bingoComplete_[sheet].Take(BINGO_LINE_COMPLETE).Count(line => line);

    /// <summary>Marks the lines that have become full and returns them, each as its sheet and line.</summary>
    public List<int[]> BingoCheckUpdate(int[][][] sheets)
    {
        var complete = new List<int[]>();
        int count = Math.Min(Data.jobBingoData.Length, Math.Min(sheets.Length, bingoComplete_.Length));
        for (int sheet = 0; sheet < count; sheet++)
        {
            bool[] done = bingoComplete_[sheet];
            for (int line = 0; line < Lines; line++)
            {
                if (done[line] || !(line == BINGO_LINE_COMPLETE ? Array.IndexOf(done, false) == line : IsFull(sheets[sheet], line)))
                    continue;
                done[line] = true;
                complete.Add([sheet, line]);
            }
        }
        return complete;
    }

    /// <summary>One of the four cells of a line, in the order of the sheet.</summary>
    public static int CellOf(int line, int index) => line switch
    {
        BINGO_LINE_CROSS1 => 5 * index,
        BINGO_LINE_CROSS2 => 3 + 3 * index,
        >= BINGO_LINE_ROW1 => (line - BINGO_LINE_ROW1) * 4 + index,
        _ => line + 4 * index,
    };

    static bool IsFull(int[][] cells, int line)
    {
        for (int i = 0; i < 4; i++)
            if (CellOf(line, i) >= cells.Length || cells[CellOf(line, i)][1] == -1)
                return false;
        return true;
    }

    public override void Serialize(OutputStream stream)
    {
        StreamUtil.WriteInt(stream, bingoFind_.Length);
        foreach (bool found in bingoFind_)
            StreamUtil.WriteBoolean(stream, found);
    }

    public override void Deserialize(InputStream stream) =>
        bingoFind_ = SaveCount.ReadArrayOrNull(stream, StreamUtil.ReadInt(stream), 1, StreamUtil.ReadBoolean) ?? [];

    public override void SerializeExtra(OutputStream stream)
    {
        StreamUtil.WriteByte(stream, bingoComplete_.Length);
        foreach (bool[] lines in bingoComplete_)
        {
            StreamUtil.WriteByte(stream, lines.Length);
            foreach (bool line in lines)
                StreamUtil.WriteBoolean(stream, line);
        }
    }

    public override void DeserializeExtra(InputStream stream) =>
        bingoComplete_ = SaveCount.ReadArray(stream, StreamUtil.ReadByte(stream), 1,
            static s => SaveCount.ReadArray(s, StreamUtil.ReadByte(s), 1, StreamUtil.ReadBoolean));
}
