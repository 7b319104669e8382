namespace VeltaLibrary;

public partial class RecordStore
{
    /// <summary>Fewer names than this are no record files to move.</summary>
    const int FewestNamesToMove = 4;

    public static bool IsSupportsBackup() =>
        !usePreference_ && Config.APPLI_TYPE is Config.APPLITYPE_ANDROID or Config.APPLITYPE_IPHONE;

    /// <summary>Copies the stored record beside itself; false when there is nothing to copy.</summary>
    public static bool Backup(int rsId, int rcId)
    {
        if (!IsSupportsBackup() || RootStorage.Read(GetFileName(rsId, rcId)) is not { Length: > 0 } stored)
            return false;
        RootStorage.Write(GetBackupFileName(rsId, rcId), stored);
        return true;
    }

    public static bool ExistBackup(int rsId, int rcId) => IsSupportsBackup() && RootStorage.Exists(GetBackupFileName(rsId, rcId));

    /// <summary>Puts the copy back in the record's place and removes it.</summary>
    public static bool Restore(int rsId, int rcId)
    {
        string backup = GetBackupFileName(rsId, rcId);
        if (!IsSupportsBackup() || RootStorage.Read(backup) is not { Length: > 0 } stored)
            return false;
        RootStorage.Write(GetFileName(rsId, rcId), stored);
        RootStorage.Delete(backup);
        return true;
    }

    /// <summary>Copies a record as it is stored, also one whose checksum is wrong.</summary>
    public static void CopyStored(int rsId, int from, int to)
    {
        if (RootStorage.Read(GetFileName(rsId, from)) is { } stored)
            RootStorage.Write(GetFileName(rsId, to), stored);
    }

    /// <summary>All records of store 0 as one block: a flag for compression, then pairs of number and data.</summary>
    public static byte[] ReadAllRecords(int[]? exclude, bool compress)
    {
        using var store = OpenRecordStore(0);
        var body = new ByteArrayOutputStream();
        for (int rcId = 0; rcId < store.GetNumRecords(); rcId++)
        {
            if (exclude != null && exclude.Contains(rcId))
                continue;
            StreamUtil.WriteInt(body, rcId);
            StreamUtil.Write(body, store.ReadRecord(rcId), true);
        }
        byte[] bytes = body.ToByteArray();
        return [(byte)(compress ? 1 : 0), .. compress ? Compressor.Compress(bytes) : bytes];
    }

    /// <summary>Writes such a block back. The whole of it is checked before the first record changes.</summary>
    public static void WriteAllRecords(byte[] data)
    {
        var records = ReadPairs(data);
        using var store = OpenRecordStore(0);
        foreach (var (rcId, content) in records)
        {
            while (store.GetNumRecords() <= rcId)
                store.AddRecord(0);
            store.WriteRecord(rcId, content);
        }
    }

    static List<(int RcId, byte[] Data)> ReadPairs(byte[] data)
    {
        var records = new List<(int, byte[])>();
        try
        {
            byte[] body = data[1..];
            if (data[0] == 1)
                body = Compressor.Expand(body);
            using var stream = new ByteArrayInputStream(body);
            while (stream.Available() > 0)
            {
                int rcId = StreamUtil.ReadInt(stream);
                byte[]? content = StreamUtil.Read(stream, true);
                if (rcId is < 0 or >= RecordsPerStore || content == null)
                    throw new IllegalFileException($"record number {rcId} of {content?.Length ?? -1} bytes");
                records.Add((rcId, content));
            }
        }
        catch (Exception e) when (e is not IllegalFileException)
        {
            throw new IllegalFileException("the block of all records is damaged: " + e.Message);
        }
        return records;
    }

    /// <summary>Moves records kept as preferences to files. A record that is there already stays.</summary>
    public static void PreferencesToFile()
    {
        if (usePreference_)
            return;
        Move(VeltaPlugin.GetPreferenceKeys(), VeltaPlugin.GetPreference, RootStorage.Exists, RootStorage.Write, VeltaPlugin.RemovePreference);
    }

    /// <summary>Moves record files to the preferences. A record that is there already stays.</summary>
    public static void FileToPreferences()
    {
        if (!usePreference_)
            return;
        Move(RootStorage.GetFiles() ?? [], RootStorage.Read, VeltaPlugin.GetPreferenceKeys().Contains, VeltaPlugin.PutPreference, RootStorage.Delete);
    }

    static void Move(string[] names, Func<string, byte[]?> read, Func<string, bool> exists, Action<string, byte[]> write, Action<string> remove)
    {
        if (names.Length < FewestNamesToMove)
            return;
        foreach (string name in names)
        {
            if (!TryGetNumber(name, out int number))
                continue;
            try
            {
                string target = GetFileName(number / RecordsPerStore, number % RecordsPerStore);
                if (!exists(target) && read(name) is { Length: > 0 } stored)
                    write(target, stored);
                remove(name);
            }
            catch (Exception e)
            {
                Log.Info(e);
            }
        }
    }
}
