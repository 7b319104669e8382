namespace Town;

/// <summary>The master tables and the start of a new game.</summary>
public sealed partial class AppData
{
    /// <summary>Devices up to this level start with the faster drawing.</summary>
    const int OldDevice = 17;

    /// <summary>Loads the master tables. <paramref name="loadCnt"/> rises with each finished table.</summary>
    public void LoadXls(ref int loadCnt)
    {
        byte[] data = RecordStore.ReadRecord(RS_RESOURCE, RSRES_XLS) ?? [];
        try
        {
            using var archive = new JarInflater(data);
            Data.instance.Load(archive, ref loadCnt);
        }
        catch (Exception e)
        {
            Log.Info("xls load err : -1, line = -1", e);
            throw;
        }
        InitGameData();
        freshTables_ = PackTables();
        Log.Println("xls load complete.");
    }

    /// <summary>The progress of all saved tables as they were loaded; null when they did not come from the archive.</summary>
    Property? freshTables_;

    Property PackTables()
    {
        var tables = NewGameSave();
        foreach (var (_, slot) in GetDataList())
            tables.bins![slot] = Pack(os => PackSave(slot, os));
        return tables;
    }

    /// <summary>
    /// The reset of a new game leaves what some tables have found: that of a town played before in this run must not show up in the next one.
    /// </summary>
    void ForgetProgress()
    {
        if (freshTables_ == null)
            return;
        ReadOwn(() => DeserializeData(GetDataList(), freshTables_, false));
    }

    /// <summary>Takes the progress of all saved tables back to that of a new game.</summary>
    public void InitGameData()
    {
        foreach (var (table, _) in GetDataList())
            foreach (BaseData? record in table)
                record?.NewGame();
        delayEvents_ = new Vector<DelayEvent>();
    }

    public void InitImageAtlas(bool clearHint) => ImageAtlasManager.GetInstance().SetEnable(true);

    /// <summary>Starts a town in a slot. The first game save writes it; the system save is written here.</summary>
    public bool NewGame(int mapDataId, bool firstGame)
    {
        currentSaveSlot_ = mapDataId;
        SetSysSaveI(SYSSAVEI_CURRENT_SAVE, mapDataId);
        SaveSystem();

        save_ = NewGameSave();
        SetSaveS(SAVES_NAME, "");
        SetSaveI(SAVEI_TIME, Lib.ConvertHourToTime(0));
        SetSaveI(SAVEI_NET_TOWN_TIME, Lib.ConvertHourToTime(0));
        ForgetProgress();
        InitGameData();
        ForgetTown();
        VeltaService.GetInstance().NewGame(false);

        endTalkFlag_ = false;
        challengeEventId_ = -1;
        netTownRanking_ = -1;
        netEventAddBuilding_ = new int[200];
        netMapPersonInfo_ = [];
        netTownGains_ = NetTownGains.None;

        SetSaveI(SAVEI_QUALITY, VeltaPlugin.GetSDK() <= OldDevice ? PRIORITY_PERFORMANCE : PRIORITY_DRAW);
        canvas_?.SetLinearFilterEnable(false);

        long now = GetTimeMillis();
        if (GetSysSaveL(SYSSAVEL_BEGIN_TIME_MILLIS) == 0)
        {
            SetSysSaveL(SYSSAVEL_BEGIN_TIME_MILLIS, now);
            SetSysSaveL(SYSSAVEL_PLAY_TIME_MILLIS, 0);
        }
        SetSysSaveL(SYSSAVEL_FIRST_BOOT_TIME_MILLIS, now);
        SetSysSaveL(SYSSAVEL_PLAY_TIME_FRAME, 0);
        for (int menu = 0; menu < SubForm.NEW_MENU_STATES.Length; menu++)
            if ((int)SubForm.NEW_MENU_STATES[menu][2] == 0)
                SetMenuNewState(menu, true);
        return true;
    }

    /// <summary>Clears the fields whose values belong to the save of a town: those of the old town must not go into the new one.</summary>
    void ForgetTown()
    {
        partlyLoaded_ = false;
        heroData_ = null;
        pvpTownBattleList_ = [];
        pvpTownBattleHistory_ = [];
        pvpTownBattleLogCheckTime_ = 0;
        pvpTownBattleUpdateTime_ = 0;
        pvpTownBattleVsIndex_ = -1;
    }

    /// <summary>The tables whose progress the game save carries, each with its slot. Tables that are not loaded are left out.</summary>
    public List<(BaseData?[] Table, int Slot)> GetDataList()
    {
        (BaseData?[]? Table, int Slot)[] list =
        [
            (Data.groupAreaData, SAVEB_AREA_GROUP),
            (Data.itemData, SAVEB_ITEM_DATA),
            (Data.charaData, SAVEB_CHARA),
            (Data.buildingData, SAVEB_BUILDING),
            (Data.eventData, SAVEB_EVENT),
            (Data.jobData, SAVEB_JOB),
            (Data.mapChipData, SAVEB_CHIP),
            (Data.townEventData, SAVEB_TOWN_EVENT),
            (Data.trophyData, SAVEB_TROPHY_DATA),
            (Data.tutorialData, SAVEB_TUTORIAL_DATA),
            (Data.newsData, SAVEB_NEWS_DATA),
            (Data.combinationData, SAVEB_COMBINATION),
            (Data.missionData, SAVEB_MISSION),
            (Data.shopData, SAVEB_SHOP),
            (Data.noticeBoardData, SAVEB_NOTICE_BOARD),
            (Data.animalData, SAVEB_ANIMAL),
            (Data.vehicleData, SAVEB_VEHICLE),
            (Data.treasureData, SAVEB_TREASURE),
            (Data.townRankData, SAVEB_TOWN_RANK),
            (Data.contestData, SAVEB_CONTEST),
            (Data.loginBonusData, SAVEB_LOGIN_BONUS),
            (Data.heroChangeData, SAVEB_HERO_CHANGE),
        ];
        var loaded = new List<(BaseData?[], int)>(list.Length);
        foreach (var (table, slot) in list)
            if (table != null)
                loaded.Add((table, slot));
        return loaded;
    }

    /// <summary>No table is shared between towns.</summary>
    public List<(BaseData?[] Table, int Slot)> GetShareDataList() => [];

    public void LoadShareData() => DeserializeData(GetShareDataList(), sysSave_, true);

    public void ShareGameData()
    {
        foreach (var (table, _) in GetDataList())
            foreach (BaseData? record in table)
                record?.Share();
    }
}
