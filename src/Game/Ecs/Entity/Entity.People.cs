/*
 * Gives entities the components of people and other actors, from residents, monsters and their
 * queues to vehicles, buildings and trains. Except in AddTrain, an Add… method takes a spare
 * component from the pool, overwrites its fields and hands it to Add, which ignores it if the type
 * is already held. The pool does not clear what it gets back, so a field that is not set here
 * keeps the value of its last holder. The Remove… methods take the component out and put it into
 * the pool.
 */
namespace Town;

public abstract partial class Entity
{
    public ResidentComponent resident => Get<ResidentComponent>(ComponentType.Resident);
    public bool hasResident => Contains(ComponentType.Resident);

    /// <summary>
    /// Both references are written even when null, so a reused component does not point to the town
    /// or land of an earlier resident.
    /// </summary>
    public Entity AddResident(Entity? town, Entity? land)
    {
        var component = Take<ResidentComponent>();
        component.town = town;
        component.land = land;
        return Add(ComponentType.Resident, component);
    }

    /// <summary>
    /// After this the next entity on the same thread may be given the very same object, so a
    /// reference to the component must not be kept beyond the call.
    /// </summary>
    public Entity RemoveResident() => RemoveToPool<ResidentComponent>(ComponentType.Resident);

    /// <summary>
    /// Stored, not looked up: BaseEntity.Tell sets it on adding and changing and empties it on
    /// removal, so no other code should assign it.
    /// </summary>
    public HumanComponent human { get; private protected set; } = null!;
    public bool hasHuman => Contains(ComponentType.Human);

    public Entity AddHuman(int id, int[] frontResIds, int[] frontImgIds, int[] backResIds, int[] backImgIds, List<Entity>? buildingsInRangeCache)
    {
        var component = Take<HumanComponent>();
        // Has to come first: the start values below are laid over whatever Clear leaves, and would
        // be lost if it ran after them.
        component.Clear();
        component.scripts = [];
        component.dataId = id;
        component.frontResIds = frontResIds;
        component.frontImgIds = frontImgIds;
        component.backResIds = backResIds;
        component.backImgIds = backImgIds;
        component.goneBuldingList = [];
        component.haveTreasureId = -1;
        // A new array has all three flags false, and the one used by an earlier person stays
        // untouched.
        component.dreamFinishPlaceStack = new bool[3];
        component.haveVehicle = [];
        component.animalDataId = -1;
        component.challengeContest_ = -1;
        // The caller's list itself is kept, not a copy, so both sides see later changes. It may be
        // null.
        component.activeTargetListCache_ = buildingsInRangeCache;
        return Add(ComponentType.Human, component);
    }

    /// <summary>Drops all commands of the person.</summary>
    public void InitScript() => human.scripts = [];

    public Entity RemoveHuman() => RemoveToPool<HumanComponent>(ComponentType.Human);

    public MonsterComponent monster => Get<MonsterComponent>(ComponentType.Monster);
    public bool hasMonster => Contains(ComponentType.Monster);

    /// <summary>
    /// A monster starts in the follow state, whatever state the reused component was in. The parent
    /// may be null.
    /// </summary>
    public Entity AddMonster(int id, Entity? parent)
    {
        var component = Take<MonsterComponent>();
        component.dataId = id;
        component.state = MonsterComponent.STATE_FOLLOW;
        component.parent = parent;
        return Add(ComponentType.Monster, component);
    }

    public Entity RemoveMonster() => RemoveToPool<MonsterComponent>(ComponentType.Monster);

    public QueueComponent queue => Get<QueueComponent>(ComponentType.Queue);
    public bool hasQueue => Contains(ComponentType.Queue);

    /// <summary>A reused component keeps its target.</summary>
    public Entity AddQueue(int qId, int qType, int qXi, int qYi, int qWait, int qDir, int qIndex, bool queueing)
    {
        var component = Take<QueueComponent>();
        component.queueModelId_ = qId;
        component.queueType_ = qType;
        component.queueXi_ = qXi;
        component.queueYi_ = qYi;
        component.queueWiatFrame_ = qWait;
        component.queueDirection_ = qDir;
        component.queueIndex_ = qIndex;
        component.queueing_ = queueing;
        return Add(ComponentType.Queue, component);
    }

    public Entity RemoveQueue() => RemoveToPool<QueueComponent>(ComponentType.Queue);

    public AIComponent ai => Get<AIComponent>(ComponentType.AI);
    public bool hasAI => Contains(ComponentType.AI);

    public Entity AddAI(BehaviorTree behaviorTree, Blackboard? blackboard)
    {
        var component = Take<AIComponent>();
        component.behaviorTree = behaviorTree;
        // Without a given blackboard the component gets a new one, so it neither lacks one nor
        // goes on with the notes of an earlier holder.
        component.blackboard = blackboard ?? new Blackboard();
        return Add(ComponentType.AI, component);
    }

    public Entity RemoveAI() => RemoveToPool<AIComponent>(ComponentType.AI);

    /// <summary>
    /// Stored by Tell like human, so reading it costs no search in the slots.
    /// </summary>
    public ParameterComponent parameter { get; private protected set; } = null!;
    public bool hasParameter => Contains(ComponentType.Parameter);

    public Entity AddParameter(ParamSet paramSet)
    {
        var component = Take<ParameterComponent>();
        component.paramSet = paramSet;
        return Add(ComponentType.Parameter, component);
    }

    public Entity RemoveParameter() => RemoveToPool<ParameterComponent>(ComponentType.Parameter);

    public RandomWalkComponent randomWalk => Get<RandomWalkComponent>(ComponentType.RandomWalk);
    public bool hasRandomWalk => Contains(ComponentType.RandomWalk);

    public Entity AddRandomWalk(int maxInterval, bool stop, Rect? rect)
    {
        var component = Take<RandomWalkComponent>();
        component.intervalMax = maxInterval;
        component.stop = stop;
        component.area = rect;
        // The count starts anew; a reused component would otherwise go on from the frame its last
        // walker had reached.
        component.frame = 0;
        return Add(ComponentType.RandomWalk, component);
    }

    public Entity RemoveRandomWalk() => RemoveToPool<RandomWalkComponent>(ComponentType.RandomWalk);

    public VehicleComponent vehicle => Get<VehicleComponent>(ComponentType.Vehicle);
    public bool hasVehicle => Contains(ComponentType.Vehicle);

    public Entity AddVehicle(int dataId, List<int[]> scr, Entity rider, int frame)
    {
        var component = Take<VehicleComponent>();
        component.dataId = dataId;
        component.scrMoveList = scr;
        // Position and human are read from the rider once, here. Both are null on a rider that
        // does not hold them, so they must be added to it before this call.
        component.getOnPosition = rider.position;
        component.getOnHuman = rider.human;
        component.rider = rider;
        component.state = VehicleComponent.STATE_VEHICLE_ON;
        component.frame = frame;
        return Add(ComponentType.Vehicle, component);
    }

    public Entity RemoveVehicle() => RemoveToPool<VehicleComponent>(ComponentType.Vehicle);

    public BuildingComponent building => Get<BuildingComponent>(ComponentType.Building);
    public bool hasBuilding => Contains(ComponentType.Building);

    /// <summary>
    /// Takes no values: the building begins in a blank state, and the caller fills it in through
    /// the building property. A field added to the component needs its start value here too, or a
    /// reused one brings along that of an earlier building.
    /// </summary>
    public Entity AddBuilding()
    {
        var component = Take<BuildingComponent>();
        component.facilityState = BuildingComponent.STATE_NONE;
        component.equipItem = [];
        component.inviteList = [];
        component.addBonusParam = [];
        component.repairFinishTimeSeconds = 0;
        component.levelUpFinishTimeSeconds = 0;
        component.inviteMovinLower = false;
        // These three begin as null although their types do not admit it; the mark only quiets the
        // compiler, so a reader must expect null until they are set.
        component.effectList = null!;
        component.netTownPoint = null!;
        component.enemy = null!;
        component.additionlExpenses = 0;
        component.netTownCalcFlag_ = false;
        return Add(ComponentType.Building, component);
    }

    public Entity RemoveBuilding() => RemoveToPool<BuildingComponent>(ComponentType.Building);

    public FollowComponent follow => Get<FollowComponent>(ComponentType.Follow);
    public bool hasFollow => Contains(ComponentType.Follow);

    public Entity AddFollow(Entity? target)
    {
        var component = Take<FollowComponent>();
        component.target = target;
        // A new array for each follower, so the tracks of an earlier one are not followed. Its
        // entries hold default values until they are filled.
        component.tracks = new FollowComponent.Track[FollowComponent.MAX_TRACKS_NUM];
        return Add(ComponentType.Follow, component);
    }

    public Entity RemoveFollow() => RemoveToPool<FollowComponent>(ComponentType.Follow);

    public TrainComponent train => Get<TrainComponent>(ComponentType.Train);
    public bool hasTrain => Contains(ComponentType.Train);

    /// <summary>
    /// Made new and not taken from the pool, so fields not named here have their initial values.
    /// </summary>
    public Entity AddTrain(int index, int state, int frame)
        => Add(ComponentType.Train, new TrainComponent { index = index, state = state, frame = frame });

    public EventEnemyComponent eventEnemy => Get<EventEnemyComponent>(ComponentType.EventEnemy);
    public bool hasEventEnemy => Contains(ComponentType.EventEnemy);

    public Entity AddEventEnemy(int id)
    {
        var component = Take<EventEnemyComponent>();
        component.dataId = id;
        // From here on the running state is reset: script, target, house and counters of an
        // earlier enemy would otherwise steer this one.
        component.scripts = [];
        component.state = component.flag = 0;
        component.targetType_ = component.targetXi_ = component.targetYi_ = component.targetModelId_ = 0;
        component.myHouse = null;
        component.actionCount_ = component.collisionCount_ = component.noneRoute = 0;
        return Add(ComponentType.EventEnemy, component);
    }

    public Entity RemoveEventEnemy() => RemoveToPool<EventEnemyComponent>(ComponentType.EventEnemy);
}
