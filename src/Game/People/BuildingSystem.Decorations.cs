namespace Town;

/// <summary>What the state of the buildings and the hour put on the map: district marks, gifts of nature and lights.</summary>
public partial class BuildingSystem
{
    const int CombinationMark = 99;
    const int CombinationMax = 5;
    const int LightRate = 20;
    const int NatureHours = 3;

    /// <summary>The sprite of the fence that has lamps.</summary>
    const int LampFence = 8;

    /// <summary>Whatever is put on the ground and is neither a building nor a plant.</summary>
    static readonly LiveSet streets_ = new(Filter
        .And(ComponentType.MapChip, ComponentType.Cell, ComponentType.MapChipRect)
        .Nor(ComponentType.Building, ComponentType.Construction, ComponentType.Nature));

    /// <summary>Shows over each building of how many districts it is part.</summary>
    public static void CheckCombiFlag()
    {
        foreach (var entity in GetBuildingList())
        {
            int count = entity.hasParameter ? entity.parameter.paramSet.Get(Param.CombiNum)?.value ?? 0 : 0;
            var mark = entity.cell.SearchChildImageIcon(AppData.RSRES_GAME, CombinationMark);
            if (mark == null && count < 1 || !entity.hasPosition)
                continue;
            int frame = Math.Clamp(count, 0, CombinationMax);
            if (mark == null)
            {
                mark = World.world.CreateSebImage(entity.cell.xi, entity.cell.yi, AppData.RSRES_GAME, CombinationMark, frame, -1, -1, 10, -1, false, true);
                CellSystem.AddChild(entity, mark);
            }
            mark.position.CopyPosition(entity.position);
            mark.seb.frame = frame;
        }
    }

    /// <summary>Plants near a site that lives on nature send it something.</summary>
    static void HelpNatureSites()
    {
        const int reach = 2;
        foreach (var site in ConstructionSystem.GetConstructionList())
        {
            if (!site.hasMapChipRect || Data.mapChipData[site.construction.mapChipDataId].constructionType != MapChipData.CONSTRUCTION_TYPE_POINT_NATURE)
                continue;
            var goal = site.mapChipRect;
            foreach (var plant in GetNatureList())
                if (plant.mapChip.GetData().type == MapChipData.TYPE_PLANT && plant.mapChipRect is var rect
                    && VeltaMath.CheckHitRect(rect.xi, rect.yi, rect.width, rect.height, goal.xi - reach, goal.yi - reach, goal.width + 2 * reach, goal.height + 2 * reach))
                    World.world.CreateMoveEffectObject(rect.xi, rect.yi, goal.xi, goal.yi, AppData.RSRES_GAME, 189, 1, 40);
        }
    }

    /// <summary>Nobody sees that the lights of a large town take a few steps to go out, but all in one step would hold up the picture.</summary>
    const int LightsOutAStep = 1000;

    bool lightsLeft_;

    /// <summary>When every light was as it should be.</summary>
    (bool Lit, (long, int, int) Buildings) lightsChecked_;

    /// <summary>Lights go on one by one in the evening, and out together.</summary>
    void SwitchLights()
    {
        bool lit = apdat_.IsLighting() && apdat_.IsEnabledLighting();
        var state = (lit, BuildingsState);
        if (lightsChecked_ == state)
            return;
        lightsChecked_ = default;
        int lightsOut = 0;
        bool inOrder = true;
        lightsLeft_ = false;
        foreach (var entity in TakeBuildings())
        {
            var data = entity.mapChip.GetData();
            if (!data.ExsitNightImage() || !entity.hasSeb || entity.seb.res is AppData.RSRES_CHIP_NIGHT or AppData.RSRES_BUILD_NIGHT)
                continue;
            var light = entity.cell.SearchChildHasNightMapChipOf(entity.mapChip.dataId);
            if (!lit)
            {
                if (light == null)
                    continue;
                inOrder = false;
                if (++lightsOut > LightsOutAStep)
                {
                    lightsLeft_ = true;
                    return;
                }
                CellSystem.DestroyChild(entity, light);
            }
            else if (light == null && !entity.building.isUnUse)
            {
                inOrder = false;
                if (Random.Hits(LightRate))
                    LightUp(entity, data);
            }
        }
        if (SwitchLamps(lit) && inOrder)
            lightsChecked_ = state;
    }

    /// <summary>Lamps stand on the fences along main streets.</summary>
    /// <returns>Whether all of them are as they should be.</returns>
    static bool SwitchLamps(bool lit)
    {
        bool inOrder = true;
        foreach (var street in streets_.Entities)
        {
            if (street.mapChip.data is not { IsRoadWay: true } data || !data.ExsitNightImage())
                continue;
            foreach (int side in Direction.DIRECTIONS)
            {
                var lamp = street.cell.SearchChildHasRail(side);
                if (!lit && lamp != null)
                {
                    CellSystem.DestroyChild(street, lamp);
                }
                else if (lit && lamp == null && RailPlaceSystem.GetRail(street, side) is { seb.id: LampFence } fence)
                {
                    inOrder = false;
                    if (Random.Hits(LightRate))
                        LightLamp(street, fence, side);
                }
            }
        }
        return inOrder;
    }

    static void LightLamp(Entity street, Entity fence, int side)
    {
        var map = World.world.map!;
        var lamp = World.world.CreateWall(street.cell.xi, street.cell.yi, 0, AppData.RSRES_CHIP_NIGHT, fence.seb.id, fence.image.texId, map.stepX, map.stepZ, side);
        if (fence.hasInvisible)
            lamp.AddInvisible();
        // A child of the street, as the fence is: where the fence goes, its lamp goes, too.
        CellSystem.AddChild(street, lamp);
    }

    static void LightUp(Entity entity, MapChipData data)
    {
        bool building = data.category == MapChipData.CATEGORY_BUILDING;
        if (!building && data.category != MapChipData.CATEGORY_ENVIRONMENT)
            return;
        var map = World.world.map!;
        var light = World.world.CreateBuilding(entity.cell.xi, entity.cell.yi, data.height, building ? AppData.RSRES_BUILD_NIGHT : AppData.RSRES_CHIP_NIGHT,
            entity.seb.id, entity.seb.layer, entity.hasImage ? entity.image.texId : -1, map.stepX, map.stepZ, building && entity.hasAnimation,
            data.id, entity.hasDirection ? entity.direction.dir : 0, true);
        if (entity.hasMapChipRect && entity.mapChipRect is var rect && !light.hasMapChipRect)
            light.AddMapChipRect(rect.xi, rect.yi, rect.width, rect.height);
        light.seb.frame = entity.seb.frame;
        light.seb.totalFrame = entity.seb.totalFrame;
        if (light.hasAnimation && entity.hasAnimation)
            light.animation.animeSpeed = entity.animation.animeSpeed;
        light.depth.extra++;
        CellSystem.AddChild(entity, light);
    }
}
