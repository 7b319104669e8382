/*
 * Turns two tables of class names into ready systems, one for the home town and one for the net
 * town. Both public methods hand their table to Create, which finds each class by reflection,
 * makes it and sets whether it starts enabled. The order of a table becomes the order of the
 * array, and SystemManager.Add turns that into ids and running order.
 */
namespace Town;

/// <summary>
/// The systems of a town in the order in which they run. The order of the home town is part of every save.
/// A class that does not derive from <see cref="BaseSystem"/> yet is passed over: it joins its town by being finished.
/// </summary>
public static class Systems
{
    /// <summary>
    /// Marks a system that is made and registered, and so keeps its place, but stays idle until
    /// something such as EnableSystem turns it on.
    /// </summary>
    const bool Off = false;

    /// <summary>
    /// Names are matched letter by letter, so an odd spelling must agree with its class. Moving or
    /// inserting a row shifts what the later systems read from an existing save.
    /// </summary>
    static readonly (string Name, bool Enabled)[] homeTown_ =
    [
        ("EventSystem", true), ("ChipPlaceSystem", Off), ("DestructSystem", Off), ("ReplaceSystem", Off), ("RailPlaceSystem", Off),
        ("RailRemoveSystem", true), ("SpecialItemSystem", true), ("HumanSystem", true), ("ConstructionSystem", true), ("BuildingSystem", true),
        ("RepairSystem", true), ("LevelingSystem", true), ("CameraScrollSystem", true), ("TourismSystem", true), ("LandParameterSystem", true),
        ("MapSystem", true), ("PathFindingSystem", true), ("MosterSystem", true), ("RandomWalkSystem", true), ("VehicleSystem", true),
        ("TrainSystem", true), ("MoveSystem", true), ("MoveEffectObjectSystem", true), ("FollowSystem", true), ("RotateSystem", true),
        ("CellSystem", true), ("ItemCreateSystem", true), ("IndustyStackSystem", true), ("ModifyAnimatinSystem", true), ("WithDestroySystem", true),
        ("AnimationSystem", true), ("CellCullingSystem", true), ("MapChipColorSystem", true), ("RenderSystem", true), ("LightingSystem", true),
        ("CursorRenderSystem", true), ("UnderInfoSystem", true), ("PopUpSystem", true), ("StatusRenderSystem", true), ("MissionSystem", true),
        ("QueueSystem", true), ("GaugeSystem", true), ("GarbageSystem", true), ("AreaGroupSystem", true), ("ButtonSystem", true),
        ("MenuSystem", true), ("TutorialSystem", true), ("BonusButtonSystem", true), ("TrophyGetDrawSystem", true), ("FukidashiSystem", true),
        ("EffectSystem", true), ("ChipEdgeSystem", true), ("TownEventSystem", Off), ("SeasonSystem", true), ("BingoSystem", Off),
        ("DebugVisualizeSystem", true),
    ];

    /// <summary>
    /// Beyond the systems left out or added, PopUpSystem comes after MenuSystem here, not before
    /// StatusRenderSystem, and RailRemoveSystem, ItemCreateSystem and IndustyStackSystem start off.
    /// </summary>
    static readonly (string Name, bool Enabled)[] netTown_ =
    [
        ("EventSystem", true), ("ChipPlaceSystem", Off), ("DestructSystem", Off), ("ReplaceSystem", Off), ("RailPlaceSystem", Off),
        ("RailRemoveSystem", Off), ("SpecialItemSystem", true), ("HumanSystem", true), ("EventEnemySystem", true), ("ConstructionSystem", true),
        ("BuildingSystem", true), ("CameraScrollSystem", true), ("TourismSystem", true), ("LandParameterSystem", true), ("MapSystem", true),
        ("NetTownSystem", true), ("PathFindingSystem", true), ("MosterSystem", true), ("RandomWalkSystem", true), ("VehicleSystem", true),
        ("MoveSystem", true), ("FollowSystem", true), ("RotateSystem", true), ("CellSystem", true), ("ItemCreateSystem", Off),
        ("IndustyStackSystem", Off), ("ModifyAnimatinSystem", true), ("WithDestroySystem", true), ("AnimationSystem", true),
        ("CellCullingSystem", true), ("MapChipColorSystem", true), ("RenderSystem", true), ("LightingSystem", true), ("CursorRenderSystem", true),
        ("UnderInfoSystem", true), ("StatusRenderSystem", true), ("QueueSystem", true), ("GaugeSystem", true), ("GarbageSystem", true),
        ("AreaGroupSystem", true), ("ButtonSystem", true), ("MenuSystem", true), ("PopUpSystem", true), ("FukidashiSystem", true),
        ("EffectSystem", true), ("ChipEdgeSystem", true), ("SeasonSystem", true), ("BingoSystem", Off), ("DebugVisualizeSystem", true),
    ];

    public static BaseSystem[] CreateSystems() => Create(homeTown_);

    public static BaseSystem[] CreateTownSystems() => Create(netTown_);

    static BaseSystem[] Create((string Name, bool Enabled)[] set)
    {
        var systems = new List<BaseSystem>(set.Length);
        foreach (var (name, enabled) in set)
        {
            // GetType gives null for an unknown name and does not throw; "MapSystem" is looked up
            // as "Town.MapSystem".
            var type = typeof(Systems).Assembly.GetType($"{nameof(Town)}.{name}");
            // A skipped row leaves no gap: the systems behind it move up, and their ids with them.
            if (type == null || type.IsAbstract || !type.IsSubclassOf(typeof(BaseSystem)))
                continue;
            // Needs a public constructor without parameters. The one of BaseSystem reads
            // World.world.systemManager, so a world must be there first.
            var system = (BaseSystem)Activator.CreateInstance(type)!;
            // The constructor has already enabled the system, so true changes nothing here, while
            // false runs OnDisabled after the OnEnabled that has just run.
            system.enabled = enabled;
            systems.Add(system);
        }
        return [.. systems];
    }
}
