namespace Town;

// What lies about or is carried in event towns: lost property at school, caught beasts in the primitive town.
public partial class NetTownSystem
{
    /// <summary>Also the folder of their pictures.</summary>
    const int TreasureFolder = 24;

    const int TreasureDepth = 120;
    const int AppearFrames = 20, LandFrames = 10;
    const int HeadHeight = 35, TreasureHeight = 12;

    /// <summary>Where a treasure may come to lie: on its cell, or beside it.</summary>
    static readonly (int X, int Y)[] landings_ = [(0, 0), (0, -1), (1, 0), (0, 1), (-1, 0)];

    readonly Dictionary<int, List<Entity>> treasureMap_ = [];
    readonly Dictionary<int, int> treasureParamTypeTable_ = [];
    TreasureData[] treasureDataList_ = [];

    static MapComponent Map => World.world.map!;

    internal void InitTreasures(World world)
    {
        treasureMap_.Clear();
        treasureDataList_ = [.. Data.treasureData.Where(static row => row != null && row.Check(TreasureData.FLAG_EVENT_MAP_SCHOOL))];
        treasureParamTypeTable_.Clear();
        for (int key = CharaData.PARAM_KEY_IQ; key <= CharaData.PARAM_KEY_TALENT && key <= treasureDataList_.Length; key++)
            treasureParamTypeTable_[treasureDataList_[key - 1].img] = key;
        world.AddEventHandler<Entity, int>(EventType.CellChange, OnCellChange);
    }

    public static int CalcKey(int xi, int yi) => xi + yi * Map.width;

    /// <summary>A treasure that nobody finds yet: it must be dropped or given.</summary>
    public Entity CreateTreasure(int xi, int yi, int imgId, int dataid)
    {
        var map = Map;
        return World.world.CreateEntity(EntityType.Base, false)
            .AddPosition(xi * map.stepX, 0, yi * map.stepZ, null)
            .AddSpeed(0, 0, 0, null)
            .AddSeb(TreasureFolder, 0, 0, -1)
            .AddImage(imgId, TreasureFolder, -1, -1, -1, -1)
            .AddCell(xi, yi, null, null)
            .AddDepth(0, TreasureDepth)
            .AddModifyAnimation(ModifyAnimationComponent.Type.Pop, 0, 0, 0, 1, 1, 0, 0, AppearFrames, 0, false)
            .AddParameter(Param.CreateTresureParamSet(dataid));
    }

    /// <summary>Any piece of lost property.</summary>
    public Entity CreateTreasure(int xi, int yi) => CreateTreasure(xi, yi, Lib.RandomElement(treasureDataList_).img, 0);

    /// <summary>Lays a treasure on the road. Where there is none, or too many lie about, it is gone.</summary>
    public void DropTreasure(Entity? treasure)
    {
        if (treasure == null || !treasure.IsAlive())
            return;
        if (CountLying() >= Define.NET_TOWN_SCHOOL_ITEM_ON_FLOOR_NUM_MAX || FindLanding(treasure.cell) is not var (xi, yi))
        {
            treasure.Destroy();
            return;
        }
        var position = treasure.position;
        position.x = xi * Map.stepX;
        position.y = 0;
        position.z = yi * Map.stepZ;
        position.SetOffset(-7, 0, -7);
        position.parent = treasure.speed.parent = null;
        (treasure.cell.xi, treasure.cell.yi) = (xi, yi);
        treasure.AddModifyAnimation(ModifyAnimationComponent.Type.Pop, 0, 0, 0, 1, 1, 0, 0, LandFrames, 0, false);
        int key = CalcKey(xi, yi);
        if (!treasureMap_.TryGetValue(key, out var lying))
            treasureMap_[key] = lying = [];
        lying.Add(treasure);
    }

    int CountLying()
    {
        int count = 0;
        foreach (var lying in treasureMap_.Values)
            count += lying.Count;
        return count;
    }

    static (int X, int Y)? FindLanding(CellComponent cell)
    {
        foreach (var (x, y) in landings_)
            if (MapSystem.GetMapChip(cell.xi + x, cell.yi + y, false) is { hasMapChip: true } ground && ground.mapChip.GetData().type == MapChipData.TYPE_FLOOR)
                return (cell.xi + x, cell.yi + y);
        return null;
    }

    /// <summary>What lies on a cell, or null.</summary>
    public List<Entity>? GetTreasureList(int xi, int yi) => treasureMap_.GetValueOrDefault(CalcKey(xi, yi));

    /// <summary>Takes up what was dropped last.</summary>
    public Entity? PickupTreasure(Entity carrier)
    {
        if (GetTreasureList(carrier.cell.xi, carrier.cell.yi) is not { Count: > 0 } lying)
            return null;
        var treasure = lying[^1];
        lying.RemoveAt(lying.Count - 1);
        if (!treasure.IsAlive())
            return null;
        getTreasure(carrier, treasure);
        return treasure;
    }

    /// <summary>Takes up as much as there is and as a head can hold.</summary>
    public List<Entity> PickupTreasures(Entity carrier)
    {
        var taken = new List<Entity>();
        while (GetTreasureList(carrier.cell.xi, carrier.cell.yi) is { Count: > 0 } && carrier.cell.children.Count < Define.NET_TOWN_SCHOOL_ITEM_PICK_UP_NUM_MAX)
            if (PickupTreasure(carrier) is { } treasure)
                taken.Add(treasure);
        return taken;
    }

    /// <summary>Puts a treasure on top of what somebody carries already. The pile shakes as one.</summary>
    public void getTreasure(Entity carrier, Entity? treasure)
    {
        if (treasure == null || !treasure.IsAlive())
            return;
        var carried = carrier.cell.children;
        treasure.position.parent = treasure.speed.parent = carrier;
        treasure.position.SetOffset(-7, 0, -TreasureHeight * carried.Count - HeadHeight);
        int frame = carried.Count > 1 && carried[^1] is { hasModifyAnimation: true } below ? below.modifyAnimation.frame - 1 : 0;
        treasure.AddModifyAnimation(ModifyAnimationComponent.Type.Shake, 0, 0, 0, 1, 1, 0, frame, -1, 0, false);
        carried.Add(treasure);
    }

    /// <summary>Ends all that somebody carries.</summary>
    public void deleteTreasure(Entity carrier)
    {
        foreach (var treasure in carrier.cell.children)
            if (treasure.IsAlive())
                treasure.Destroy();
        carrier.cell.children.Clear();
    }

    /// <summary>The beasts that a hunter brings home count for the town.</summary>
    public void CountCatch(Entity hunter)
    {
        if (nowEvent?.playTown != EventMapData.PLAY_TOWN_PRIMITIVE)
            return;
        foreach (var beast in hunter.cell.children)
            if (beast.IsAlive() && beast.hasParameter && beast.parameter.paramSet.Get(Param.DataId) is { value: var id } && SpritePart.At(Data.eventMapObstructData, id) is { } kind)
            {
                AddNetBonusPoint(kind.power2);
                AddNetBonusCount(1);
            }
    }

    /// <summary>Lays down all that somebody carries.</summary>
    public void DropTreasures(Entity carrier)
    {
        foreach (var treasure in carrier.cell.children)
            DropTreasure(treasure);
        carrier.cell.children.Clear();
    }

    /// <summary>Takes everything from a resident who is beaten or leaves the map: lost property lies on the road again, caught beasts are gone.</summary>
    public void LoseTreasures(Entity carrier)
    {
        if (nowEvent?.playTown == EventMapData.PLAY_TOWN_SCHOOL)
            DropTreasures(carrier);
        else if (nowEvent?.playTown == EventMapData.PLAY_TOWN_PRIMITIVE)
            deleteTreasure(carrier);
    }

    /// <summary>An enemy on its way home leaves what it carries, or something of its own.</summary>
    internal void LeaveTreasure(Entity enemy)
    {
        if (enemy.cell.children.Count > 0)
            DropTreasures(enemy);
        else
            DropTreasure(CreateTreasure(enemy.cell.xi, enemy.cell.yi));
    }

    void OnCellChange(Entity e, int oldCellIndex)
    {
        if (nowEvent?.playTown != EventMapData.PLAY_TOWN_SCHOOL
            || !e.hasHuman && e.eventEnemy is not { state: EventEnemySystem.STATE_NORMAL or EventEnemySystem.STATE_WAIT })
            return;
        if (GetTreasureList(e.cell.xi, e.cell.yi) is not { Count: > 0 })
            return;
        foreach (var treasure in PickupTreasures(e))
        {
            if (!e.hasHuman || !treasureParamTypeTable_.TryGetValue(treasure.image.texId, out int key))
                continue;
            int before = HumanSystem.GetStatus(e, key, 0, true), after = HumanSystem.GetStatus(e, key, Define.NET_TOWN_SCHOOL_TREASURE_PARAM_VALUE, true);
            QueueSystem.CreateTownEffect(e.cell.xi, e.cell.yi, QueueSystem.EFFECT_STATUS_POINT, after - before, after, key, 0, e, null, false);
        }
    }
}
