namespace VeltaLibrary;

/// <summary>The save service of a console, which this machine has not: every operation is empty.</summary>
public static class XGameSaveManager
{
    public const string DEFAULT_BLOB_NAME = "data";

    static readonly string[]? files_ = null;

    public static int initializeResult_ { get; private set; }
    public static ulong userId_ { get; private set; }

    public static void Initialize()
    {
        initializeResult_ = 0;
        userId_ = 0;
    }

    public static void OnResume() => Initialize();
    public static void OnSuspend() { }
    public static void CheckUpdateProviderHandle() { }
    public static void CloseGameSaveHandles() { }
    public static void Write(string containerName, byte[] data) { }
    public static void Write(string containerName, string name, byte[] data) { }
    public static void Delete(string containerName) { }
    public static void Delete(string containerName, string name) { }
    public static byte[]? Read(string containerName) => null;
    public static byte[]? Read(string containerName, string name) => null;
    public static bool Exists(string containerName) => false;
    public static bool Exists(string containerName, string name) => false;
    public static int GetSize(string containerName) => -1;
    public static int GetSize(string containerName, string name) => -1;
    public static string[]? GetFiles() => files_;
}
