using System.Globalization;

namespace Town;

/// <summary>Writing and loading the save of the town.</summary>
public sealed partial class AppData
{
    /// <summary>A load has failed or is under way: nothing may write over the save that it came from.</summary>
    bool partlyLoaded_;

    /// <summary>The mark of the file that this run has loaded or written last.</summary>
    long lastSave_;

    /// <summary>The saves written so far; a failure tells it.</summary>
    internal int saveLine_;

    /// <summary>Saves the game now.</summary>
    public void SyncSaveGame()
    {
        if (!TownView.IsNetMode())
            SaveGame(false, true);
    }

    protected override void OnSaveGame(bool auto)
    {
        if (auto && debugAutoSaveInvalid)
            return;
        if (partlyLoaded_)
            throw new InvalidOperationException("The town was not loaded whole: it is not saved.");
        if (TownView.IsNetMode())
        {
            SaveSystem();
            return;
        }
        World.world.entityManager.UpdateSerializationEntities();
        try
        {
            _saveGame(auto);
        }
        catch (OutOfMemoryException)
        {
            Log.Println("------ oom save ------");
            Lib.AllUnuseImage();
            Lib.Gc();
            _saveGame(auto);
        }
    }

    void _saveGame(bool auto) => SaveGame(auto, Save, PackSave, PreSaveGameData, PostSaveGame, PrePackSave, true);

    /// <summary>Keeps the save that is there as the previous one, if it still loads.</summary>
    void PreSaveGameData()
    {
        using var store = RecordStore.OpenRecordStore(RS_SYSTEM);
        // What this run has loaded, or written itself, needs no trial, and its mirror saves a copy of several megabytes: it is written anew anyway.
        if (lastSave_ != 0 && store.IsCopied(RSSYS_SAVE1, RSSYS_SAVE1_MIRROR, lastSave_))
            store.MoveRecord(RSSYS_SAVE1_MIRROR, RSSYS_SAVE1_BACKUP);
        else
            KeepPrevious(store, RSSYS_SAVE1, RSSYS_SAVE1_BACKUP, NewGameSave);
    }

    void PrePackSave()
    {
        SetSaveI(SAVEI_SAVEDATA_VERSION, SaveFormat);
        SetSaveI(SAVEI_SAVEDATA_APPLI_VERSION, APPLI_VERSION);
        SetSaveL(SAVEL_SAVEDATA_DATE, GetTime());
        SetSysSaveL(SYSSAVEL_TOWN_SAVES, GetSysSaveL(SYSSAVEL_TOWN_SAVES) + 1);
    }

    void PackSave(int id, ByteArrayOutputStream os)
    {
        switch (id)
        {
            case SAVEB_VELTA_SERVICE:
                os.Write(VeltaService.GetInstance().WriteGame());
                break;
            case SAVEB_WORLD:
                World.world.Serialize(os);
                break;
            case SAVEB_HERO_CHARA:
                if (GetHeroChara(true) is { } hero)
                    os.Write(PackHero(hero));
                break;
            case SAVEB_DELAY_EVENTS:
                StreamUtil.WriteInt(os, delayEvents_.Size());
                foreach (DelayEvent delay in delayEvents_)
                    delay.Serialize(os);
                break;
            case SAVEB_PVP_TOWN_BATTLE:
                os.Write(SerializePvPTownBattleData());
                break;
            case SAVEB_MOMENT:
                os.Write(PackMoment());
                break;
            default:
                foreach (var (table, slot) in GetDataList())
                    if (slot == id)
                        WriteTable(os, table, static (record, os) =>
                        {
                            record.Serialize(os);
                            record.SerializeExtra(os);
                        });
                break;
        }
    }

    void PostSaveGame(ByteArrayOutputStream data)
    {
        long now = GetTimeMillis();
        SetSysSaveL(SYSSAVEL_PLAY_TIME_MILLIS, GetSysSaveL(SYSSAVEL_PLAY_TIME_MILLIS) + now - GetSysSaveL(SYSSAVEL_BEGIN_TIME_MILLIS));
        SetSysSaveL(SYSSAVEL_BEGIN_TIME_MILLIS, now);
        Log.Println("save data version = " + GetSaveI(SAVEI_SAVEDATA_VERSION));

        using (var store = RecordStore.OpenRecordStore(RS_SYSTEM))
        {
            var stored = store.Encode(data);
            store.WriteEncoded(currentSaveSlot_ + 1, stored);
            store.WriteEncoded(RSSYS_SAVE1_MIRROR, stored);
            lastSave_ = RecordStore.GetMark(stored[0].Span);
        }
        KeepPurseAtHome();
        SetSysSaveI(SYSSAVEI_LAST_SAVE_SLOT, currentSaveSlot_);
        AnnounceTown();

        saveLine_++;
        if (!Config.PRINT)
            return;
        double kilobytes = data.Size() / 1024.0;
        Log.Println(string.Create(CultureInfo.InvariantCulture, $"save:{data.Size()}bytes ({kilobytes:0.00}KB ({kilobytes / 1024:0.00}MB))"));
        Log.Println("save count max = " + saveLine_);
    }

    /// <summary>The system save tells the title which town there is.</summary>
    internal void AnnounceTown()
    {
        SetSysSaveI(SYSSAVEI_SAVE_DATE, GetSaveI(SAVEI_WEEK) + GetSysSaveI(SYSSAVEI_YEAR) * 10_000 + GetSaveI(SAVEI_MONTH) * 100);
        SetSysSaveS(SYSSAVES_SAVE_MONEY, GetMoney().ToString(CultureInfo.InvariantCulture));
        SetSysSaveS(SYSSAVES_SAVE_NAME, GetSaveS(SAVES_NAME));
        SaveSystem();
    }

    public void LoadGame(byte[]? data) => LoadGame(0, data);

    /// <summary>
    /// Loads a town, from the slot's record without data. After a failure the game holds a partly loaded town: the caller loads another
    /// copy or drops it, and must not save it.
    /// </summary>
    public void LoadGame(int slot, byte[]? data)
    {
        SaveSystem();
        LoadSystem(null);

        partlyLoaded_ = true;
        int step = 0;
        try
        {
            long file = 0;
            using var town = data != null ? new ByteArrayInputStream(data) : OpenTown(slot, out file);
            save_ = NewGameSave();
            save_.Load(town);
            step++;
            Log.Println("セーブデータバージョン = " + GetSaveI(SAVEI_SAVEDATA_VERSION));
            ForgetProgress();
            DeserializeData(GetDataList(), save_, false);
            step++;
            World.ResetWorld(); // nothing of another town, or of a load that failed, may stay
            ReadSlot(save_, SAVEB_WORLD, World.world.Deserialize);
            if (!World.world.isLoaded)
                throw new InvalidDataException("The save holds no town that can be read.");
            step++;
            VeltaService.GetInstance().LoadGame(save_.bins![SAVEB_VELTA_SERVICE]);
            step++;
            heroData_ = null; // that of another town must not go into this one
            GetHeroChara(false);
            step++;
            SetSysSaveL(SYSSAVEL_BEGIN_TIME_MILLIS, GetTimeMillis());
            step++;
            delayEvents_ = new Vector<DelayEvent>();
            ReadSlot(save_, SAVEB_DELAY_EVENTS, ReadDelayEvents);
            step++;
            ReadSlot(save_, SAVEB_PVP_TOWN_BATTLE, DeserializePvPTownBattleData);
            ChangeResolution();
            step++;
            SetSysSaveI(SYSSAVEI_IMAGE_ATLAS_ENABLE, GetSaveI(SAVEI_QUALITY) == PRIORITY_DRAW ? 1 : 0);
            LoadMoment(save_.bins![SAVEB_MOMENT]);
            lastSave_ = file;
        }
        catch (Exception e)
        {
            Log.Info("load err = " + step, e);
            World.ResetWorld(); // half a town must not live on
            throw;
        }
        save_.DisposeBin();
        partlyLoaded_ = false;
    }

    /// <summary>Whether that version or a later one has saved the town that is being loaded. Older saves end before the fields that it added.</summary>
    public bool IsSavedSince(int version) => GetSaveI(SAVEI_SAVEDATA_APPLI_VERSION) >= version;

    /// <summary>Reads what this run has written itself: it has all fields, whatever version has saved the town.</summary>
    internal void ReadOwn(Action read)
    {
        int version = GetSaveI(SAVEI_SAVEDATA_APPLI_VERSION);
        SetSaveI(SAVEI_SAVEDATA_APPLI_VERSION, APPLI_VERSION);
        try
        {
            read();
        }
        finally
        {
            SetSaveI(SAVEI_SAVEDATA_APPLI_VERSION, version);
        }
    }

    static ByteArrayInputStream OpenTown(int slot, out long mark)
    {
        using var store = RecordStore.OpenRecordStore(RS_SYSTEM);
        byte[] stored = store.ReadEncoded(slot + 1);
        mark = RecordStore.GetMark(stored);
        return store.Open(slot + 1, stored);
    }

    public void OnGameLoaded() { }

    void ReadDelayEvents(InputStream stream)
    {
        for (int count = StreamUtil.ReadInt(stream); count > 0; count--)
        {
            var delay = new DelayEvent();
            delay.Deserialize(stream);
            delayEvents_.Add(delay);
        }
    }

    static byte[] Pack(Action<ByteArrayOutputStream> write)
    {
        using var os = new ByteArrayOutputStream();
        write(os);
        return os.TakeByteArray();
    }
}
