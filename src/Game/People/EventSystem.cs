/*
 * Sorts the events that have a term script by the moment at which they are checked, and keeps for
 * each moment the ids whose conditions hold. Init fills the lists and ties the three special
 * moments to world events, while Update checks the remaining list in the town view. Both ways lead
 * to CheckEvents, which asks CheckEvent about each id and puts the result into executableEventIds.
 * Until Init has run the lists are empty and no event is found.
 */
using System.Runtime.InteropServices;

namespace Town;

/// <summary>Finds the events that may run now. The play form runs them.</summary>
public partial class EventSystem : BaseSystem, IInitSystem, IUpdateSystem
{
    public const int EVENT_CHECK_EVERY_FRAME = 0;
    public const int EVENT_CHECK_AFTER_BUILD = 1;
    public const int EVENT_CHECK_AFTER_HUMAN_MOVE = 2;
    public const int EVENT_CHECK_AFTER_JOB_CHANGE = 3;
    public const int EVENT_CHECK_END = 4;

    const int FirstChecks = 5;
    const int FullCheck = 100;

    /// <summary>
    /// Indexed by the kind of check, so the order must follow the EVENT_CHECK numbers. Place 0 only
    /// fills the gap, as Init starts its loop at 1.
    /// </summary>
    static readonly int[] MomentFlags = [0, EventData.FLAG_CHECK_AFTER_BUILD, EventData.FLAG_CHECK_AFTER_HUMAN_MOVE, EventData.FLAG_CHECK_AFTER_JOB_CHANGE];

    readonly List<int> held_ = [];
    List<int>[] checkingEventIds_ = [[], [], [], []];
    int loopCounter_;

    /// <summary>By the moment of the check, the events whose conditions held.</summary>
    public int[][] executableEventIds { get; set; } = [[], [], [], []];

    public void Init(World world)
    {
        checkingEventIds_ = [[], [], [], []];
        foreach (var record in Data.eventData)
        {
            if (record is not { termScript.Length: > 0 } || record.onceLimit && record.isExecuted)
                continue;
            // An event with two moment flags goes into two lists; one with none is left to the
            // check in Update.
            bool moment = false;
            for (int kind = EVENT_CHECK_AFTER_BUILD; kind < EVENT_CHECK_END; kind++)
                if (record.Check(MomentFlags[kind]))
                {
                    checkingEventIds_[kind].Add(record.id);
                    moment = true;
                }
            if (!moment)
                checkingEventIds_[EVENT_CHECK_EVERY_FRAME].Add(record.id);
        }
        world.AddEventHandler<object>(EventType.PlaceMapChips, _ => CheckEvents(EVENT_CHECK_AFTER_BUILD, true));
        world.AddEventHandler<object>(EventType.ReplaceMapChips, _ => CheckEvents(EVENT_CHECK_AFTER_BUILD, true));
        world.AddEventHandler<Entity>(EventType.AddHuman, OnAddHuman);
        world.AddEventHandler<object>(EventType.JobChange, _ => CheckEvents(EVENT_CHECK_AFTER_JOB_CHANGE, true));
    }

    void OnAddHuman(Entity person)
    {
        if (!person.human.isTourism())
            CheckEvents(EVENT_CHECK_AFTER_HUMAN_MOVE, true);
    }

    public bool NeedsUpdate(int frameCount) => enabled && frameCount == 0 && formMan_?.GetCurrentForm() is TownView;

    public void Update(int frameCount)
    {
        // The remainder turns int.MaxValue into 0, so the counter cannot overflow. The earliest
        // check comes at 6 and the earliest full one at 100.
        loopCounter_ = (loopCounter_ + 1) % int.MaxValue;
        if (apdat_.frmGame_ is { state_: 0 } && loopCounter_ > FirstChecks && !apdat_.debugMode)
            CheckEvents(EVENT_CHECK_EVERY_FRAME, loopCounter_ % FullCheck == 0);
    }

    public void CheckEvents(int checkType, bool allCeck)
    {
        // held_ is reused by the next check, so a changed result is copied into a new array and an
        // array that a reader already holds stays as it was.
        held_.Clear();
        foreach (int id in checkingEventIds_[checkType])
            if (CheckEvent(id, allCeck))
                held_.Add(id);
        // Checked in every step, and hardly ever different from before.
        if (!executableEventIds[checkType].AsSpan().SequenceEqual(CollectionsMarshal.AsSpan(held_)))
            executableEventIds[checkType] = [.. held_];
    }

    /// <summary>
    /// Range and null are tested before the record is used. In a partial check only events with
    /// FLAG_EVERY_CHECK can pass, so the others are listed by a full check and drop out at the next
    /// partial one.
    /// </summary>
    public bool CheckEvent(int id, bool allCheck) =>
        Lib.CheckLength(Data.eventData, id) && Data.eventData[id] is { } record && (allCheck || record.Check(EventData.FLAG_EVERY_CHECK))
        && apdat_.CheckEvntTownFlag(id) && apdat_.CheckTerm(id, allCheck);
}
