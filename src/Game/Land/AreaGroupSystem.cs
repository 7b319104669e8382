namespace Town;

/// <summary>
/// The areas of the map. Smoke covers those that are closed; the player opens one for its price and, where it has a challenge, must earn something
/// there within some months. Who fails loses what was built.
/// </summary>
public sealed partial class AreaGroupSystem : BaseSystem, IInitSystem, IUpdateSystem, IDrawSystem, IDynamicDrawSystem, IUnfinished
{
    public const int HIDE_LAND_DATA_CHIP_ID = 159;
    public const int STATE_NORMAL = 1;
    public const int STATE_OPEN = 2;
    public const int STATE_OPEN_END = 3;
    public const int STATE_COMPLETE = 4;
    public const int STATE_DESTRUCT = 5;
    public const int DLGID_START = 2000;
    public const int DLGID_RETRY = 1000;

    const int NoArea = -1;

    /// <summary>The bounds of every area; null for numbers that no cell has.</summary>
    readonly List<Rect?> rectList_ = [];

    MapChipData hideSmokeData_ = null!;
    Subset subset_ = null!;
    SubForm? dialog_;
    int selectGroupNum_ = NoArea;
    int selectGroupNumOld_ = NoArea;
    int state_ = STATE_NORMAL;
    int procFrame_;
    int oldHour;

    public AreaGroupSystem() => ResetCounts();

    static AreaGroupSystem? Current => World.world.HasSystem(typeof(AreaGroupSystem)) ? World.world.GetSystem<AreaGroupSystem>() : null;

    /// <summary>What is going on: one of the STATE_ numbers.</summary>
    public int state => state_;

    public bool NeedsUpdate(int frameCount) => enabled;
    public bool NeedsDraw() => enabled;
    public bool NeedsDrawDynamic() => enabled;

    public void Init(World world)
    {
        if (!world.isLoaded)
            ResetCounts();
        oldHour = apdat_.GetHour();
        subset_ = world.GetSubSet(Filter.And(ComponentType.AreaGroup, ComponentType.Cell, ComponentType.MapChip));
        foreach (var area in Data.groupAreaData)
            if (area?.Check(GroupAreaData.FLAG_FIRST_OPEN) == true)
                area.OpenUpdate();
        hideSmokeData_ = Array.Find(Data.mapChipData, static chip => chip?.type == MapChipData.TYPE_HIDE)!;
        FindAreas(world.map!);
        UpdateSmoke(true);
        world.AddEventHandler<TouchEvent>(EventType.ButtonTouch, OnButtonTouch);
    }

    void FindAreas(MapComponent map)
    {
        rectList_.Clear();
        for (int y = 0; y < map.height; y++)
            for (int x = 0; x < map.width; x++)
            {
                int group = GroupAreaData.GetGroupNumber(x, y);
                if (group < 0)
                    continue;
                while (rectList_.Count <= group)
                    rectList_.Add(null);
                Grow(rectList_[group] ??= new(x, y, 1, 1), x, y);
                if (GroupAreaData.GetDataForGroupId(group) is { isOpen: true } && MapSystem.GetMapChip(map, x, y, false) is { hasAreaGroup: true } ground)
                    ground.RemoveAreaGroup();
            }
    }

    /// <summary>The width is the way from the first column to the last one, the height likewise.</summary>
    static void Grow(Rect rect, int x, int y)
    {
        if (x < rect.x)
            (rect.x, rect.width) = (x, rect.width + rect.x - x);
        rect.width = Math.Max(rect.width, x - rect.x);
        rect.height = Math.Max(rect.height, y - rect.y);
    }

    public override void Serialize(OutputStream stream)
    {
        StreamUtil2.WriteIntArray(stream, destructObstacleCount_, 4);
        StreamUtil2.WriteIntArray(stream, destructBigObstacleCount_, 4);
        StreamUtil2.WriteList(stream, confetti_);
        StreamUtil2.WriteList(stream, balloon_);
    }

    public override void Deserialize(InputStream stream)
    {
        destructObstacleCount_ = ReadCounts(stream);
        destructBigObstacleCount_ = ReadCounts(stream);
        confetti_ = StreamUtil2.ReadIntArrayList(stream) ?? [];
        balloon_ = StreamUtil2.ReadIntArrayList(stream) ?? [];
    }

    /// <summary>Refreshes the smoke that covers areas; without <paramref name="all"/> only over areas already found.</summary>
    public static void updateChips(bool all) => Current?.UpdateSmoke(all);

    void UpdateSmoke(bool all)
    {
        foreach (var ground in subset_.entities)
        {
            int group = ground.areaGroup.groupId;
            bool found = GroupAreaData.GetDataForGroupId(group) is { isFound: true };
            if ((all || found) && FindSmoke(ground) is { } smoke)
                smoke.seb.frame = group == selectGroupNum_ ? 1 : found ? 0 : 2;
        }
        apdat_.frmGame_?.UpdateStaticRender(1);
    }

    static Entity? FindSmoke(Entity ground) => ground.cell is { children: not null } cell ? cell.SearchChildHasMapChipTypeOf(MapChipData.TYPE_HIDE) : null;

    /// <summary>Selects an area; a second touch of its label opens what it takes to win it.</summary>
    /// <param name="areaTouch">The land was touched, not its label.</param>
    public static void SelectGroupArea(int group, bool areaTouch) => Current?.Select(group, areaTouch);

    void Select(int group, bool areaTouch)
    {
        selectGroupNum_ = group;
        var area = GroupAreaData.GetDataForGroupId(group);
        if (areaTouch || group != selectGroupNumOld_)
        {
            if (area is { isFound: true })
                selectGroupNumOld_ = group;
            else
                selectGroupNum_ = NoArea;
        }
        else if (area != null && CheckDayOfWeek(area))
            Ask(DLGID_START, SubForm.MakeOpenGroupArea(group));
        else
            apdat_.ExecEvent(AppData.EVENT_CAN_NOT_CALLENGE_LAND_TODAY);
        UpdateSmoke(false);
    }

    /// <summary>Whether the area can be won today: some only on one day of the week.</summary>
    public static bool CheckDayOfWeek(GroupAreaData area) => area.termScript is not [[_, var day, ..], ..] || day == apdat_.GetRealDayOfWeek();

    public void OnButtonTouch(TouchEvent e)
    {
        if (apdat_.frmGame_ is not { state_: TownView.STATE_MAIN } || e.type != TouchEvent.TYPE_CLICK || e.component is not { id: GameView.ID_BUTTON } label)
            return;
        int group = label.value & 0xFFFF;
        switch (label.value & ~0xFFFF)
        {
            case GameView.VALUE_CHALLENGE_LAND:
                selectGroupNum_ = group;
                apdat_.Push(SubForm.MakeGroupAreaInfo(group));
                break;
            case GameView.VALUE_CLOSE_LAND_SELECT:
                Select(group, false);
                break;
            default:
                if (selectGroupNum_ == NoArea)
                    break;
                selectGroupNum_ = NoArea;
                UpdateSmoke(false);
                break;
        }
    }

    void Ask(int id, SubForm window)
    {
        window.dialogId_ = id;
        dialog_ = window;
        apdat_.Push(window);
    }
}
