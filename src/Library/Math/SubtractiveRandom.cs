/*
 * Spreads the seed over slots 1 to 55 of a table, then makes each number from the difference of
 * two slots and writes it back, so results depend on how many calls came before.
 */
namespace VeltaLibrary;

/// <summary>The subtractive generator: numbers from 0 to 2147483646, the same for a seed on every machine.</summary>
public class SubtractiveRandom
{
    private protected int inextp_ = 21;

    const int Big = int.MaxValue;
    const int SeedBase = 161803398;

    readonly int[] state_ = new int[56];
    int inext_;

    public SubtractiveRandom(int seed)
    {
        // Math.Abs would throw for the smallest int. A seed and its negative give the same
        // sequence.
        int mj = SeedBase - (seed == int.MinValue ? int.MaxValue : Math.Abs(seed));
        int mk = 1;
        state_[55] = mj;
        for (int i = 1; i < 55; i++)
        {
            // 21 and 55 share no factor, so slots 1 to 54 are each filled once.
            int place = 21 * i % 55;
            state_[place] = mk;
            mk = mj - mk;
            if (mk < 0)
                mk += Big;

            mj = state_[place];
        }

        for (int round = 0; round < 4; round++)
        {
            for (int i = 1; i < 56; i++)
            {
                state_[i] -= state_[1 + ((i + 30) % 55)];
                if (state_[i] < 0)
                    state_[i] += Big;
            }
        }
    }

    public int Next()
    {
        if (++inext_ >= 56)
            inext_ = 1;

        if (++inextp_ >= 56)
            inextp_ = 1;

        int result = state_[inext_] - state_[inextp_];
        if (result == Big)
            result--;

        if (result < 0)
            result += Big;

        state_[inext_] = result;
        return result;
    }
}
