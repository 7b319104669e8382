namespace Town;

/// <summary>
/// What stands on each cell of a map, as it was found last. Every person asks several times in each step, and searching the children of a cell is a
/// long way through memory. All answers are void once a chip comes, goes or changes anywhere.
/// </summary>
sealed class StandingChips
{
    static int stamp_ = 1;

    // An answer counts while its stamp is the current one. It is written before its stamp: a save on another thread may read meanwhile.
    Entity?[] found_ = [];
    int[] stamps_ = [];

    public static void Forget() => stamp_++;

    public void MakeRoom(int cells) => (found_, stamps_) = (new Entity?[cells], new int[cells]);

    public bool TryGet(int cell, out Entity? chip)
    {
        bool isKnown = (uint)cell < (uint)stamps_.Length && stamps_[cell] == stamp_;
        chip = isKnown ? found_[cell] : null;
        return isKnown;
    }

    public void Keep(int cell, Entity? chip)
    {
        if ((uint)cell >= (uint)stamps_.Length)
            return;
        found_[cell] = chip;
        Volatile.Write(ref stamps_[cell], stamp_);
    }
}
