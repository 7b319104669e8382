namespace Town;

/// <summary>
/// People who strike at something big, three at a time, until it falls or nobody is left: a big obstacle, or the boss of an event town.
/// Whoever strikes loses as much as he takes from it.
/// </summary>
/// <param name="weakestShare">An ordinary blow takes at least this part of a fighter's full power.</param>
sealed partial class GroupFight(int weakestShare)
{
    public const int Battle = 0, Collapse = 1, Failure = 2, Success = 3;

    /// <summary>A tap on the result counts from here on.</summary>
    public const int AnswerFrame = 11;

    const int CollapseFrames = 101, Ground = 181, LineHeight = 16;

    readonly List<Fighter> members_ = [];

    /// <summary>The same people, those behind first.</summary>
    readonly List<Fighter> drawn_ = [];

    readonly List<(int X, int Y, int Frame, int Damage)> damages_ = [];
    readonly List<string> log_ = [];
    long full_;
    int collapse_, scroll_;

    public int State { get; private set; }

    /// <summary>Frames since the fight or its result began.</summary>
    public int Frame { get; private set; }

    /// <summary>What is left of the opponent.</summary>
    public long Endurance { get; private set; }

    /// <summary>Less than half is left of the opponent.</summary>
    public bool IsHalfBeaten => Endurance * 2 < full_;

    public long TotalPower => members_.Sum(static member => (long)member.Power);
    public bool IsAnswerable => State is Failure or Success && Frame >= AnswerFrame;

    static AppData Game => AppData.GetInstance();

    /// <summary>A blow has taken so much from the opponent.</summary>
    public event Action<int>? OnHit;

    public void Add(int charaId, string name, int power, int aura = 0)
    {
        members_.Add(new(charaId, name, power, members_.Count, aura));
        drawn_.Add(members_[^1]);
    }

    public void Begin(long endurance)
    {
        full_ = Endurance = Math.Max(1, endurance);
        (State, Frame, collapse_, scroll_) = (Battle, 0, 0, 0);
        damages_.Clear();
        log_.Clear();
    }

    /// <summary>Whoever still stands goes on, as strong as he is now, against the next opponent.</summary>
    public void BeginAgain(long endurance)
    {
        Fighter[] standing = [.. members_.Where(static member => member.Power > 0)];
        members_.Clear();
        drawn_.Clear();
        foreach (var member in standing)
        {
            members_.Add(new(member.CharaId, member.Name, member.FullPower, members_.Count) { Power = member.Power });
            drawn_.Add(members_[^1]);
        }
        Begin(endurance);
    }

    public void Step()
    {
        Frame++;
        if (State == Collapse)
            collapse_++;
        bool active = false;
        foreach (var member in members_)
            if (member.State != Fighter.IsGone)
            {
                active = true;
                member.Frame++;
                Move(member);
            }
        for (int column = 0; column < 3; column++)
            Refill(column);
        for (int i = damages_.Count - 1; i >= 0; i--)
            if (damages_[i].Frame >= 15)
                damages_.RemoveAt(i);
            else
                damages_[i] = damages_[i] with { Frame = damages_[i].Frame + 1 };
        if (log_.Count > 3 && (scroll_ += 4) > LineHeight)
        {
            log_.RemoveAt(0);
            scroll_ = 0;
        }
        if (State == Battle && Endurance <= 0)
            State = Collapse;
        else if (State == Battle && !active)
        {
            (State, Frame) = (Failure, 0);
            Game.PlaySe(33);
        }
        else if (State == Collapse && collapse_ >= CollapseFrames)
        {
            (State, Frame) = (Success, 0);
            Game.PlaySe(37);
        }
    }

    void Move(Fighter member)
    {
        switch (member.State)
        {
            case Fighter.WalksIn:
                member.X = Math.Min(member.X + 6, member.Place);
                if (member.X < member.Place)
                    break;
                member.State = member.Slot >= 3 ? Fighter.Waits : Fighter.IsReady;
                member.Frame = 0;
                member.Style = AppData.Random(3);
                break;
            case Fighter.IsReady when member.Frame >= 16:
                member.State = Fighter.Fights;
                member.Frame = -AppData.Random(10);
                break;
            case Fighter.Fights when member.Frame >= 0 && Endurance > 0:
                int frames = Math.Max(Fighter.HitFrame + 1, SpritePart.FindSeb(Game.resChara_, member.Swing)?.GetMaxFrame() ?? 0), frame = member.Frame % frames;
                if (frame == 0)
                    member.Style = AppData.Random(4);
                else if (frame == Fighter.HitFrame)
                    Strike(member);
                break;
            case Fighter.Falls:
                member.X += member.SpeedX;
                member.Y += member.SpeedY++;
                member.Rotation += 5 * member.SpeedX;
                if (member.Y >= Ground)
                    member.State = Fighter.IsGone;
                break;
        }
    }

    void Strike(Fighter member)
    {
        int damage = member.Style == 2 ? (int)(member.FullPower / 1.5) : Lib.Random(member.FullPower / weakestShare, member.FullPower / 2);
        damage = Math.Min(Math.Max(damage, 1), member.Power);
        Endurance = Math.Max(0, Endurance - damage);
        member.Power -= damage;
        OnHit?.Invoke(damage);
        if (Endurance == 0)
            member.Power = Math.Max(1, member.Power);
        else if (member.Power <= 0)
        {
            log_.Add(Language.LT("<co=f02020><0>さんが倒れた</co>", member.Name)!);
            member.BeginFall(Game.resChara_);
            Game.PlaySe(32);
            return;
        }
        Game.PlaySe(member.Style == 2 ? 27 : 26);
        damages_.Add((130 + Lib.Random(60), 65 + Lib.Random(40), 0, damage));
        log_.Add(Language.LT("<0>さんが<1>ダメージ与えた", $"{member.Name}\t{damage}")!);
    }

    /// <summary>When the first of a column is out, the others move up.</summary>
    void Refill(int column)
    {
        foreach (var member in members_)
            if (member.Slot == column && member.State < Fighter.Falls)
                return;
        foreach (var member in members_)
            if (member.Slot >= 3 && member.Slot % 3 == column && member.State < Fighter.Falls)
                (member.Slot, member.State) = (member.Slot - 3, Fighter.WalksIn);
    }
}
