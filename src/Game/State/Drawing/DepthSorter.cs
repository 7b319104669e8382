using System.Runtime.InteropServices;

namespace Town;

/// <summary>Sorts map sprites by depth in time that grows with their number only, whatever order they come in, and keeps equal ones in order.</summary>
sealed class DepthSorter
{
    const int DigitBits = 11;
    const int Digits = 1 << DigitBits;

    [StructLayout(LayoutKind.Auto)]
    struct Key
    {
        public uint Depth;
        public int[] Entry;
    }

    readonly int[] starts_ = new int[Digits];
    Key[] keys_ = [];
    Key[] spare_ = [];

    public void Sort(int[][] entries, int count)
    {
        if (keys_.Length < count)
        {
            keys_ = new Key[entries.Length];
            spare_ = new Key[entries.Length];
        }
        bool sorted = true;
        uint all = 0, common = uint.MaxValue, last = 0;
        for (int i = 0; i < count; i++)
        {
            // The sign bit turned over puts negative depths first.
            uint depth = (uint)entries[i][AppData.ZSOP_DEPTH] ^ 0x80000000;
            keys_[i] = new Key { Depth = depth, Entry = entries[i] };
            sorted &= depth >= last;
            last = depth;
            all |= depth;
            common &= depth;
        }
        if (sorted)
            return;

        Key[] from = keys_, to = spare_;
        for (int shift = 0; shift < 32; shift += DigitBits)
        {
            // All entries share this digit.
            if (((all ^ common) >> shift & Digits - 1) == 0)
                continue;
            Array.Clear(starts_);
            for (int i = 0; i < count; i++)
                starts_[from[i].Depth >> shift & Digits - 1]++;
            int start = 0;
            for (int digit = 0; digit < Digits; digit++)
            {
                int number = starts_[digit];
                starts_[digit] = start;
                start += number;
            }
            for (int i = 0; i < count; i++)
                to[starts_[from[i].Depth >> shift & Digits - 1]++] = from[i];
            (from, to) = (to, from);
        }
        for (int i = 0; i < count; i++)
            entries[i] = from[i].Entry;
    }
}
