namespace VeltaLibrary;

// Data in somebody's cloud. Saves of this game stand on the player's own disk: none is kept elsewhere, and none is waited for.
public static partial class VeltaPlugin
{
    public static byte[]? GetCloudData() => null;
    public static void SetCloudData(byte[] data) { }

    public static void iCloudLoadStart(string key) { }
    public static int iCloudLoadingCount() => 0;
    public static void iCloudLoadEnded() { }
    public static void iCloudSave(string key, byte[] data) { }
    public static void iCloudSaveAsset(string key, string url) { }
    public static bool iCloudCheckUpdateSync() => false;

    public static void BackupCreate() { }
    public static bool BackupExists() => false;
    public static bool BackupRestore() => false;
}
