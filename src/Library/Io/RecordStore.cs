using System.Buffers.Binary;

namespace VeltaLibrary;

/// <summary>
/// Numbered records in numbered stores. A record is a file that holds its checksum and its bytes, scrambled with a key.
/// Store 1 can be mapped to the game's resource archives.
/// </summary>
public partial class RecordStore : IDisposable
{
    public const int CRC_SIZE = 8;
    public const int RINFO_SIZE = 25;
    public const int RSINFO_SIZE = 8;
    public const int RSTORE_MAX = 5;
    public const int ADDR_EXIST_FLAG = -4;
    public const int ADDR_NUM_RECORDS = -8;

    const int ResourceStore = 1;
    const int RecordsPerStore = 1000;
    const int PieceSize = 32 * 1024;

    static Storage? rootStorage_;
    static string[]? resourceFiles_;
    static bool usePreference_;
    static RecordStoreListener? listener_;

    readonly int rsId_;
    readonly Storage storage_;
    readonly byte[]? encryptionKey_;

    internal RecordStore(int rsId, Storage storage, byte[]? encryptionKey)
    {
        rsId_ = rsId;
        storage_ = storage;
        encryptionKey_ = encryptionKey;
    }

    static Storage RootStorage => rootStorage_ ??= Storage.Open(Storage.MEDIA_RECORDSTORE, true, null)!;

    bool IsResource => IsResourceStore(rsId_);

    static bool IsResourceStore(int rsId) => rsId == ResourceStore && resourceFiles_ != null;

    /// <summary>Opens the folder of the records; again whenever the root folder of the configuration has changed.</summary>
    public static bool Setup()
    {
        rootStorage_ = Storage.Open(Storage.MEDIA_RECORDSTORE, true, null);
        return true;
    }

    public static bool CreateRecordStore() => Setup();

    public static RecordStore OpenRecordStore(int rsId) => OpenRecordStore(rsId, null, null);

    /// <summary>A store in the folder of another module, read and written with that module's key.</summary>
    public static RecordStore OpenRecordStore(int rsId, string? assemblyName, byte[]? encryptionKey)
    {
        var storage = string.IsNullOrEmpty(assemblyName) ? RootStorage : Storage.Open(Storage.MEDIA_RECORDSTORE, true, assemblyName)!;
        var store = new RecordStore(rsId, storage, encryptionKey);
        store.OfferTestData();
        return store;
    }

    public static void WriteRecord(int rsId, int rcId, byte[] data)
    {
        using var store = OpenRecordStore(rsId);
        store.WriteRecord(rcId, data);
    }

    public static byte[]? ReadRecord(int rsId, int rcId)
    {
        using var store = OpenRecordStore(rsId);
        return store.ReadRecord(rcId);
    }

    /// <summary>The name of a record: its store and three digits, or the archive that it is mapped to.</summary>
    public static string GetFileName(int rsId, int rcId)
    {
        if (!IsResourceStore(rsId))
            return $"{rsId}{rcId:D3}";
        string file = GetResourceFile(rcId) ?? "";
        return file.EndsWith(".dat", StringComparison.Ordinal) ? file : file + ".dat";
    }

    public static string GetBackupFileName(int rsId, int rcId)
    {
        string name = GetFileName(rsId, rcId);
        int dot = name.LastIndexOf('.');
        return name.Insert(dot < 0 ? name.Length : dot, "_backup");
    }

    public static void SetPreferenceMode(bool use) => usePreference_ = use && AndroidSide.IsPresent;
    public static void SetListener(RecordStoreListener? listener) => listener_ = listener;
    public static void SetResourceFiles(string[]? files) => resourceFiles_ = files;

    public static int CreateResource(string file)
    {
        resourceFiles_ = [.. resourceFiles_ ?? [], file];
        return resourceFiles_.Length - 1;
    }

    public static void RegistResource(int id, string file)
    {
        resourceFiles_ ??= [];
        if (id >= resourceFiles_.Length)
            Array.Resize(ref resourceFiles_, id + 1);
        resourceFiles_[id] = file;
    }

    public static string? GetResourceFile(int id) => resourceFiles_ != null && (uint)id < (uint)resourceFiles_.Length ? resourceFiles_[id] : null;

    /// <summary>The archive that a record is mapped to; null when there is none.</summary>
    public static ArchiveFile? OpenArchive(int rsId, int rcId) => IsResourceStore(rsId) ? AssetReader.OpenArchive(GetFileName(rsId, rcId)) : null;

    public static int GetRecordInfoSize() => RINFO_SIZE + RSINFO_SIZE;

    /// <summary>One more than the highest record number; gaps count.</summary>
    public int GetNumRecords()
    {
        if (IsResource)
            return 0;
        string[] names = usePreference_ ? VeltaPlugin.GetPreferenceKeys() : storage_.GetFiles() ?? [];
        char store = (char)('0' + rsId_);
        int count = 0;
        foreach (string name in names)
            if (name.Length > 0 && name[0] == store && TryGetNumber(Path.GetFileNameWithoutExtension(name), out int number))
                count = Math.Max(count, number % RecordsPerStore + 1);
        return count;
    }

    public bool ExistRecord(int rcId)
    {
        if (IsResource)
            return true;
        string name = GetFileName(rsId_, rcId);
        return usePreference_ ? VeltaPlugin.GetPreferenceKeys().Contains(name) : storage_.Exists(name);
    }

    /// <summary>Adds an empty record and returns its number.</summary>
    public int AddRecord(int size)
    {
        if (IsResource)
            return -1;
        int rcId = GetNumRecords();
        Put(GetFileName(rsId_, rcId), []);
        return rcId;
    }

    public int AddRecord(byte[] data)
    {
        int rcId = AddRecord(data.Length);
        WriteRecord(rcId, data);
        return rcId;
    }

    public void WriteRecord(int rcId, byte[] data) => WriteRecord(rcId, [data]);

    /// <summary>Stores the first array and takes it out of the caller's list, so that a large one can be freed early.</summary>
    public void WriteRecord(int rcId, byte[]?[] data)
    {
        if (IsResource)
            return;
        byte[] content = data[0]!;
        data[0] = null;
        WriteEncoded(rcId, Encode(content));
    }

    /// <summary>The bytes that the file of a record with this content holds: for one that is written more than once.</summary>
    public byte[] Encode(byte[] content)
    {
        byte[] stored = new byte[CRC_SIZE + content.Length];
        BinaryPrimitives.WriteInt64BigEndian(stored, CRC64.GetValue(content));
        content.CopyTo(stored, CRC_SIZE);
        Encrypter.Encode(stored, encryptionKey_ ?? Encrypter.CurrentKey);
        return stored;
    }

    /// <summary>The same for a large record, without a copy: it is scrambled where it lies, and the stream is of no more use.</summary>
    public Memory<byte>[] Encode(ByteArrayOutputStream content)
    {
        var pieces = content.GetPieces();
        byte[] sum = new byte[CRC_SIZE];
        BinaryPrimitives.WriteInt64BigEndian(sum, CRC64.GetValue(pieces));
        Memory<byte>[] stored = [sum, .. pieces];
        int position = 0;
        foreach (var piece in stored)
        {
            Encrypter.Encode(piece.Span, encryptionKey_ ?? Encrypter.CurrentKey, position);
            position += piece.Length;
        }
        return stored;
    }

    public void WriteEncoded(int rcId, byte[] stored) => WriteEncoded(rcId, [(Memory<byte>)stored]);

    public void WriteEncoded(int rcId, Memory<byte>[] stored)
    {
        if (!IsResource)
            Put(GetFileName(rsId_, rcId), stored);
    }

    /// <summary>Tells the stored bytes of one content from those of another: their first eight, the scrambled checksum.</summary>
    public static long GetMark(ReadOnlySpan<byte> stored) => stored.Length < CRC_SIZE ? 0 : BinaryPrimitives.ReadInt64BigEndian(stored);

    /// <summary>Whether a record and its copy are whole and hold the content with this mark.</summary>
    public bool IsCopied(int rcId, int copy, long mark)
    {
        if (IsResource || usePreference_)
            return false;
        using var first = storage_.OpenRead(GetFileName(rsId_, rcId));
        using var second = storage_.OpenRead(GetFileName(rsId_, copy));
        if (first == null || first.Length != second?.Length)
            return false;
        byte[] one = new byte[PieceSize], two = new byte[PieceSize];
        for (long at = 0; at < first.Length; at += PieceSize)
        {
            int count = first.ReadAtLeast(one, PieceSize, throwOnEndOfStream: false);
            second.ReadAtLeast(two, PieceSize, throwOnEndOfStream: false);
            if (!one.AsSpan(0, count).SequenceEqual(two.AsSpan(0, count)) || at == 0 && GetMark(one) != mark)
                return false;
        }
        return first.Length > 0;
    }

    /// <summary>Puts a record in another's place.</summary>
    public void MoveRecord(int rcId, int target) => storage_.Move(GetFileName(rsId_, rcId), GetFileName(rsId_, target));

    /// <summary>The bytes of a record's file as they are, unchecked; none for an absent one.</summary>
    public byte[] ReadEncoded(int rcId) => ReadStored(GetFileName(rsId_, rcId));

    /// <summary>The record's bytes, none for an absent or empty one. A damaged record raises <see cref="IllegalFileException"/>.</summary>
    public byte[]? ReadRecord(int rcId)
    {
        string name = GetFileName(rsId_, rcId);
        if (IsResource)
            return Storage.Read(Storage.MEDIA_RESOURCE, true, name);

        return Decode(rcId, ReadStored(name));
    }

    public byte[] Decode(int rcId, byte[] stored)
    {
        using var record = Open(rcId, stored);
        return StreamUtil.Read(record, record.Available())!;
    }

    /// <summary>The record whose file holds these bytes, which are scrambled back in place and read where they are.</summary>
    public ByteArrayInputStream Open(int rcId, byte[] stored)
    {
        if (stored.Length == 0)
            return new(stored);
        if (stored.Length < CRC_SIZE)
            throw new ArgumentException($"record {GetFileName(rsId_, rcId)} has {stored.Length} bytes, its checksum alone needs {CRC_SIZE}");
        Encrypter.Decode(stored, encryptionKey_ ?? Encrypter.CurrentKey);
        var data = stored.AsSpan(CRC_SIZE);
        if (BinaryPrimitives.ReadInt64BigEndian(stored) != CRC64.GetValue(data))
            throw new IllegalFileException($"The checksum of record {GetFileName(rsId_, rcId)} doesn't match.");
        return new(stored, CRC_SIZE, data.Length);
    }

    public void RemoveLastRecord()
    {
        int count = GetNumRecords();
        if (count == 0)
            return;
        string name = GetFileName(rsId_, count - 1);
        if (usePreference_)
            VeltaPlugin.RemovePreference(name);
        else
            storage_.Delete(name);
    }

    /// <summary>Deletes everything in the store's folder: records of other stores and backups too.</summary>
    public void RemoveAllRecord()
    {
        if (IsResource)
            return;
        if (usePreference_)
            foreach (string key in VeltaPlugin.GetPreferenceKeys())
                VeltaPlugin.RemovePreference(key);
        else
            foreach (string name in storage_.GetFiles() ?? [])
                storage_.Delete(name);
    }

    /// <summary>Stored bytes, the checksum included; -1 when there is no such record.</summary>
    public int GetRecordSize(int rcId)
    {
        if (IsResource)
            return 0;
        string name = GetFileName(rsId_, rcId);
        return usePreference_ ? VeltaPlugin.GetPreference(name)?.Length ?? -1 : storage_.GetSize(name);
    }

    /// <summary>Nothing to do: every write reaches the disk at once.</summary>
    public void CloseRecordStore() { }

    public void Dispose() => GC.SuppressFinalize(this);

    public int GetSizeAvailable() => 1048576;
    public int GetCapacity() => 1048576;
    public int GetSize() => 0;
    public int GetDataWriteSize(int size) => size + 9;

    internal static void Reset()
    {
        rootStorage_ = null;
        resourceFiles_ = null;
        usePreference_ = false;
        listener_ = null;
        testDataDialog_ = false;
    }

    void Put(string name, Memory<byte>[] stored)
    {
        if (usePreference_)
            VeltaPlugin.PutPreference(name, ArrayUtil.Join(stored));
        else
            storage_.Write(name, stored);
    }

    byte[] ReadStored(string name) => (usePreference_ ? VeltaPlugin.GetPreference(name) : storage_.Read(name)) ?? [];

    static bool TryGetNumber(string text, out int number) =>
        int.TryParse(text, System.Globalization.NumberStyles.None, System.Globalization.CultureInfo.InvariantCulture, out number);
}
