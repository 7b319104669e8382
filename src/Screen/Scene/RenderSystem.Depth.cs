namespace Town;

public sealed partial class RenderSystem
{
    const int DepthsPerCell = 100;

    /// <param name="height">What is added for height and for the kind of thing.</param>
    int GetDepth(Entity entity, ulong held, int height)
    {
        var cell = entity.cell;
        int xi = cell.xi, yi = cell.yi, bonus = 0;
        if (Has(held, ComponentType.Speed))
        {
            if (Has(held, ComponentType.Human) && IsFlying(entity.human))
                bonus = UI_INSIDE_ALPHA_DEPTH + 1000;
            if (Has(held, ComponentType.Vehicle) && entity.vehicle is { state: VehicleComponent.STATE_VEHICLE_MOVE, data.moveType: VehicleData.MOVE_TYPE_SKY_ROAD })
                bonus = UI_INSIDE_ALPHA_DEPTH;
            else
                GoWithBuilding(ref xi, ref yi);
        }
        if (Has(held, ComponentType.Fukidashi) || Has(held, ComponentType.Gauge))
            bonus = UI_RENDER_DEPTH;
        int depth = (xi + yi * map_.width) * DepthsPerCell + bonus + height;
        // Ground lies below whatever stands some rows behind it.
        return Has(held, ComponentType.MapChip) && (entity.mapChip.data is { IsRoad: true } or { type: MapChipData.TYPE_LAND or MapChipData.TYPE_WATER }) ? depth / 2 : depth;
    }

    static bool IsFlying(HumanComponent human) =>
        human.state == HumanSystem.STATE_VEHICLE && human.vehicleId != -1 && Data.vehicleData[human.vehicleId].moveType == VehicleData.MOVE_TYPE_SKY_ROAD;

    /// <summary>A person on the cells of a building is drawn behind or before the whole building.</summary>
    void GoWithBuilding(ref int xi, ref int yi)
    {
        if (MapSystem.GetMapChipBuild(map_, xi, yi) is not { hasBuilding: true, hasMapChipRect: true } building || building.mapChip.data.getBuildingData() is not { } data)
            return;
        var rect = building.mapChipRect;
        if (data.productionType == BuildingData.PRODUCTION_TYPE_OUT_DOOR)
            (xi, yi) = (rect.xi + rect.width - 1, rect.yi + rect.height - 1);
        else if (data.productionType == BuildingData.PRODUCTION_TYPE_IN_DOOR && building.direction is { dir: Direction.UP or Direction.LEFT })
            (xi, yi) = (rect.xi, rect.yi);
    }
}
