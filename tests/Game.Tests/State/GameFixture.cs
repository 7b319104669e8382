namespace Town.Tests;

/// <summary>A game without a window, on a clock that the test moves, with the few tables that a test needs.</summary>
public sealed class GameFixture : IDisposable
{
    readonly ConfigScope config_ = new();
    SaveRecovery.Result started_;

    public GameFixture()
    {
        GameView.GetInstance().SetScaleRatio(100); // the view outlives each test
        GameView.GetInstance().SetSize(0, 0);
        Config.Create(typeof(MyConfig));
        Start();
    }

    public TestHost Host { get; } = new();

    public AppData Game { get; private set; } = null!;

    /// <summary>Ends the program and starts it again on the same data folder.</summary>
    public SaveRecovery.Result Restart()
    {
        Start();
        return started_;
    }

    void Start()
    {
        AppData.Reset();
        Game = AppData.GetInstance();
        Main.MakeForms(Game);
        started_ = new SaveRecovery(Game).LoadSystem();
        VeltaService.GetInstance().Init(AppData.APPLI_VERSION, "", "", Game.sysSave_.bins![AppData.SYSSAVEB_VELTA_SERVICE], VeltaBase.NETLEVEL_HIGH);
        Tables();
        Game.InitGameData();
    }

    /// <summary>The saved town but for the system save that travels with it: that one counts the saves.</summary>
    public static byte[] ReadTown()
    {
        var town = AppData.NewGameSave();
        town.Load(RecordStore.ReadRecord(AppData.RS_SYSTEM, AppData.RSSYS_SAVE1) ?? []);
        town.bins![AppData.SAVEB_MOMENT] = [];
        return town.ToByteArray();
    }

    public void NewGame()
    {
        Game.NewGame(0, true);
        World.ResetWorld(); // an earlier town's systems count by its own tables
        AddSystems();
        Game.SetSaveS(AppData.SAVES_NAME, "みどり町");
    }

    /// <summary>Saves hold what the systems of the town keep.</summary>
    public static void AddSystems()
    {
        if (World.world.systemManager.Count == 0)
            World.world.AddSystems(Systems.CreateSystems());
    }

    /// <summary>Advances the town clock as the play form does.</summary>
    public void RunMonths(int months)
    {
        for (int steps = months * 4800; steps > 0; steps--)
        {
            Game.AddGameTime(Game.GetAddTime());
            Game.SetSysSaveL(AppData.SYSSAVEL_PLAY_TIME_FRAME, Game.GetPlayTimeFrame() + 1);
            Host.Clock.UtcMilliseconds += 50;
            if (Game.GetGameTime() < 86_400)
                continue;
            Game.AddGameTime(-86_400);
            if (Game.GetMonth() == 11)
                Game.AddYear(1);
            Game.SetMonth((Game.GetMonth() + 1) % 12);
            Game.AddMoney(25, true);
        }
    }

    static void Tables()
    {
        var lines = new string[Town.Data.num][];
        Array.Fill(lines, []);
        int count = 0;
        Town.Data.instance.Load(lines, ref count);
        Town.Data.itemData =
        [
            Item(0, "お金", ItemData.CATEGORY_MONEY), Item(1, "ダイヤ", ItemData.CATEGORY_SPECIAL),
            Item(2, "りんごの種", ItemData.CATEGORY_ITEM), Item(3, "りんご", ItemData.CATEGORY_ITEM),
        ];
        Town.Data.eventData = [.. Enumerable.Range(0, 120).Select(id => Event(id))];
    }

    public static ItemData Item(int id, string name, int category, int effect = 0) =>
        new() { id_ = id, name = name, category = category, effectType = effect };

    public static EventData Event(int id, int[][]? terms = null, int[][]? script = null, bool once = false, int flags = EventData.FLAG_MAIN_TOWN) =>
        new() { id_ = id, flag_ = flags, onceLimit = once, termScript = terms ?? [], execScript = script ?? [] };

    public void Dispose()
    {
        AppData.Reset();
        config_.Dispose();
        Host.Dispose();
    }
}
