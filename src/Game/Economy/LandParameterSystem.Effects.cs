/*
 * Turns changes in land price, living value, districts and primes into outlines and labels over
 * the buildings concerned. AddEffectList puts entries with a waiting time into effectList_; each
 * call of AdvanceEffects counts them down and hands those that are due to CreateEffect, which
 * draws through Outline and Label. effectListCnt_ holds back repeats between two calls of
 * AdvanceEffects, so requests are merged per step. Outside net mode, a district kind still flagged
 * as a first occurrence also goes to Announce, which may open a dialog.
 */
namespace Town;

/// <summary>Shows on the map what has changed.</summary>
public partial class LandParameterSystem
{
    public const int EFFECT_TYPE_OMEN = 0;
    public const int EFFECT_TYPE_COMBI = 1;
    public const int EFFECT_TYPE_LAND_PRICE_CHNGE = 2;
    public const int EFFECT_TYPE_GOOD_LIVE_CHNGE = 3;
    public const int EFFECT_TYPE_STATUS_UP = 4;
    public const int EFFECT_TYPE_PRIME = 5;

    /// <summary>
    /// These keys are positions within an entry of effectList_. The local function Add builds its
    /// array in just this order, so the keys and that array have to change together.
    /// </summary>
    public const int EFFECT_DATA_KEY_WAIT = 0;
    public const int EFFECT_DATA_KEY_BUILD_ID = 1;
    public const int EFFECT_DATA_KEY_X = 2;
    public const int EFFECT_DATA_KEY_Y = 3;
    public const int EFFECT_DATA_KEY_VALUE = 4;
    public const int EFFECT_DATA_KEY_TYPE = 5;

    const int PRODUCTION_DELAY_TIME = 1;
    const int COMBI_PRO_DELAY_TIME = 40;
    const int StepsBetweenDistricts = 55;

    const int RESGAME_SEB_CONBI_FUKI = 95;
    const int RESGAME_SEB_EFFECT_01 = 96;
    const int RESGAME_SEB_EFFECT_02 = 97;
    const int RESGAME_SEB_EFFECT_03 = 98;
    const int RESGAME_SEB_LAND_LIVE_POINT = 100;
    const int RESGAME_SEB_PRIME_FRAME = 149;

    /// <summary>
    /// One switch for all instances, and not a counter: a single EnableEffect undoes any number of
    /// DisableEffect calls. It only stops new entries; those already waiting are still shown.
    /// </summary>
    static bool enableEffect_ = true;

    readonly List<int[]> effectList_ = [];

    /// <summary>How many effects each spot shows in this step. Districts are counted by their kind, too.</summary>
    readonly Dictionary<(int Type, int Id, int X, int Y), int> effectListCnt_ = [];

    public IReadOnlyList<int[]> effectList => effectList_;

    /// <summary>Big changes of the map go unshown until <see cref="EnableEffect"/>.</summary>
    public static void DisableEffect() => enableEffect_ = false;

    public static void EnableEffect() => enableEffect_ = true;

    public void AddEffectList(int type, int id, int xi, int yi, int value)
    {
        if (!enableEffect_)
            return;
        var spot = (type, -1, xi, yi);
        if (type == EFFECT_TYPE_COMBI)
        {
            // The key with the id stops one district from being queued twice at a spot, while the
            // key with -1 counts the different districts there.
            if (!effectListCnt_.TryAdd((type, id, xi, yi), 1))
                return;
            int before = effectListCnt_.GetValueOrDefault(spot);
            if (before == 0)
                Add(0, 0, EFFECT_TYPE_OMEN);
            // Labels of several districts at one spot follow each other: the first waits 0 * 55 +
            // 40 = 40 steps, the second 55 + 40 = 95, the third 150.
            Add(before * StepsBetweenDistricts + COMBI_PRO_DELAY_TIME, id, EFFECT_TYPE_COMBI);
            effectListCnt_[spot] = before + 1;
            return;
        }
        // Only the first change of a type at a spot is taken in a step; a later one is dropped
        // even if its value differs.
        if (!effectListCnt_.TryAdd(spot, 1))
            return;
        switch (type)
        {
            case EFFECT_TYPE_PRIME:
                Add(66, value, type);
                break;
            case EFFECT_TYPE_GOOD_LIVE_CHNGE:
                // The outline is queued whatever the value is, so it appears even when
                // CreateEffect leaves out the label for a value of 0.
                Add(0, 0, EFFECT_TYPE_STATUS_UP);
                Add(6, value, type);
                break;
            case EFFECT_TYPE_LAND_PRICE_CHNGE:
                Add(0, 0, EFFECT_TYPE_STATUS_UP);
                Add(PRODUCTION_DELAY_TIME, value, type);
                break;
        }

        void Add(int wait, int shown, int kind) => effectList_.Add([wait, id, xi, yi, shown, kind]);
    }

    void AdvanceEffects()
    {
        int left = 0;
        for (int i = 0; i < effectList_.Count; i++)
        {
            int[] effect = effectList_[i];
            // The old value is compared before it is lowered: an entry with wait 0 is shown by the
            // next call, one with wait 6 by the seventh.
            if (effect[EFFECT_DATA_KEY_WAIT]-- >= 1)
            {
                // Waiting entries close up towards the front in their old order. As left never
                // passes i, no unread entry is overwritten, and RemoveRange can cut off the tail.
                effectList_[left++] = effect;
                continue;
            }
            int id = effect[EFFECT_DATA_KEY_BUILD_ID];
            CreateEffect(id, effect[EFFECT_DATA_KEY_X], effect[EFFECT_DATA_KEY_Y], effect[EFFECT_DATA_KEY_TYPE], effect[EFFECT_DATA_KEY_VALUE]);
            if (effect[EFFECT_DATA_KEY_TYPE] == EFFECT_TYPE_COMBI && !TownView.IsNetMode() && RecordOf(id) is { firstOccur_: true } record)
                Announce(record);
        }
        effectList_.RemoveRange(left, effectList_.Count - left);
        effectListCnt_.Clear();
    }

    /// <summary>Somebody of the town tells the news of a district of a new kind.</summary>
    static void Announce(CombinationData record)
    {
        // Done before either branch, so also when the list of people is empty and no dialog is
        // pushed.
        record.DoneFirstOccur();
        var people = HumanSystem.GetHumanList();
        if (!WindowKinds.Exists(SubForm.TYPE_NEWS_EVENT))
            apdat_.Push(SubForm.MakeMessageDialog(Language.LT("専門街「<0>」を発見しました!", record.name)!, AppData.RESSOUND_SND_SE_KIRAN2));
        else if (people.Count > 0)
            apdat_.Push(SubForm.MakeNewsEvent(people[AppData.Random(people.Count)].human.GetChara(), null, SubForm.NEWS_EVENT_TYPE_EXPERT, record.id, 0, null, null));
    }

    public void CreateEffect(int combiId, int xi, int yi, int type, int value)
    {
        // The building is looked up only when the entry is due; if none stands there by then, the
        // entry is spent without showing anything.
        if (MapSystem.GetMapChipBuild(xi, yi) is not { } building)
            return;
        switch (type)
        {
            case EFFECT_TYPE_OMEN:
                Outline(building, RESGAME_SEB_EFFECT_03, 40);
                break;
            case EFFECT_TYPE_COMBI:
                Outline(building, RESGAME_SEB_EFFECT_01, 14);
                if (RecordOf(combiId) is { } record)
                    Label(building, record.name, RESGAME_SEB_CONBI_FUKI, 0, AppData.DEF_COLOR_BLUE, -20, 60, 0, 12);
                break;
            case EFFECT_TYPE_LAND_PRICE_CHNGE when value != 0:
                ChangeLabel(building, "地価 ", value, 2, -38, 55);
                break;
            case EFFECT_TYPE_GOOD_LIVE_CHNGE when value != 0:
                ChangeLabel(building, "心地 ", value, 0, -24, 70);
                break;
            case EFFECT_TYPE_STATUS_UP:
                Outline(building, RESGAME_SEB_EFFECT_02, 14);
                break;
            case EFFECT_TYPE_PRIME when value != 0:
                Label(building, SubForm.GetPrimeName(value), RESGAME_SEB_PRIME_FRAME, 0, AppData.DEF_COLOR_BLUE, -60, 50, 0, 12);
                break;
        }
    }

    /// <summary>Lets the two front edges of a building shine.</summary>
    static void Outline(Entity building, int sebId, int frames)
    {
        if (!building.hasMapChipRect)
            return;
        var rect = building.mapChipRect;
        // Last column and last row of the footprint. For a 2x2 building at (3, 4) they are 4 and
        // 5: layer 1 gets (4, 4) and (4, 5), layer 0 gets (3, 5) and (4, 5), so the corner cell
        // shines on both.
        int right = rect.xi + rect.width - 1, bottom = rect.yi + rect.height - 1;
        for (int y = rect.yi; y <= bottom; y++)
            Shine(right, y, 1);
        for (int x = rect.xi; x <= right; x++)
            Shine(x, bottom, 0);

        void Shine(int x, int y, int layer) =>
            World.world.CreateSebImage(x, y, AppData.RSRES_GAME, sebId, 0, layer, -1, 0, frames, true, false).AddAnimation(3, 0, -1, false, false);
    }

    static void ChangeLabel(Entity building, string name, int value, int frame, int offsetY, int frames)
    {
        bool less = value < 0;
        // The sign is written by hand, hence the absolute value. The cast to long matters for
        // int.MinValue, for which Math.Abs on an int would throw.
        string text = EventMapData.ConvEvantMapWord(AppData.LT(name)) + (less ? "-" : "+") + Math.Abs((long)value);
        var label = Label(building, text, RESGAME_SEB_LAND_LIVE_POINT, less ? frame + 1 : frame, less ? AppData.DEF_COLOR_WHITE : AppData.DEF_COLOR_BLACK,
            offsetY, frames, 10, 2);
        // Label returns null for a building without position or cell, so there may be nothing to
        // hand to the owner of the house.
        if (label != null && building.hasMapChip && building.mapChip.data.type == MapChipData.TYPE_HOUSE && HouseOwner(building) is { } owner)
            owner.human.AddHouseEffect(label);
    }

    static Entity? Label(Entity building, string text, int sebId, int frame, int color, int offsetY, int frames, int fontX, int fontY)
    {
        if (!building.hasPosition || !building.hasCell)
            return null;
        return World.world.CreateTextImage(building, Numeric.ToInt(building.position.x), Numeric.ToInt(building.position.z), building.cell.xi, building.cell.yi,
                0, offsetY, frames, AppData.RSRES_GAME, sebId, frame, text, color, fontX, fontY)
            .AddModifyAnimation(ModifyAnimationComponent.Type.FadeOut, 0, 0, 0, 1, 1, 0, 0, frames + 1, 0, true);
    }
}
