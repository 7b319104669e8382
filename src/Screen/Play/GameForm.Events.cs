namespace Town;

// Events, and what waits until the town is in normal play.
public sealed partial class GameForm
{
    const int FirstEvents = 5;
    const int NoEvent = -1;
    const int FullCheck = 100;

    /// <summary>Events that wait for the main state: an id, or an id with the cell that the camera goes to first.</summary>
    public readonly List<int[]> stackEvents_ = [];

    readonly List<DelayForm> delayForms_ = [];

    /// <summary>Ten seconds.</summary>
    const int RemarkFrames = 200;

    /// <summary>Frames since a window, or work on the map, has last ended.</summary>
    int freeFrames_;

    /// <summary>The last pass over the events showed a window.</summary>
    bool continuityCheckEvent_;

    public override void AddStackEvent(int id) => AddStackEvent([id]);
    public override void AddStackEvent(int id, int x, int y) => AddStackEvent([id, x, y]);

    void AddStackEvent(int[] entry)
    {
        if (!stackEvents_.Exists(other => other[0] == entry[0]))
            stackEvents_.Add(entry);
    }

    public override void AddDelayForm(FormBase form, int delay)
    {
        // Exchanges with the server add theirs from the loader thread.
        lock (delayForms_)
            delayForms_.Add(new DelayForm(form, delay));
    }

    void ShowDelayForms()
    {
        lock (delayForms_)
            for (int i = 0; i < delayForms_.Count; i++)
            {
                if (--delayForms_[i].Delay >= 0)
                    continue;
                Push(delayForms_[i].Form);
                delayForms_.RemoveAt(i--);
            }
    }

    /// <returns>True when the frame ends with it.</returns>
    bool TakeStackEvent()
    {
        if (state_ == STATE_CAMERA_SCROLL)
        {
            updateStaticRenderCount_ = 1;
            if (CameraScrollSystem.duringCamera_)
                return false;
            ChangeState(STATE_MAIN);
            if (stackEvents_.Count > 0)
                RunStackEvent();
            return false;
        }
        if (state_ != STATE_MAIN || stackEvents_.Count == 0 || stackEvents_.FindIndex(entry => !Waits(entry[0])) is not (>= 0 and var next))
            return false;
        if (next > 0)
        {
            // Events that can't wait overtake those that can.
            var entry = stackEvents_[next];
            stackEvents_.RemoveAt(next);
            stackEvents_.Insert(0, entry);
        }
        if (stackEvents_[0] is [_, var x, var y])
        {
            CameraScrollSystem.SetScrollCamera(x, y, -1);
            ChangeState(STATE_CAMERA_SCROLL);
        }
        else
        {
            RunStackEvent();
        }
        return true;
    }

    void RunStackEvent()
    {
        int id = stackEvents_[0][0];
        stackEvents_.RemoveAt(0);
        if (id != NoEvent)
            apdat_.ExecEvent(id);
    }

    /// <summary>Remarks don't follow at the heels of another window.</summary>
    bool Waits(int id) => freeFrames_ < RemarkFrames && Lib.CheckLength(Data.eventData, id) && Data.eventData[id]?.Check(EventData.FLAG_REMARK) == true;

    /// <summary>Runs the events whose conditions hold until one of them shows a window.</summary>
    /// <returns>True when the frame ends with it.</returns>
    bool RunEvents()
    {
        if (apdat_.IsFirstExecEvent(AppData.EVENT_FIRST_GAME_START))
        {
            OpenGame();
            return true;
        }
        if (World.world.HasSystem(typeof(EventSystem)))
            foreach (int[] ids in World.world.GetSystem<EventSystem>().executableEventIds)
                foreach (int id in ids)
                    if (!Waits(id) && Show(apdat_.ExecEvent(id)))
                        return continuityCheckEvent_ = true;
        if (IsMainMode())
            apdat_.UpdateDelayEvents();
        if (loopCounter_ % FullCheck == 0 || continuityCheckEvent_)
            apdat_.eventCheckTownChange_ = false;
        continuityCheckEvent_ = false;
        return false;
    }

    /// <summary>The first event of a town, told at its first shop. The station at the edge is none.</summary>
    void OpenGame()
    {
        foreach (var building in BuildingSystem.GetBuildingList())
            if (building.mapChip.GetData() is { type: MapChipData.TYPE_BUILDING } chip && chip.IsIndustry())
            {
                AddStackEvent(AppData.EVENT_FIRST_GAME_START, building.cell.xi, building.cell.yi);
                return;
            }
        apdat_.ExecEvent(AppData.EVENT_FIRST_GAME_START);
    }

    /// <summary>Events that ran in a net town count in the home town, too.</summary>
    void CountNetTownEvents()
    {
        if (!IsMainMode() || apdat_.netTownExeEvent_.Count == 0)
            return;
        foreach (int id in apdat_.netTownExeEvent_)
            if (Lib.CheckLength(Data.eventData, id))
                Data.eventData[id]?.AddExeCount();
        apdat_.netTownExeEvent_.Clear();
    }
}
