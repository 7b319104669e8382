namespace Town;

/// <summary>All residents together take on a big obstacle.</summary>
[WindowKindOf(SubForm.TYPE_BIG_REMOVAL)]
public sealed partial class BigRemovalWindow : ObstacleWindow
{
    const int Battle = 0, Collapse = 1, Failure = 2, Success = 3;
    const int Music = 23, Ground = 181, LineHeight = 16;

    readonly List<BigRemovalMember> members_ = [];

    /// <summary>The same people, those behind first.</summary>
    readonly List<BigRemovalMember> drawn_ = [];

    readonly List<(int X, int Y, int Frame, int Damage)> damages_ = [];
    readonly List<string> log_ = [];
    int endurance_, border_, step_, frame_, collapse_, scroll_;

    public override void Init()
    {
        Begin(Form.entity_!);
        endurance_ = border_ = Math.Max(1, Chip.getBuildingData()!.GetDestructClearBorder(Cell.X, Cell.Y));
        long total = 0;
        var people = GameForm.IsNetMode() ? NetTownSystem.GetHumanList() : Lib.Shuffle(HumanSystem.GetHumanList());
        foreach (var person in people)
        {
            int power = HumanSystem.GetTotalStatus(person, true);
            members_.Add(new(person.human.dataId, person.human.GetName(), power, members_.Count));
            total += power;
        }
        drawn_.AddRange(members_);
        WriteTexts();
        Form.InitConfetti();
        // Everybody strikes until nothing is left, so the fight ends as it is decided here.
        if (total >= border_)
            Remove(true);
        Game.AsyncSaveGame();
        Game.PlayBgm(Music);
    }

    public override void Update()
    {
        for (int steps = Keys.CheckKeyState(Canvas.KEY_USER1) ? 5 : 1; steps > 0; steps--)
            Step();
        if (step_ is not (Failure or Success) || frame_ <= 10 || !Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            return;
        if (step_ == Success)
            PayNetBonus(200, 400, 5);
        Form.Pop();
    }

    void Step()
    {
        frame_++;
        if (step_ == Success)
            Form.UpdateConfetti();
        else if (step_ == Collapse)
            collapse_++;
        bool active = false;
        foreach (var member in members_)
            if (member.State != BigRemovalMember.IsGone)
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
        if (step_ == Battle && endurance_ <= 0)
            step_ = Collapse;
        else if (step_ == Battle && !active)
        {
            (step_, frame_) = (Failure, 0);
            Game.PlaySe(33);
        }
        else if (step_ == Collapse && collapse_ >= 101)
        {
            (step_, frame_) = (Success, 0);
            Game.PlaySe(37);
        }
    }

    void Move(BigRemovalMember member)
    {
        switch (member.State)
        {
            case BigRemovalMember.WalksIn:
                member.X = Math.Min(member.X + 6, member.Place);
                if (member.X < member.Place)
                    break;
                member.State = member.Slot >= 3 ? BigRemovalMember.Waits : BigRemovalMember.IsReady;
                member.Frame = 0;
                member.Style = AppData.Random(3);
                break;
            case BigRemovalMember.IsReady when member.Frame >= 16:
                member.State = BigRemovalMember.Fights;
                member.Frame = -AppData.Random(10);
                break;
            case BigRemovalMember.Fights when member.Frame >= 0 && endurance_ > 0:
                int frames = Math.Max(BigRemovalMember.HitFrame + 1, SpritePart.FindSeb(Game.resChara_, member.Swing)?.GetMaxFrame() ?? 0), frame = member.Frame % frames;
                if (frame == 0)
                    member.Style = AppData.Random(4);
                else if (frame == BigRemovalMember.HitFrame)
                    Strike(member);
                break;
            case BigRemovalMember.Falls:
                member.X += member.SpeedX;
                member.Y += member.SpeedY++;
                member.Rotation += 5 * member.SpeedX;
                if (member.Y >= Ground)
                    member.State = BigRemovalMember.IsGone;
                break;
        }
    }

    void Strike(BigRemovalMember member)
    {
        int damage = member.Style == 2 ? (int)(member.FullPower / 1.5) : Lib.Random(member.FullPower / 4, member.FullPower / 2);
        damage = Math.Min(Math.Max(damage, 1), member.Power);
        endurance_ = Math.Max(0, endurance_ - damage);
        member.Power -= damage;
        if (endurance_ == 0)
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
            if (member.Slot == column && member.State < BigRemovalMember.Falls)
                return;
        foreach (var member in members_)
            if (member.Slot >= 3 && member.Slot % 3 == column && member.State < BigRemovalMember.Falls)
                (member.Slot, member.State) = (member.Slot - 3, BigRemovalMember.WalksIn);
    }
}
