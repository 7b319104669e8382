namespace Town;

public partial class DestructSystem
{
    const int HouseLostEvent = 121;
    const int SmokeSprite = 127;
    const int DestructSound = 21;

    /// <summary>Those who lose their home when the next house goes.</summary>
    static List<Entity> tmpRemoveResident_ = [];

    /// <summary>Lets the residents of the house on a cell lose it when it is cleared next.</summary>
    public static void ReserveRemoveResident(int xi, int yi) =>
        tmpRemoveResident_ = MapSystem.GetMapChipBuild(xi, yi) is { hasMapChipRect: true } house && house.mapChip.data.type == MapChipData.TYPE_HOUSE ? HumanSystem.GetHouseOwnerList(house.mapChipRect.xi, house.mapChipRect.yi) : [];

    /// <summary>Clears the chips of a range and lays new ground there.</summary>
    /// <param name="baseChip">The kind of the new ground; one of its looks is drawn.</param>
    /// <param name="init">Nothing comes back to the player, and nothing is seen or heard.</param>
    public static bool DestructChip(int xi, int yi, int dir, MapChipData? mapChipData, List<Vector2D<int>> range, bool constructStart, bool constructEnd,
        int baseChip, bool init, bool playSe, bool smoke, bool gradeUp, bool isRangeMode)
    {
        var world = World.world;
        var map = world.map!;
        if (baseChip == 0 && TownView.IsNetMode() && NetTownSystem.nowEvent?.GetEventSetting() is { destructBaseChip: not -1 } setting)
            baseChip = setting.destructBaseChip;
        if (!isRangeMode && !init && MapSystem.GetMapChipBuild(map, xi, yi) is { hasMapChip: true } chip)
            GiveBack(chip, gradeUp);

        var entities = new List<Entity>();
        var seen = new HashSet<Entity>();
        foreach (var cell in range)
            if (MapSystem.GetMapChipBuild(map, cell.x, cell.y) is { } entity && seen.Add(entity))
                entities.Add(entity);
        if (entities.Count > 0)
        {
            world.Send(EventType.DestructMapChips, entities);
            if (!init && smoke)
                foreach (var cell in range)
                    world.CreateSebImage(cell.x, cell.y, AppData.RSRES_GAME, SmokeSprite, 0, 0, -1, 1, 9, true, false)
                        .AddAnimation(3, 0, -1, true, false)
                        .AddModifyAnimation(ModifyAnimationComponent.Type.Non, 0, 0, 0, 1, 1, 0, 0, 0, 0, false);
            if (!init && playSe && !constructEnd)
                AppData.GetInstance().PlaySe(DestructSound);
        }
        foreach (var entity in entities)
            MapSystem.DestroyChildren(entity);
        foreach (var cell in range)
            if (MapSystem.GetMapChip(map, cell.x, cell.y, false) is { } ground && ground.IsAlive())
                ground.RemoveMapChipRect().RemoveConstruction();

        var newGround = Data.mapChipData[ConstructionSystem.GetRandomChipId(baseChip)];
        ChipPlaceSystem.PlaceChip(xi, yi, dir, newGround, range, false, true, false, -1, -1, false, ChipPlaceSystem.CONSUME_TYPE_NONE);
        world.Send(EventType.DestructedMapChips, range);
        if (AppData.GetInstance().frmGame_ is { } form)
            form.updateStaticRenderCount_ = 1;
        return true;
    }

    /// <summary>The piece, and the items in it, are the player's again.</summary>
    static void GiveBack(Entity chip, bool gradeUp)
    {
        var game = AppData.GetInstance();
        var data = chip.mapChip.data;
        if (!data.Check(MapChipData.FLAG_HAVE_NO_LIMIT))
            data.AddStock(1, true);
        if (chip is { hasBuilding: true, hasMapChipRect: true })
        {
            if (!gradeUp && data.type == MapChipData.TYPE_HOUSE && HumanSystem.GetHouseOwnerList(chip.mapChipRect.xi, chip.mapChipRect.yi) is { Count: > 0 } owners)
            {
                foreach (var owner in owners)
                    if (tmpRemoveResident_.Exists(resident => resident.id == owner.id))
                        owner.human.myHouse = null;
                if (game.IsFirstExecEvent(HouseLostEvent))
                    game.ExecEvent(HouseLostEvent, null, "", owners[0]);
            }
            while (chip.building.equipItem is [var item, ..])
            {
                chip.building.RemoveEquip(item);
                game.AddItem(item, 1);
            }
        }
        tmpRemoveResident_ = [];
    }
}
