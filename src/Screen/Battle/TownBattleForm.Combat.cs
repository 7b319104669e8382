namespace Town;

// Charging, shots, hits, and what a hit may shake loose.
public sealed partial class TownBattleForm
{
    public const int SUPPORT_ACTIVE_FRAME_LENGTH = 20;

    const int BoxWidth = 48, BoxClipWidth = 46, BoxClipHeight = 82, TargetY = 57;
    const int ShotFrames = 20, ShotImage = 20;
    const int AttackFrames = 19, DefeatFrames = 20, SinkFrames = 30, DamageFrames = 9, EvadeFrames = 5;
    const int GlancingHitRate = 75;
    const int ItemSpace = 26;

    static readonly int rivalShot_ = Graphics.GetColorOfRGB(255, 128, 0, 128);

    static readonly (int Image, int RenderMode, int Alpha)[] DAMAGE_EFFECT_PARAMS = [(0, 0, 255), (1, 0, 255), (3, 0, 255)];

    static int ListY(int townType) => LIST_LAYOUTS[townType].Y;

    void UpdateBuilding(Building building, int townType)
    {
        switch (building.State)
        {
            case Building.STATE_CHARGING:
                Charge(building);
                UseRivalSkill(building);
                break;
            case Building.STATE_ATTACKING:
                if (building.Frame == 0)
                    Shoot(building, townType);
                if (building.Frame++ > AttackFrames)
                    building.ChangeState(Building.STATE_CHARGING);
                break;
            case Building.STATE_DEFEATING:
                if (building.Frame++ < DefeatFrames)
                    break;
                building.ChangeState(Building.STATE_DEAD);
                if (townType == BattleTown.TYPE_PLAYER)
                    apdat_.ExecEvent(AppData.EVENT_FIRST_TOWN_BATTLE_BUILDING_SHUTDOWN);
                break;
            case Building.STATE_DEAD:
                building.Frame = Math.Min(building.Frame + 1, SinkFrames);
                break;
            case Building.STATE_STOPPING:
                if (--building.RemainingStopFrames <= 0)
                    building.ChangeState(Building.STATE_CHARGING);
                break;
        }
        if (building.SubState == Building.SUB_STATE_DAMAGING && building.SubFrame++ > DamageFrames
            || building.SubState == Building.SUB_STATE_EVADING && building.SubFrame++ > EvadeFrames)
            building.ChangeSubState(Building.SUB_STATE_NONE);
    }

    static void Charge(Building building)
    {
        if (building.AttackChargeRate == 100)
        {
            building.ResetAttackCharge();
            return;
        }
        building.AddAttackCharge();
        if (building.AttackChargeRate != 100)
            return;
        building.FullAttackCharge();
        building.ChangeState(Building.STATE_ATTACKING);
    }

    BattleTown OtherTown(int townType) => towns_[1 - townType];

    int SlotOf(Building building) => Array.IndexOf(towns_[building.TownType].Buildings, building);

    void Shoot(Building attacker, int townType)
    {
        var targets = Array.FindAll(OtherTown(townType).Buildings, static building => building.Hp > 0);
        if (targets.Length == 0)
            return;
        var target = targets[Random.Rand(targets.Length)];
        int damage = CalcDamage(attacker.Attack, target.Defense) * GetRestTimeBoost();
        bool hit = target.IsStopping || IsHit(damage);
        apdat_.PlaySe(AppData.RESSOUND_SND_SE_FALL);
        var shot = AddEffect(EFFECT_TYPE_BULLET, SlotOf(attacker) * BoxWidth + BoxWidth / 2, ListY(townType) + TargetY, hit ? damage : 0, ShotFrames, ShotImage);
        (shot.X1, shot.Y1) = (SlotOf(target) * BoxWidth + BoxWidth / 2, ListY(1 - townType) + TargetY);
        shot.ActionFrame = ShotFrames;
        shot.Action = () => OnTakeDamage(target, hit ? damage : 0, hit);
        shot.Color = townType == BattleTown.TYPE_PLAYER ? AppData.ColorWhite : rivalShot_;
        shot.Scale = Math.Clamp(attacker.Attack + 50, 10, 350);
    }

    public static int CalcDamage(int attack, int defense) => 5 + Random.Rand(6) + (int)((100L - defense) * attack / 100);

    public static bool IsHit(int damage) => damage > 0 || Random.Hits(GlancingHitRate);

    void OnTakeDamage(Building target, int damage, bool isHit)
    {
        int left = SlotOf(target) * BoxWidth, x = left + BoxWidth / 2, y = ListY(target.TownType), middle = y + TargetY;
        target.Hp -= damage;
        if (isHit)
        {
            var (image, renderMode, alpha) = DAMAGE_EFFECT_PARAMS[Random.Rand(DAMAGE_EFFECT_PARAMS.Length)];
            var burst = AddComEffect(x, middle, image);
            (burst.RenderMode, burst.Alpha) = (renderMode, alpha);
            AddEffect(EFFECT_TYPE_DAMAGE, x, middle, damage, 20, -1);
            if (target.Hp > 0)
                target.ChangeSubState(Building.SUB_STATE_DAMAGING);
            apdat_.PlaySe(target.Hp < 1 ? AppData.RESSOUND_SND_SE_ATTACK03
                : target.TownType == BattleTown.TYPE_RIVAL ? AppData.RESSOUND_SND_SE_ATTACK02 : AppData.RESSOUND_SND_SE_ATTACK01);
            DrawForItems(target, x, middle);
        }
        else
        {
            apdat_.PlaySe(AppData.RESSOUND_SND_SE_MISS);
            AddEffect(EFFECT_TYPE_DAMAGE, x, middle, 0, 10, -1);
            target.ChangeSubState(Building.SUB_STATE_EVADING);
        }
        if (target.Hp > 0)
            return;
        target.Hp = 0;
        if (target.State is Building.STATE_DEFEATING or Building.STATE_DEAD)
            return;
        Burst(2, 1, (x, y + 47, 0), (left + 34, middle, 5), (left + 14, y + 67, 10));
        Burst(5, 0, (x, y + 47, 20), (left + 34, middle, 23), (left + 14, y + 67, 26));
        Burst(4, 0, (x, y + 7, 25), (left + 34, y + 17, 28), (left + 14, y + 27, 31));
        target.ChangeState(Building.STATE_DEFEATING);

        void Burst(int image, int renderMode, params ReadOnlySpan<(int X, int Y, int Delay)> places)
        {
            foreach (var place in places)
            {
                var effect = AddComEffect(place.X, place.Y, image);
                effect.RenderMode = renderMode;
                effect.Frame = -(place.Delay + 1);
                effect.ClipRect = new(left + 1, y + 1, BoxClipWidth, BoxClipHeight);
            }
        }
    }

    /// <summary>A rival's building may drop an item each time it has lost another fifth, from the lowest mark up.</summary>
    void DrawForItems(Building target, int x, int y)
    {
        if (isPvP || target.TownType != BattleTown.TYPE_RIVAL || gettableItems_.Count >= Define.TOWN_BATTLE_MAX_ITEMS_NUM)
            return;
        for (int k = 1; k < target.lottedArray.Length; k++)
        {
            if (target.lottedArray[k] || target.HpRate >= Define.TOWN_BATTLE_LOT_INTERVAL_HP_RATE * k)
                continue;
            target.lottedArray[k] = true;
            if (!Random.Hits(Define.TOWN_BATTLE_LOT_RATE) && !(target.Hp < 1 && gettableItems_.Count == 0))
                continue;
            if (LotItem(1, Math.Min((int)(rank_ / 7.5) + 1, 5)) is not { } data)
                continue;
            var item = new Item(data.id);
            var (goalX, goalY) = ItemPlace(gettableItems_.Count);
            var flight = AddEffect(EFFECT_TYPE_ITEM, x, y, gettableItems_.Count, 20, -1);
            (flight.X1, flight.Y1, flight.ActionFrame, flight.Action) = (goalX, goalY, 20, () => item.Visible = true);
            gettableItems_.Add(item);
            AddComEffect(x, y, 7);
            apdat_.PlaySe(AppData.RESSOUND_SND_SE_KIRAN1);
        }
    }

    /// <summary>Beside the towns or above them, where the screen has room.</summary>
    (int X, int Y) ItemPlace(int slot) => apdat_.IsPortrait() ? (ItemSpace * slot + 14, -16) : (-14, ItemSpace * slot + 14);

    public ItemData? LotItem(int minRank, int maxRank)
    {
        var items = Array.FindAll(lotterishItems_, item => item.itemRank >= minRank && item.itemRank <= maxRank);
        return items.Length == 0 ? null : items[Random.Rand(items.Length)];
    }

    /// <param name="side">Only the player pays.</param>
    internal void UseSkill(Building building, int side)
    {
        var data = building.BuildingData;
        if (data.skillType == BuildingData.SKILL_TYPE_NONE || building.IsSkillUsed)
            return;
        if (side == BattleTown.TYPE_PLAYER && !RankBattle.TryPaySkill(data))
            return;
        building.IsSkillUsed = true;
        int value = Define.SKILL_EFFECT_VALUES[data.skillType];
        switch (data.skillType)
        {
            case BuildingData.SKILL_TYPE_RECOVERY:
                Recover(building, value);
                apdat_.PlaySe(AppData.RESSOUND_SND_SE_KIRAN1);
                break;
            case BuildingData.SKILL_TYPE_RECOVERY_ALL:
                foreach (var friend in towns_[side].Buildings)
                    if (friend.Hp > 0)
                        Recover(friend, value);
                apdat_.PlaySe(AppData.RESSOUND_SND_SE_KIRAN2);
                break;
            case BuildingData.SKILL_TYPE_ATTACK_UP:
                building.AttackUpRate += value;
                apdat_.PlaySe(AppData.RESSOUND_SND_SE_LVUP);
                break;
            case BuildingData.SKILL_TYPE_SPEED_UP:
                building.AttackSpeedUpRate += value;
                apdat_.PlaySe(AppData.RESSOUND_SND_SE_LVUP);
                break;
            case BuildingData.SKILL_TYPE_ATTACK_ALL:
                AttackAll((int)((long)value * building.Attack / 100), side);
                break;
            case BuildingData.SKILL_TYPE_STOP:
                Stop(OtherTown(side), value);
                apdat_.PlaySe(AppData.RESSOUND_SND_SE_WAVE);
                break;
        }
        AddEffect(EFFECT_TYPE_SKILL_USE, SlotOf(building) * BoxWidth, ListY(side) + 21, data.skillType, 25, -1);
    }

    static void Recover(Building building, int percent) => building.Hp = (int)Math.Min(building.Hp + (long)percent * building.MaxHp / 100, building.MaxHp);

    static void Stop(BattleTown town, int frames)
    {
        var targets = Array.FindAll(town.Buildings, static building => building.Hp >= 1 && !building.IsStopping);
        if (targets.Length == 0)
            return;
        var target = targets[Random.Rand(targets.Length)];
        target.RemainingStopFrames = frames;
        target.ChangeState(Building.STATE_STOPPING);
    }

    public static int GetSupportCost() => RankBattle.SupportCost;
    public static int GetSupportCostType() => RankBattle.SupportCostKind;

    public bool CanSupport() => !isPvP && state_ == STATE_BATTLE && supportingFrame_ == 0 && RankBattle.CanPaySupport;

    /// <summary>The people of the town cheer: every building of the rival is hit.</summary>
    public void Support()
    {
        if (!CanSupport() || !RankBattle.TryPaySupport())
            return;
        var buildings = towns_[BattleTown.TYPE_PLAYER].Buildings;
        double mean = buildings.Length == 0 ? 1 : Math.Max(buildings.Average(static building => building.Attack), 1);
        AttackAll((int)((int)mean * 1.5f), BattleTown.TYPE_PLAYER);
        supportingFrame_ = SUPPORT_ACTIVE_FRAME_LENGTH;
    }

    void AttackAll(int attack, int side)
    {
        var targets = OtherTown(side).Buildings;
        int y = ListY(1 - side);
        for (int i = 0; i < targets.Length; i++)
        {
            var target = targets[i];
            if (target.State is Building.STATE_DEFEATING or Building.STATE_DEAD)
                continue;
            var rings = AddEffect(EFFECT_TYPE_SUPPORT_ATTACK, i * BoxWidth + BoxWidth / 2, y + 42, 0, 20, -1);
            rings.ClipRect = new(i * BoxWidth + 1, y + 1, BoxClipWidth, BoxClipHeight);
            rings.ActionFrame = 8;
            rings.Action = () =>
            {
                int damage = CalcDamage(attack, target.Defense);
                OnTakeDamage(target, damage, IsHit(damage));
            };
        }
    }
}
