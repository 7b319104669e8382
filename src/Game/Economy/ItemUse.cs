namespace Town;

/// <summary>Uses items: how much they do, how many of them it takes, and what the player is told.</summary>
static class ItemUse
{
    const int TownEvent = 37, ResidentEvent = 38, Sound = 39;
    const string NoEffect = "効果がなさそうです。<br>使用しませんでした。", TooMuch = "上限を超えてしまうため<br>使用しませんでした。";

    static AppData Game => AppData.GetInstance();

    /// <summary>On the town, or to raise the level of a building.</summary>
    /// <param name="spent">No more than has room.</param>
    /// <param name="refusal">Why nothing was used.</param>
    public static bool InTown(ItemData item, int count, Entity? building, out int spent, out string refusal)
    {
        refusal = "";
        int kind = item.effectType - ItemData.EFFECT_TYPE_LOT_FOOD, amount;
        string what = item.name;
        switch (item.effectType)
        {
            case >= ItemData.EFFECT_TYPE_LOT_FOOD and <= ItemData.EFFECT_TYPE_LOT_CULTURE:
                (spent, amount) = Roll(item, count, Game.GetStudyPointMax(kind) - Game.GetStudyPoint(kind));
                what = Language.LT("「<0>」ﾎﾟｲﾝﾄ<1>", $"{AppData.LT(AppData.STUDY_POINT_NAME[kind])}\t{amount}")!;
                break;
            case ItemData.EFFECT_TYPE_LOT_MONEY:
                (spent, amount) = Roll(item, count, Game.GetMoneyMax() - Game.GetMoney());
                what = AppData.YEN(amount);
                break;
            case ItemData.EFFECT_TYPE_LOT_DAIA:
                (spent, amount) = Roll(item, count, long.MaxValue);
                what = Language.LT("<0><1>個", $"{item.name}\t{amount}")!;
                break;
            default:
                (spent, amount) = (count, Roll(item));
                break;
        }
        string text = StringUtil.Replace(AppData.LT(item.exeText), what) ?? "";
        if (!Game.UseItem(item.id, spent, building, amount))
        {
            refusal = AppData.LT(ExplainRefusal(item, building));
            return false;
        }
        int chip = -1;
        if (item.effectType == ItemData.EFFECT_TYPE_BUILDING_LVUP)
        {
            chip = building is { hasMapChip: true } ? building.mapChip.dataId : -1;
            Game.PopAllSubForms();
        }
        Game.PlaySe(Sound);
        Game.ExecEvent(TownEvent, [SubForm.EVENT_USE_ITEM, item.id, -1, 0, amount, chip], text, null);
        return true;
    }

    static string ExplainRefusal(ItemData item, Entity? building)
    {
        switch (item.effectType)
        {
            case >= ItemData.EFFECT_TYPE_LOT_FOOD and <= ItemData.EFFECT_TYPE_LOT_CULTURE: return "ポイントが上限に達しています";
            case ItemData.EFFECT_TYPE_HI_SPEED: return "既に使用中です";
            case ItemData.EFFECT_TYPE_CHARA_RANK_UP: return TooMuch;
            case ItemData.EFFECT_TYPE_BUILDING_LVUP when building is { hasMapChip: true }:
                var chip = building.mapChip.data;
                if (chip.level_ >= MapChipData.GetMaxChipLevel())
                    return "レベルが上限に達しています。";
                return chip.getBuildingData() is { } record && chip.exp_ >= record.GetNextExp(chip.level_) ? "アイテムを利用せずに<br>レベルアップが可能です。" : NoEffect;
            default: return NoEffect;
        }
    }

    /// <inheritdoc cref="InTown"/>
    public static bool OnResident(ItemData item, int count, Entity person, out int spent, out string refusal)
    {
        refusal = "";
        var chara = person.human.GetChara();
        int status = item.GetParamUpCharaStatusKey(), amount;
        int before = status < 0 ? 0 : HumanSystem.GetJobStatus(person, status, 0);
        (spent, amount) = status < 0 ? (count, Roll(item)) : Roll(item, count, LimitOf(chara, status) - chara.GetCharaParameter(status));
        if (!Game.UseItem(item.id, spent, person, amount))
        {
            refusal = IsFull(person, status) ? Language.LT("住民ランク<0><br><1>はすでに最大です", $"{chara.charaRank_}\t{CharaData.GetStatusName(status)}")!
                : AppData.LT(item.effectType == ItemData.EFFECT_TYPE_CHARA_RANK_UP ? TooMuch : NoEffect);
            return false;
        }
        int after = status < 0 ? 0 : HumanSystem.GetJobStatus(person, status, 0);
        Game.PlaySe(Sound);
        string text = StringUtil.Replace(AppData.LT(item.exeText), NumberTexts.Of(amount)) ?? "";
        Game.ExecEvent(ResidentEvent, [SubForm.EVENT_USE_ITEM, item.id, chara.id, before, after, status], text, null);
        return true;
    }

    /// <summary>Whether a status can't grow any more at the resident's rank.</summary>
    public static bool IsFull(Entity person, int status) =>
        status >= 0 && person.human.GetChara() is var chara && chara.GetCharaParameter(status) >= LimitOf(chara, status);

    static int LimitOf(CharaData chara, int status) => CharaRankData.GetRankLimitData(chara.charaRank_)[status];

    static int Roll(ItemData item) => item.effectValueMax <= 0 ? item.effectValue : Lib.Random(item.effectValue, item.effectValueMax);

    /// <summary>Item by item, until there is no room for more.</summary>
    static (int Spent, int Amount) Roll(ItemData item, int count, long room)
    {
        int spent = 0;
        long amount = 0;
        for (; spent < count && amount < room; spent++)
            amount += Roll(item);
        return (spent, (int)Math.Min(amount, int.MaxValue));
    }
}
