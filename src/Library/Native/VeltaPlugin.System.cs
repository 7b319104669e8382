namespace VeltaLibrary;

public static partial class VeltaPlugin
{
    /// <summary>The level of the Android interface; a desktop counts as a recent one.</summary>
    public static int GetSDK() => 21;

    public static bool IsInstalledApplication(string packageName) => false;
}
