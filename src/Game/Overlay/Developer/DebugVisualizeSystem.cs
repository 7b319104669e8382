namespace Town;

/// <summary>
/// What only developers see on the map: where people go and what they do, the ways over the land, the cells of buildings.
/// Each overlay has a bit; a game without the developer's switch draws none.
/// </summary>
public sealed partial class DebugVisualizeSystem : BaseSystem, IInitSystem, IUpdateSystem, IDynamicDrawSystem
{
    public const int DEBUG_DISP_ASTAR = 1;
    public const int DEBUG_DISP_NODE_COST = 2;
    public const int DEBUG_DISP_NODE_CONNECT = 4;
    public const int DEBUG_DISP_HUMAN_INFO = 8;
    public const int DEBUG_DISP_SERVER_TIME = 16;
    public const int DEBUG_DISP_NONE_BACK_BG = 32;
    public const int DEBUG_DISP_BULDING_ALPHA = 64;
    public const int DEBUG_DISP_CHIP_RECT = 128;
    public const int DEBUG_DISP_STAMINA_GAUGE = 256;
    public const int DEBUG_DISP_VEHICLE_NODE_CONNECT = 512;
    public const int DEBUG_DISP_MAP_CHIP = 1024;
    public const int DEBUG_DISP_ENTITY_INFO = 2048;

    /// <summary>The overlays that are shown, as bits.</summary>
    int mngValue_;

    Subset humanSubset_ = null!;

    /// <summary>What was clicked last on the map.</summary>
    Entity? focusedEntity_;

    public void Init(World world)
    {
        humanSubset_ = world.GetSubSet(Filter.And(ComponentType.Human, ComponentType.Position, ComponentType.Speed).Nor(ComponentType.MapChip));
        mngValue_ = 0;
        world.AddEventHandler<Vector2D<int>>(EventType.CameraTouchClick, OnCameraClick);
    }

    public void EnableDebug(int bits) => Show(BitUtil.On(mngValue_, bits));
    public void DisableDebug(int bits) => Show(BitUtil.Off(mngValue_, bits));
    public bool CheckDebug(int bits) => BitUtil.Check(mngValue_, bits);
    public void Reset() => Show(0);

    public void SwitchDebug(int bits)
    {
        if (CheckDebug(bits))
            DisableDebug(bits);
        else
            EnableDebug(bits);
    }

    /// <summary>Searches for ways are written down only while somebody looks.</summary>
    void Show(int bits) => (mngValue_, Astar.visualize, Astar.waitMillis) = (bits, BitUtil.Check(bits, DEBUG_DISP_ASTAR), 0);

    public override void OnDisabled() => Astar.visualize = false;

    public bool NeedsUpdate(int frameCount) => false;
    public void Update(int frameCount) { }
    public bool NeedsDrawDynamic() => Config.DEBUG && mngValue_ != 0;

    void OnCameraClick(Vector2D<int> at)
    {
        var map = world.map!;
        var cell = Coordinate.IsometricToCellLocation(at.x, at.y, map.stepX, map.stepZ);
        focusedEntity_ = MapSystem.GetMapChip(cell.x, cell.y);
    }
}
