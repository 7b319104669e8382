namespace Town;

/// <summary>Writing and loading the system save.</summary>
public sealed partial class AppData
{
    const int SaveFormat = 1;

    readonly object SaveSystemLockObj_ = new();

    /// <summary>The player has had the saves deleted.</summary>
    volatile bool isForgotten_;

    /// <summary>
    /// Writes the system save and its mirror. The record that was there becomes the previous save first, but only if it still loads:
    /// a damaged one never replaces a good one.
    /// </summary>
    protected override void OnSaveSystem()
    {
        lock (SaveSystemLockObj_)
        {
            if (isForgotten_)
                return;
            if (TownView.IsNetMode())
                TakePurseAlong();
            PackSystem();
            byte[] data = sysSave_.ToByteArray();
            using var store = RecordStore.OpenRecordStore(RS_SYSTEM);
            byte[] stored = store.Encode(data);
            if (IsStored(RSSYS_SYSSAVE) && IsStored(RSSYS_SYSSAVE_MIRROR) && store.GetRecordSize(RSSYS_SYSSAVE_BACKUP) > 0)
                return;
            KeepPrevious(store, RSSYS_SYSSAVE, RSSYS_SYSSAVE_BACKUP, NewSystemSave);
            store.WriteEncoded(RSSYS_SYSSAVE, stored);
            store.WriteEncoded(RSSYS_SYSSAVE_MIRROR, stored);
            Log.Println("system save size = " + data.Length + "byte");

            // Nothing has changed: the disk would be busy for nothing, and the previous save would be lost.
            bool IsStored(int record) => store.ReadEncoded(record).AsSpan().SequenceEqual(stored);
        }
    }

    /// <summary>Brings into the system save what is kept elsewhere while the game runs.</summary>
    void PackSystem()
    {
        if (VeltaService.GetInstance().IsInit())
            sysSave_.bins![SYSSAVEB_VELTA_SERVICE] = VeltaService.GetInstance().Write();
        sysSave_.bins![SYSSAVEB_NET_TOWN] = SerializeNetTown();
        sysSave_.bins[SYSSAVEB_MAIL] = messageSerialize();
        if (GetSysSaveI(SYSSAVEI_FIRST_VERSION) == -1)
            SetSysSaveI(SYSSAVEI_FIRST_VERSION, APPLI_VERSION);
        sysSave_.bins[SYSSAVEB_GET_TIME_LOG] = SerializeGetTimeLog();
    }

    static void KeepPrevious(RecordStore store, int record, int backup, Func<Property> defaults)
    {
        try
        {
            // At the first start there is none yet.
            if (store.ReadRecord(record) is not { Length: > 0 } data)
                return;
            defaults().Load(data);
            store.WriteRecord(backup, data);
        }
        catch (Exception e)
        {
            Log.Info("previous save not kept", e);
        }
    }

    /// <summary>
    /// Loads the system save, from record 0 without data. False when there is no record at all. A failure leaves the system save that was
    /// there before.
    /// </summary>
    public bool LoadSystem(byte[]? data)
    {
        if (data == null)
        {
            using var store = RecordStore.OpenRecordStore(RS_SYSTEM);
            if (store.GetNumRecords() <= 0)
                return false;
            data = store.ReadRecord(RSSYS_SYSSAVE) ?? [];
        }
        NewSystemSave().Load(data); // fails before anything is replaced
        InitSystemSaveData();
        sysSave_.Load(data);
        ReadSlot(sysSave_, SYSSAVEB_NET_TOWN, DeserializeNetTown);
        ReadSlot(sysSave_, SYSSAVEB_MAIL, messageDeserialize);
        ReadSlot(sysSave_, SYSSAVEB_GET_TIME_LOG, DeserializeGetTimeLog);
        return true;
    }

    /// <summary>Goes back to the system save as it was written last, together with the town.</summary>
    public void ForgetUnsaved()
    {
        try
        {
            LoadSystem(null);
        }
        catch (Exception e)
        {
            Log.Info("the system save was not read again", e);
        }
    }

    public void InitSystemSaveData()
    {
        sysSave_ = NewSystemSave();
        if (Config.MUTE_SE && platform_.StartsWith("ap", StringComparison.Ordinal))
            SetSysSaveI(SYSSAVEI_SE_LEVEL, 0);
    }

    /// <summary>After the records were deleted: nothing of them may be written again before the program ends.</summary>
    public void ForgetSaves()
    {
        isForgotten_ = true;
        save_ = null;
        InitSystemSaveData();
    }

    static void ReadSlot(Property save, int slot, Action<InputStream> read)
    {
        if (save.bins![slot] is not { Length: > 0 } data)
            return;
        using var stream = new ByteArrayInputStream(data);
        read(stream);
    }
}
