namespace VeltaLibrary;

/// <summary>Random numbers from one of three engines that share a seed.</summary>
public class JRandom
{
    /// <summary>Makes every seed 0, so that a recorded input meets the same numbers again.</summary>
    public static bool fix_;

    SubtractiveRandom random_;
    Random2018 random2018_;
    Xorshift128 randomXor_;

    public JRandom()
        : this(JSystem.CurrentTimeMillis())
    {
    }

    public JRandom(long seed) => SetSeed(seed);

    public enum Logics
    {
        Default = 0,
        Nexa2018 = 1,
        Xorshift128 = 2,
    }

    /// <summary>The engine that answers from now on.</summary>
    public static Logics Logic { get; set; }

    [MemberNotNull(nameof(random_), nameof(random2018_), nameof(randomXor_))]
    public void SetSeed(long seed)
    {
        int start = fix_ ? 0 : (int)seed;
        random_ = new SubtractiveRandom(start);
        random2018_ = new Random2018(start);
        randomXor_ = new Xorshift128(start);
    }

    public int NextInt() => Logic switch
    {
        Logics.Xorshift128 => randomXor_.Next(),
        Logics.Nexa2018 => random2018_.Next(),
        _ => random_.Next(),
    };

    /// <summary>The remainder by <paramref name="n"/>, which has the sign of the random number; 0 for n gives the whole number.</summary>
    public int NextInt(int n)
    {
        int next = NextInt();
        return n == 0 ? next : Numeric.Mod(next, n);
    }

    /// <summary>No more than <see cref="NextInt()"/>, widened.</summary>
    public long NextLong() => NextInt();

    /// <summary>The default engine with its second index started elsewhere.</summary>
    public sealed class Random2018 : SubtractiveRandom
    {
        public Random2018()
            : this((int)JSystem.CurrentTimeMillis())
        {
        }

        public Random2018(int seed)
            : base(seed)
        {
            Init();
        }

        public void Init() => inextp_ = 31;
    }

    public sealed class Xorshift128
    {
        uint _x;
        uint _y;
        uint _z;
        uint _w;

        public Xorshift128()
            : this((int)JSystem.CurrentTimeMillis())
        {
        }

        public Xorshift128(int seed) => SetSeed(seed);

        public void SetSeed(int seed) => SetSeed((uint)seed & 0x7FFFFFFF, 362436069, 521288629, 88675123);

        public void SetSeed(uint seedX, uint seedY, uint seedZ, uint seedW)
        {
            if ((seedX | seedY | seedZ | seedW) == 0)
                throw new ArgumentException("Four zeros would give zeros for ever.", nameof(seedX));

            _x = seedX;
            _y = seedY;
            _z = seedZ;
            _w = seedW;
        }

        /// <summary>The next number, which may be negative.</summary>
        public int Next()
        {
            uint t = _x ^ (_x << 11);
            _x = _y;
            _y = _z;
            _z = _w;
            _w = _w ^ (_w >> 19) ^ t ^ (t >> 8);
            return (int)_w;
        }
    }
}
