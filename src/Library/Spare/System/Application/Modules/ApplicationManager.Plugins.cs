using System.Reflection;

namespace VeltaLibrary;

// Questions to a game that does not run. Meanwhile its folder, its records and their key are in force.
public static partial class ApplicationManager
{
    const int SystemStore = 0;

    static readonly Dictionary<string, byte[]> encryptionKeyTable_ = [];
    static IRootPlugin? rootPlugin_;

    public static Dictionary<string, object?>? GetGamePlayData(string assemblyName, string[] args) =>
        InModule(assemblyName, plugin => plugin.GetGamePlayData(args));

    /// <summary>The game's system records: their number, then each with its length. Null for a game that can't be asked.</summary>
    public static byte[]? ReadSystemRecord(string assemblyName) => InModule(assemblyName, _ =>
    {
        using var store = RecordStore.OpenRecordStore(SystemStore);
        using var os = new ByteArrayOutputStream();
        int count = store.GetNumRecords();
        StreamUtil.WriteInt(os, count);
        for (int i = 0; i < count; i++)
            StreamUtil.Write(os, Read(store, i, assemblyName) ?? [], true);
        return os.ToByteArray();
    });

    /// <summary>Writes what <see cref="ReadSystemRecord"/> has read. A damaged block writes nothing.</summary>
    public static void WriteSystemRecord(string assemblyName, byte[] data) => InModule<object>(assemblyName, _ =>
    {
        using var stream = new ByteArrayInputStream(data);
        var records = new List<byte[]>();
        for (int count = StreamUtil.ReadInt(stream); count > 0; count--)
            records.Add(StreamUtil.Read(stream, true) ?? []);
        using var store = RecordStore.OpenRecordStore(SystemStore);
        for (int i = 0; i < records.Count; i++)
            store.WriteRecord(i, records[i]);
        return null;
    });

    /// <summary>Asks the game for the key of its records. The first key stays.</summary>
    public static void RegisterEncryptionKey(string assemblyName)
    {
        if (!string.IsNullOrWhiteSpace(assemblyName) && !encryptionKeyTable_.ContainsKey(assemblyName) && FindPlugin<IContainerPlugin>(assemblyName) is { } plugin)
            RegisterEncryptionKey(assemblyName, plugin.GetEncryptionKey());
    }

    public static void RegisterEncryptionKey(string assemblyName, byte[] key)
    {
        if (!string.IsNullOrWhiteSpace(assemblyName))
            encryptionKeyTable_.TryAdd(assemblyName, key);
    }

    public static byte[]? GetEncryptionKey(string assemblyName) => encryptionKeyTable_.GetValueOrDefault(assemblyName);

    /// <summary>Whose key that is, or null.</summary>
    public static string? SearchKeyAssembly(byte[] key) => encryptionKeyTable_.FirstOrDefault(entry => entry.Value.AsSpan().SequenceEqual(key)).Key;

    /// <summary>Has the program's first game do something for the one that runs.</summary>
    public static T InvokeRootPlugin<T>(Func<IRootPlugin?, T> func) => UiThread.Run(() =>
    {
        ArgumentNullException.ThrowIfNull(func);
        return InFolder("", () => func(rootPlugin_ ??= FindPlugin<IRootPlugin>(RootModule)));
    });

    static T? InModule<T>(string assemblyName, Func<IContainerPlugin, T?> question) where T : class => UiThread.Run(() =>
    {
        if (FindPlugin<IContainerPlugin>(assemblyName) is not { } plugin)
            return null;
        return InFolder(string.IsNullOrWhiteSpace(assemblyName) || assemblyName == RootModule ? "" : assemblyName + "/", () =>
        {
            Encrypter.SetEncryptionKey(GetEncryptionKey(assemblyName) ?? plugin.GetEncryptionKey());
            return question(plugin);
        });
    });

    static T InFolder<T>(string folder, Func<T> action)
    {
        string before = Config.ROOT_FOLDER;
        Encrypter.BackupKey();
        try
        {
            Config.ROOT_FOLDER = folder;
            RecordStore.Setup();
            return action();
        }
        finally
        {
            Config.ROOT_FOLDER = before;
            RecordStore.Setup();
            Encrypter.RestoreKey();
        }
    }

    /// <summary>A record that was written under the key of another game is read with that, and so are those behind it.</summary>
    static byte[]? Read(RecordStore store, int record, string assemblyName)
    {
        try
        {
            return store.ReadRecord(record);
        }
        catch (IllegalFileException)
        {
            foreach (var (owner, key) in encryptionKeyTable_)
            {
                Encrypter.SetEncryptionKey(key);
                try
                {
                    byte[]? data = store.ReadRecord(record);
                    Log.Info($"[ApplicationManager.ReadSystemRecord] {assemblyName}「{owner}」の暗号化キーが適用されていました。");
                    return data;
                }
                catch (Exception e) when (e is not JThreadAbortException)
                {
                    // Not this one.
                }
            }
            throw;
        }
    }

    /// <summary>A new one for every question.</summary>
    static T? FindPlugin<T>(string assemblyName) where T : class
    {
        if (FindModule(assemblyName) is not { } module)
        {
            Log.Error($"[ApplicationManager] アセンブリ {assemblyName} の読み込みに失敗しました。");
            return null;
        }
        var type = Array.Find(module.GetExportedTypes(), static type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(T)));
        if (type == null)
            Log.Info($"[ApplicationManager] {assemblyName} に {typeof(T).Name} を実装したクラスが見つかりません。");
        return type == null ? null : (T)Activator.CreateInstance(type)!;
    }
}
