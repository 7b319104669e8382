using System.Reflection;

namespace VeltaLibrary;

/// <summary>
/// Several games in one program, each in an assembly of its own, with folders and settings of its own. One of them runs; it may start another one,
/// go back to the first, and ask the others for their data. Only registered games can be started or asked.
/// </summary>
public static partial class ApplicationManager
{
    /// <summary>The name of the game with which the program begins.</summary>
    public const string RootModule = "root";

    const string MainClass = "main.Main";

    static readonly Dictionary<string, Assembly> modules_ = [];
    static Type? firstEntry_;

    /// <summary>The game that another one has started; null while the first one runs.</summary>
    public static Assembly? Current { get; private set; }

    public static string currentAssemblyName { get; private set; } = RootModule;

    /// <summary>What the last start was given.</summary>
    public static int BootArg { get; private set; }

    public static BootFlags BootFlag { get; private set; }

    public static bool IsRootApplication => Current == null;

    public static void RegisterModule(string assemblyName, Assembly module) => modules_[assemblyName] = module;

    public static void ResetBootFlag() => BootFlag = BootFlags.Default;

    public static void Boot(string? assemblyName, BootFlags bootFlags) => Boot(assemblyName, 0, bootFlags);

    /// <summary>Has another game take over after this frame. What is missing is told at once, and the game that runs goes on.</summary>
    /// <param name="assemblyName">Null or empty for the program's first game.</param>
    public static void Boot(string? assemblyName, int arg, BootFlags bootFlags) => UiThread.Run(() =>
    {
        var app = IApplication.GetCurrentApp();
        if (string.IsNullOrEmpty(assemblyName))
        {
            (BootArg, BootFlag) = (arg, bootFlags | BootFlags.BackToRoot);
            if (firstEntry_ != null)
                app.LeaveTo(() => TakeOver(firstEntry_, null, RootModule));
            return;
        }
        var module = FindModule(assemblyName) ?? throw new FileNotFoundException($"「{assemblyName}」のDLLが見つかりません。");
        var main = FindMain(module, assemblyName) ?? throw new TypeLoadException($"「{assemblyName}」の Main クラスが見つかりません。");
        (BootArg, BootFlag) = (arg, bootFlags);
        firstEntry_ ??= app.GetType();
        app.LeaveTo(() => TakeOver(main, module, assemblyName));
    });

    /// <summary>Keeps the game's static state before its first start, and puts it back before every later one.</summary>
    internal static void RestoreOrBackup(Assembly module)
    {
        if (CheckBackupedStaticFields(module))
            RestoreStaticFields(module);
        else
            BackupStaticFields(module);
    }

    internal static void ResetForTests()
    {
        modules_.Clear();
        encryptionKeyTable_.Clear();
        (firstEntry_, Current, currentAssemblyName, rootPlugin_) = (null, null, RootModule, null);
        (BootArg, BootFlag) = (0, 0);
    }

    static Assembly? FindModule(string? assemblyName) =>
        assemblyName is null or RootModule ? (firstEntry_ ?? IApplication.GetCurrentApp().GetType()).Assembly : modules_.GetValueOrDefault(assemblyName);

    static Type? FindMain(Assembly module, string assemblyName) =>
        module.GetType(MainClass) ?? module.GetType($"{assemblyName.ToLowerInvariant()}.{MainClass}");

    static IApplicationRoot TakeOver(Type main, Assembly? module, string assemblyName)
    {
        ReleaseAllResource();
        Config.ROOT_FOLDER = module == null ? "" : assemblyName + "/";
        RecordStore.Setup();
        ContentFiles.Forget();
        (Current, currentAssemblyName) = (module, assemblyName);
        var next = (IApplicationRoot)Activator.CreateInstance(main)!;
        if (module != null)
            Config.ADMOB_ENABLE = BootFlag.HasFlag(BootFlags.AdMob);
        return next;
    }

    static void ReleaseAllResource()
    {
        Offscreen.DisposeAll();
        SoundPlayer.GetInstance().StopAll();
        foreach (var resources in ResourceManager.All.Reverse().ToArray())
            resources.Dispose();
        foreach (var image in Image.All.Reverse().ToArray())
            image.Dispose();
    }
}
