namespace Town.Actions;

/// <summary>The trees by which people can act. Each call makes new nodes: a node belongs to one place of one tree.</summary>
public static class BehaviorTrees
{
    const string StateKey = "state", Material = "material", DispatchPosition = "dispatchPosition";

    public static void CreateBehaviorTrees()
    {
        foreach (var tree in (BehaviorTree[])[CreateWander(), CreateGather(), CreateDispatch(), CreateResident()])
            BehaviorTreeManager.instance.Add(tree);
    }

    static SelectorNode Select(params BehaviorNode[] children) => new(children);

    static SequenceNode Do(params BehaviorNode[] children) => new(children);

    static BlackboardValueDecorator In(State state, BehaviorNode child) => new(StateKey, BlackboardValueDecorator.Query.IsEqual, state, child);

    static SetBlackboardValue Set(State state) => new(StateKey, state);

    static BlackboardDecorator WithMaterial(BehaviorNode child) => new(Material, BlackboardDecorator.Query.IsSet, child);

    public static BehaviorTree CreateWander() => new("wander", Select(
        Do(new SelectRandomPositionRadius(5), new MoveTo(), new Wait(40)),
        new Wait(40)));

    public static BehaviorTree CreateGather() => new("gather", Gather());

    public static BehaviorTree CreateDispatch() => new("dispatch", Select(
        Do(
            MoveToDispatchArea(),
            new LoopDecorator(1, Do(new SelectRandomPositionRadius(5), new MoveTo(), new Wait(10), new Gather(), new Wait(10)))),
        Do(new Balloon(0), new Wait(20))));

    public static BehaviorTree CreateResident() => new("resident", Do(Select(
        In(State.GoHome, Select(
            Do(
                new Balloon(8), new Wait(30), new SetHomePosition(), new Balloon(7), new Wait(10), new MoveTo(), new Balloon(6),
                new SetRandomPositionInHome(), new MoveTo(), new SetBlackboardValue("atHome", true), Set(State.WanderHome)),
            Do(new Balloon(9), new Wait(40)))),
        In(State.WanderHome, Do(new SetRandomPositionInHome(), new MoveTo(), new Balloon(12), new Wait(30))),
        In(State.CraftBed, Do(new Balloon(13), new Craft(), new Dropoff("furniture"), new SetBlackboardValue("hasBed", true), Set(State.GoToBed))),
        In(State.GoToBed, Do(
            new Balloon(14), new SetFurniturePosition(118), new MoveTo(), new Balloon(15), new Wait(20), new Sleep(), new Balloon(17), new Wait(20),
            new SetBlackboardValue("atHome", false), Set(State.GatherInTown))),
        In(State.GatherInTown, Do(
            Select(Gather(), Set(State.None)),
            Select(
                WithMaterial(Do(Set(State.LiftMaterial), new Wait(20))),
                Do(new SelectRectInTown(), new SelectRandomPositionInRect(), new MoveTo(), new Wait(20))))),
        In(State.MoveToDispatchArea, Select(
            Do(MoveToDispatchArea(), Set(State.Explore)),
            Do(new Balloon(0), new Wait(20)))),
        In(State.Explore, Do(
            ExploreDispatchArea(),
            Select(WithMaterial(Set(State.LiftMaterial)), In(State.Explore, Set(State.GatherInTown))))),
        In(State.MoveToBattle, Do(new MoveTo("attackPosition"), new Balloon(3), Set(State.Battle))),
        In(State.Battle, Do(new Attack(), new Wait(1), Set(State.Explore))),
        In(State.LiftMaterial, Do(SetLiftDestination(), PickupMaterial(), LiftMaterial(), DropoffMaterial())),
        Do(new Wait(10), Set(State.GatherInTown)))));

    public static BehaviorNode Gather() => Select(
        new DecoratorNode(entity => entity.resident?.town != null,
            Do(new SelectRectInTown(), new SelectNearestMaterialPositionInRect(), new MoveTo(), new Wait(10), new Gather(), new Wait(10))),
        Do(new SelectRectInTown(), new SelectRandomPositionInRect(), new MoveTo(), new Wait(20)));

    public static BehaviorNode MoveToDispatchArea() => Do(new MoveTo(DispatchPosition), new Balloon(1), new Wait(50));

    public static BehaviorNode ExploreDispatchArea() => Do(Do(new SelectRandomPositionRadius(5), new MoveTo(), new Wait(5), new Gather(), new Wait(20)));

    public static BehaviorNode SetLiftDestination() => Select(new SetWarehousePosition(), new SetTownHallPosition());

    public static BehaviorNode PickupMaterial() => Do(new Pickup(Material), new Balloon(4), new Wait(10, false));

    public static BehaviorNode LiftMaterial() => Do(new SetBlackboardValue("moveAnimation", AnimationSet.ANIMATION_BEHAVIOR_LIFT), new MoveTo(), new Wait(10, false));

    public static BehaviorNode DropoffMaterial() => Do(new Dropoff(Material), new SetBlackboardValue(Material, null), new Balloon(5), new Wait(20));
}
