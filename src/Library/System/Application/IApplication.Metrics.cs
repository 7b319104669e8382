namespace VeltaLibrary;

public abstract partial class IApplication
{
    static string? platform_ = null;
    string? dataPath_ = null;
    CommonControl commonControl_ = new();

    public int GetWidth() => throw new NotImplementedException();
    public int GetHeight() => throw new NotImplementedException();

    /// <summary>The width at full render resolution.</summary>
    public int GetWidth2() => throw new NotImplementedException();

    /// <summary>The height at full render resolution.</summary>
    public int GetHeight2() => throw new NotImplementedException();

    /// <summary>The scale of the logical screen in percent.</summary>
    public float GetScaleRatio(bool forceAuto) => throw new NotImplementedException();

    public void SetScaleRatio(float ratio) => throw new NotImplementedException();

    /// <summary>The logical viewport in an array shared by all calls: read it at once.</summary>
    public int[] GetViewport() => throw new NotImplementedException();

    public void SetViewport(int width, int height) => throw new NotImplementedException();
    public static void SetScreenLimit(bool limit) => throw new NotImplementedException();
    public bool TouchOffset { get; set; }
    public bool IsIllegalHiddenStatusBar { get; set; }

    public int GetOrientation() => throw new NotImplementedException();
    public void SetOrientation(int code) => throw new NotImplementedException();
    public bool IsAutoOrientation() => throw new NotImplementedException();
    public void ResetOrientation() => throw new NotImplementedException();
    public bool IsSide() => throw new NotImplementedException();
    public bool GetRotateCheck() => false;
    public void SetRotateCheck(bool check) { }

    public bool IsTablet() => throw new NotImplementedException();
    public int GetSystemBarHeight() => throw new NotImplementedException();
    public int GetBattery() => throw new NotImplementedException();
    public bool IsBatteryCharging() => throw new NotImplementedException();
    public string GetPackageName() => throw new NotImplementedException();
    public string GetSourceURL() => throw new NotImplementedException();
    public static string? GetProperty(string key) => key is "Platform" or "microedition.platform" ? platform_ : null;
    public string GetAdvertisingId() => throw new NotImplementedException();
    public string[] GetLaunchArguments() => throw new NotImplementedException();
    public static void SetReadyAd(bool ready) => throw new NotImplementedException();
    public static bool GetReadyAd() => throw new NotImplementedException();

    /// <summary>The folder for saves and records.</summary>
    public string GetDataPath() => dataPath_ ?? GameHost.Current.Machine.DataFolder;

    public void SetCommonControl(CommonControl control) => commonControl_ = control;
    public CommonControl GetCommonControl() => commonControl_;

    public byte[] LoadBytes(string path) => throw new NotImplementedException();

    /// <summary>Update steps run so far.</summary>
    public int GetTotalFrames() => throw new NotImplementedException();

    public static int TotalFrames => throw new NotImplementedException();
    public long GetRenderTime() => throw new NotImplementedException();
    public long GetUpdateTime() => throw new NotImplementedException();
    public bool IsRendering() => throw new NotImplementedException();

    public static bool IsPaintModeEnable() => throw new NotImplementedException();
    public static bool IsMetaKeyEnable() => throw new NotImplementedException();
    public static bool IsTimeSkipEnable() => throw new NotImplementedException();
}
