namespace Town;

/// <summary>Runs events.</summary>
public sealed partial class AppData
{
    /// <summary>Full re-checks may raise one another; the chain ends at this link.</summary>
    const int RecheckMax = 4;

    int EventExeLoop_;

    /// <summary>Runs one event, whatever its conditions say, and returns the window of its last command.</summary>
    public SubForm? ExecEvent(int id, int[]? argi, string arg, Entity? person)
    {
        if (!Lib.CheckLength(Data.eventData, id))
        {
            Log.Println($"ID[{id}] のイベントのサイズが 0 です。");
            return null;
        }
        if (Data.eventData[id] is not { } record)
        {
            Log.Println($"ID[{id}] のイベントは、null です。");
            return null;
        }
        if (!CheckEvntTownFlag(id) || record.onceLimit && record.isExecuted)
            return null;
        record.AddExeCount();
        if (TownView.IsNetMode())
            netTownExeEvent_.Add(id);
        if (record.execScript is not { Length: > 0 })
            Log.Println($"ID[{id}] の実行イベントは存在しません。");

        int outer = faults_.EventId;
        faults_.EventId = id;
        try
        {
            return ExecuteScript(record.execScript, argi, 0, arg, person);
        }
        finally
        {
            faults_.EventId = outer;
        }
    }

    public SubForm? ExecEvent(int id) => ExecEvent(id, null, "", null);

    /// <summary>Tests all events in the order of their ids and runs those that may run, until one shows a window.</summary>
    public SubForm? ExecEvent(bool allCheck, bool reCheck)
    {
        if (!reCheck)
            return RunEvents(allCheck);
        EventExeLoop_++;
        try
        {
            if (EventExeLoop_ < RecheckMax)
                return RunEvents(allCheck);
            Log.Info(Language.LT("ｲﾍﾞﾝﾄﾁｪｯｸがﾙｰﾌﾟしています!!"));
            return null;
        }
        finally
        {
            EventExeLoop_--;
        }
    }

    SubForm? RunEvents(bool allCheck)
    {
        for (int id = 0; id < Data.eventData.Length; id++)
        {
            if (Data.eventData[id] is not { } record || !allCheck && !record.Check(EventData.FLAG_EVERY_CHECK))
                continue;
            if (CheckEvntTownFlag(id) && CheckTerm(id, allCheck) && ExecEvent(id) is { } window)
                return window;
        }
        return null;
    }

    /// <summary>Whether the event may run in the town on screen.</summary>
    public bool CheckEvntTownFlag(int id)
    {
        var record = Data.eventData[id];
        if (!TownView.IsNetMode())
            return record.Check(EventData.FLAG_MAIN_TOWN);
        return NetTownSystem.nowEvent?.eventSetting switch
        {
            0 => record.Check(EventData.FLAG_NET_TOWN_NORMAL),
            1 => record.Check(EventData.FLAG_NET_TOWN_EDO),
            2 => record.Check(EventData.FLAG_NET_TOWN_OFFICE),
            3 => record.Check(EventData.FLAG_NET_TOWN_SCHOOL),
            4 => record.Check(EventData.FLAG_NET_TOWN_FANTASY),
            5 => record.Check(EventData.FLAG_NET_TOWN_PRIMITIVE),
            _ => false,
        };
    }

    public bool IsFirstExecEvent(int id) => Lib.CheckLength(Data.eventData, id) && !Data.eventData[id].isExecuted;

    /// <summary>
    /// Runs an event the first time its moment comes: at once, or with <paramref name="delay"/> from the play form's main state, after the camera
    /// has gone to the cell when one is given.
    /// </summary>
    public void FirstExecuteEvent(int id, bool delay, int x, int y)
    {
        if (debugMode || !IsFirstExecEvent(id) || !CheckEvntTownFlag(id))
            return;
        if (!delay)
            ExecEvent(id);
        else if (x == -1 && y == -1)
            frmGame_!.AddStackEvent(id);
        else
            frmGame_!.AddStackEvent(id, x, y);
    }
}
