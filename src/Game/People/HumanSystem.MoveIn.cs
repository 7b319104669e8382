using System.Globalization;

namespace Town;

/// <summary>Who would move into a house, and the arrival of a newcomer.</summary>
public partial class HumanSystem
{
    const int HeroStatusEvent = 4;
    const int PopFrames = 50;

    static bool insufficiency_;

    /// <summary>Whether people stayed away at the last draw only because the house was too poor for all of them.</summary>
    public static bool IsLotteryInsufficiency() => insufficiency_;

    /// <summary>Those who would move into a house of that comfort and land price, and the favoured ones, without those on the map.</summary>
    public static HashSet<int> LotteryHumanList(int goodLive, int LandPrice, IReadOnlyCollection<int>? attendHuman)
    {
        int townRank = apdat_.GetSaveI(AppData.SAVEI_TOWN_RANK);
        var held = new HashSet<int>();
        var candidates = new HashSet<int>();
        foreach (var chara in Data.charaData)
        {
            if (chara is not { isFound: true, moveInCond: { Length: > CharaData.MOVIN_COND_KEY_LAND_PRICE } least } || least[CharaData.MOVIN_COND_KEY_RANK] > townRank)
                continue;
            bool poor = goodLive < least[CharaData.MOVIN_COND_KEY_GOOD_LIVE] || LandPrice < least[CharaData.MOVIN_COND_KEY_LAND_PRICE];
            (poor ? held : candidates).Add(chara.id);
        }
        candidates.UnionWith(attendHuman ?? []);
        foreach (var person in subset_.Entities)
        {
            held.Remove(person.human.dataId);
            candidates.Remove(person.human.dataId);
        }
        insufficiency_ = held.Count > 0 && candidates.Count == 0;
        return candidates;
    }

    /// <summary>Draws a newcomer for a plot, or −1.</summary>
    public static int LotteryHuman(Entity eInviteChip)
    {
        var candidates = LotteryHumanList(eInviteChip.parameter[Param.GoodLive].value, eInviteChip.parameter[Param.LandPrices].value, null);
        return candidates.Count == 0 ? -1 : candidates.ElementAt(AppData.Random(candidates.Count));
    }

    /// <summary>The character that the player has chosen as the hero.</summary>
    internal static int? HeroId() => apdat_.GetHeroChara(true) is [{ } id, ..] ? Number(id) : null;

    static int Number(string? text) => text == null ? 0 : int.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>Lets a character move into the house at a cell. None when another hero already plays the part.</summary>
    public static Entity? CreateHuman(int charaId, int xi, int yi, bool init)
    {
        var chara = Data.charaData[charaId];
        if (!init && chara.IsHero && (HeroId() is not { } heroId || Data.charaData[heroId].gender != chara.gender))
            return null;

        var world = World.world;
        var map = world.map!;
        int dir = MapSystem.GetMapChipBuild(xi, yi) is { } house ? Math.Max(0, MapSystem.GetEntranceDir(house)) : 0;
        var step = Direction.OFFSETS[dir];
        var person = world.CreateHuman(charaId, map.stepX * (xi + step.x), 0, map.stepZ * (yi + step.y), Direction.RIGHT, true, false, -1)
            .AddModifyAnimation(ModifyAnimationComponent.Type.Pop, 0, 0, 0, 1, 0, 0, 0, PopFrames, 0, false);
        person.human.myHouse = new(xi, yi);
        if (chara.IsHero && apdat_.GetHeroChara(true) is { } hero)
        {
            chara.familyName_ = hero[AppData.HERO_CHARA_KEY_FAMILY_NAME];
            chara.firstName_ = hero[AppData.HERO_CHARA_KEY_FIRST_NAME];
            if (apdat_.IsFirstExecEvent(HeroStatusEvent))
                for (int key = 0; key < PrimaryStatuses; key++)
                    UpdateStatus(person, key, Number(hero[AppData.HERO_CHARA_KEY_STAMINA + key]));
        }
        Data.jobData[chara.firstJob].Find(false);
        person.human.state = STATE_SLLEP;
        Hide(person);
        world.Send(EventType.AddHuman, person);
        return person;
    }
}
