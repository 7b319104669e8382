/*
 * Gathers what several texts about one resident need, once, in the constructor, so that drawing
 * only reads finished strings. It is a snapshot: after the resident or the home changes, the owner
 * has to create a new one. The texts about the home go through ValueOfHome and fall back to "--"
 * when there is no finished home.
 */
namespace Town;

/// <summary>What the windows tell about a resident, as the texts that they draw in every frame.</summary>
sealed class ResidentFacts
{
    public readonly Entity Person;
    public readonly CharaData Chara;
    public readonly JobData Job;

    /// <summary>What stands where the resident lives, once it is finished.</summary>
    public readonly Entity? Home;

    public readonly int Wage;
    public readonly string Name, Rank, JobLevel, Salary, Savings, Reach;
    public readonly string HomeName, LandPrice, Comfort;
    public readonly string Pet;

    public ResidentFacts(Entity person)
    {
        Person = person;
        var human = person.human;
        Chara = human.GetChara();
        Job = Data.jobData[person.parameter[Param.Job].value];
        Wage = JobData.GetSalary(person);
        Name = human.GetName();
        Rank = NumberTexts.Of(Chara.charaRank_);
        JobLevel = $"Lv.{Job.level_}";
        Salary = AppData.YEN(Wage);
        Savings = AppData.YEN(person.parameter[Param.PocketMoney].value);
        Reach = NumberTexts.Of(HumanSystem.GetTotalMoveArea(person));
        // Has to be set before the texts below, which read it. It stays null without a house cell
        // or while the building there has no parameters.
        Home = human.myHouse is { } cell && MapSystem.GetMapChipBuild(cell) is { hasParameter: true } home ? home : null;
        // A home of another type than TYPE_HOUSE also counts as "なし", though its land price and
        // comfort are still shown.
        HomeName = Home is { hasMapChip: true } house && house.mapChip.GetData() is { type: MapChipData.TYPE_HOUSE } data ? data.name : "なし";
        LandPrice = ValueOfHome(Param.LandPrices) is { } price ? AppData.YEN(price) : "--";
        Comfort = ValueOfHome(Param.GoodLive) is { } comfort ? NumberTexts.Of(comfort) : "--";
        Pet = PetOf(human)?.name ?? "なし";
    }

    /// <summary>Null while the home is being built.</summary>
    public int? ValueOfHome(int parameter) => Home?.parameter.paramSet.Get(parameter)?.value;

    /// <summary>
    /// Null unless the pet is alive and has a data id; -1 means that it has none.
    /// </summary>
    public static AnimalData? PetOf(HumanComponent human) =>
        human.animalPet.IsAlive() && human.animalPet.monster.dataId is var id and not -1 ? Data.animalData[id] : null;
}
