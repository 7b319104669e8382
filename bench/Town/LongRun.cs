using System.Diagnostics;
using Desktop;
using Town;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Bench;

/// <summary>The whole game with a saved town that nobody touches, as fast as it goes: once a month of the town it tells how much memory is in use, so that a leak shows.</summary>
sealed class LongRun(int months) : IApplicationRoot
{
    const int Width = 1280, Height = 800, Megabyte = 1024 * 1024;

    /// <summary>The button of the title, in the game's window.</summary>
    const int StartX = 640, StartY = 630;

    /// <summary>Frames between two looks at what is open. So long a window is read.</summary>
    const int LookFrames = 40;

    /// <summary>A month takes 4,800 frames and what its windows need. After so many looks something keeps the town from going on.</summary>
    const int PatientLooks = 1000;

    readonly IApplicationRoot game_ = new Town.Main();
    readonly Stopwatch watch_ = Stopwatch.StartNew();
    DesktopHost host_ = null!;
    int frame_, month_ = -1, told_, looks_;

    /// <param name="data">The folder of the saves; the game goes on in it.</param>
    public static void Run(string data, int months)
    {
        var options = Options.Parse(["--offscreen", "--fast", "--size", $"{Width}x{Height}", "--data", data, .. DrawingChoice.Options]);
        using var host = new DesktopHost(options);
        GameHost.Current = host;
        Console.WriteLine("month  after  working set  private  collector's  its objects  handles  entities  people  buildings");
        new FrameLoop(host, options, null).Run(new LongRun(months) { host_ = host });
    }

    public void Update()
    {
        if (++frame_ % LookFrames == 0)
            Look();
        game_.Update();
    }

    void Look()
    {
        if (++looks_ == PatientLooks)
            Console.WriteLine($"The town stands still under {string.Join(", ", FormManager.GetInstance().EnumerateForms().Select(static form => form is SubForm window ? $"a window of type {window.type_}" : form.GetType().Name))}");
        switch (FormManager.GetInstance().GetTopForm())
        {
            case TitleForm { State: TitleForm.STATE_MENU }:
                var at = new System.Numerics.Vector2(StartX, Height - StartY);
                host_.Input.Add(new(InputKind.MouseDown, 0, at));
                host_.Input.Add(new(InputKind.MouseUp, 0, at));
                break;
            case GameForm:
                Tell();
                break;
            case SubForm:
                AppData.GetInstance().SetSysSaveI(AppData.SYSSAVEI_YEAR_STAMINA_CHECK, 0); // A new year asks for a heart.
                // The town stands still under a window. If that closes by itself just now, the key asks whether to end the game.
                if (host_.Window.Answers.Count == 0)
                    host_.Window.Answers.Enqueue("no");
                host_.Input.Add(new(InputKind.KeyDown, (int)HostKey.Escape));
                host_.Input.Add(new(InputKind.KeyUp, (int)HostKey.Escape));
                break;
        }
    }

    void Tell()
    {
        var game = AppData.GetInstance();
        int month = game.GetYear() * 12 + game.GetMonth();
        if (month == month_)
            return;
        (month_, looks_) = (month, 0);
        using var process = Process.GetCurrentProcess();
        var heap = GC.GetGCMemoryInfo();
        Console.WriteLine($"{month,5}  {watch_.Elapsed.TotalSeconds,4:0} s  {process.WorkingSet64 / Megabyte,8} MB  {process.PrivateMemorySize64 / Megabyte,4} MB  "
            + $"{heap.TotalCommittedBytes / Megabyte,8} MB  {heap.HeapSizeBytes / Megabyte,8} MB  {process.HandleCount,7}  {World.world.entityManager.entitiesCount,8}  {HumanSystem.GetHumanList().Count,6}  {BuildingSystem.GetBuildingList().Count,9}");
        if (++told_ > months)
            host_.Window.Quit();
    }

    public void Awake() => game_.Awake();
    public void Start() => game_.Start();
    public void LateUpdate() => game_.LateUpdate();
    public void OnPreRender() => game_.OnPreRender();
    public void OnGUI(GuiEventKind kind) => game_.OnGUI(kind);
    public QuitAnswer OnApplicationWantsToQuit(bool mayAsk) => game_.OnApplicationWantsToQuit(mayAsk);
    public void OnApplicationPause(bool paused) => game_.OnApplicationPause(paused);
    public void OnApplicationFocus(bool focused) => game_.OnApplicationFocus(focused);
    public void OnApplicationQuit() => game_.OnApplicationQuit();
    public void OnIdle(TimeSpan time) => game_.OnIdle(time);
    public IApplicationRoot? TakeSuccessor() => game_.TakeSuccessor();
}
