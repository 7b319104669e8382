namespace VeltaLibrary;

public static partial class VeltaPlugin
{
    static readonly string[] soundStopModels_ = ["SC-56B", "SM-A226B", "SM-A225F", "SM-A225M", "SCV48", "SC-41A", "SM-A415x"];

    static int nexaVarsion_ = int.MaxValue;

    /// <summary>The level of the Android interface; a desktop counts as a recent one.</summary>
    public static int GetSDK() => 21;

    public static string GetRelease() => "5.0";
    public static string GetReleaseNumber() => GetReleaseNumber(GetRelease());

    internal static string GetReleaseNumber(string release)
    {
        string number = string.Concat(release.Where(c => c is '.' or >= '0' and <= '9'));
        return number.Length > 0 ? number : "7.0";
    }

    /// <summary>The digits of the host's version as one number.</summary>
    public static int GetNexaVarsion() =>
        nexaVarsion_ == int.MaxValue ? nexaVarsion_ = GetVersionNumber(NexaUtil.HostVersion) : nexaVarsion_;

    internal static int GetVersionNumber(string version)
    {
        int number = 0;
        foreach (char c in version)
        {
            if (c == '.')
                continue;
            if (!char.IsAsciiDigit(c))
                break;
            number = number * 10 + c - '0';
        }
        return number;
    }

    public static string GetModel() => GameHost.Current.Machine.Model;
    public static long GetSerialNumberForUser() => 0;
    public static bool IsOwner() => GetSerialNumberForUser() == 0;
    public static bool SupportsDepth24() => true;
    public static int GetRegionIndex() => 0;
    public static string GetRegionName() => "jp";
    public static string[] GetLanguageCode(bool check) => ["ja", "JP"];
    public static string GetPF() => "android";

    /// <summary>The local time, written by a pattern.</summary>
    public static string GetDT(string pattern) => JCalendar.GetInstance().GetString(pattern);

    public static bool IsDeviceSoundStopOnResume() => IsDeviceSoundStopOnResume(Config.GetPlatform());
    internal static bool IsDeviceSoundStopOnResume(string? platform) =>
        platform != null && Array.Exists(soundStopModels_, model => platform.Contains(model, StringComparison.Ordinal));
}
