namespace Town;

/// <summary>What stands on a cell, with its kind at hand: most questions need no look at the chip itself, which is a long way through memory.</summary>
/// <param name="Chip">The building, road or plant, else the ground. It is alive.</param>
/// <param name="DataId">The number of its <see cref="Kind"/>, −1 for none.</param>
/// <param name="Type">Its <see cref="MapChipData.type"/>, −1 for none.</param>
/// <param name="IsGround">Nothing has been put on the ground.</param>
readonly record struct StandingChip(Entity? Chip, int DataId, int Type, bool IsGround)
{
    public static readonly StandingChip None = new(null, -1, -1, false);

    public MapChipData? Kind => DataId >= 0 ? Data.mapChipData[DataId] : null;
}

/// <summary>
/// What stands on each cell of a map, as it was found last. Every person asks several times in each step, and searching the children of a cell is a
/// long way through memory. All answers are void once a chip comes, goes or changes anywhere.
/// </summary>
sealed class StandingChips
{
    // Kept small: the answers for all cells fit into the processor's own memory.
    struct Answer
    {
        public Entity? Chip;
        public int Stamp;
        public short DataId;
        public sbyte Type;
        public bool IsGround;
    }

    static int stamp_ = 1;

    // An answer counts while its stamp is the current one. It is written before its stamp: a save on another thread may read meanwhile.
    Answer[] answers_ = [];

    /// <summary>Another number as soon as something else may stand on a cell.</summary>
    public static int Stamp => stamp_;

    public static void Forget() => stamp_++;

    public void MakeRoom(int cells) => answers_ = new Answer[cells];

    public bool TryGet(int cell, out StandingChip chip)
    {
        var answers = answers_;
        if ((uint)cell < (uint)answers.Length && Volatile.Read(ref answers[cell].Stamp) == stamp_)
        {
            ref var answer = ref answers[cell];
            chip = new(answer.Chip, answer.DataId, answer.Type, answer.IsGround);
            return true;
        }
        chip = default;
        return false;
    }

    public void Keep(int cell, StandingChip chip)
    {
        if ((uint)cell >= (uint)answers_.Length)
            return;
        ref var answer = ref answers_[cell];
        (answer.Chip, answer.DataId, answer.Type, answer.IsGround) = (chip.Chip, (short)chip.DataId, (sbyte)chip.Type, chip.IsGround);
        Volatile.Write(ref answer.Stamp, stamp_);
    }
}
