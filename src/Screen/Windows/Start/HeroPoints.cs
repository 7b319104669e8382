namespace Town;

/// <summary>The points that a new player gives to the hero, on top of what every hero has.</summary>
public sealed class HeroPoints
{
    public const int Kinds = 5;
    public const int Given = 10;

    const int Passes = 1001;

    readonly int[] base_;
    readonly int[] caps_;

    public HeroPoints(int[] values, int[] caps) => (base_, caps_) = (values, caps);

    public int Left { get; private set; } = Given;

    /// <summary>What each ability has got.</summary>
    public int[] Spent { get; } = new int[Kinds];

    public int GetValue(int kind) => base_[kind] + Spent[kind];
    public int GetCap(int kind) => caps_[kind];

    public void Add(int kind)
    {
        if (Left > 0 && GetValue(kind) < caps_[kind])
            Move(kind, 1);
    }

    public void TakeBack(int kind)
    {
        if (Spent[kind] > 0)
            Move(kind, -1);
    }

    /// <summary>Gives all points anew by chance. What no ability can take stays.</summary>
    public void Roll()
    {
        Array.Clear(Spent);
        Left = Given;
        for (int pass = 0; pass < Passes && Left > 0; pass++)
        {
            int most = AppData.Random(Kinds) + 1, kind = AppData.Random(Kinds);
            Move(kind, Math.Clamp(caps_[kind] - GetValue(kind), 0, Math.Min(Left, most)));
        }
    }

    void Move(int kind, int points)
    {
        Spent[kind] += points;
        Left -= points;
    }
}
