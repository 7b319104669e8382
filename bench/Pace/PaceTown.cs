using System.Text;
using ContentBuilder.Maps;
using ContentBuilder.Tables;
using Support;
using Town;
using VeltaLibrary;

namespace Bench;

/// <summary>A new town as players get it, without a window. Windows are answered as a player would and cost the time that reading them takes.</summary>
sealed class PaceTown
{
    public const double StepSeconds = 0.05;

    const int MapSize = 128;
    const int WindowSeconds = 7;
    const int SecondsPerMonth = 86_400;

    readonly TestHost host_ = new();
    readonly long start_;
    GameForm form_ = null!;
    int step_;

    public PaceTown(int seed)
    {
        // The dice start with the clock.
        host_.Clock.UtcMilliseconds += seed * 60_000L;
        start_ = host_.Clock.UtcMilliseconds;
        Config.Create(typeof(MyConfig));
        Config.PRINT = false;
        Game = AppData.GetInstance();
        new SaveRecovery(Game).LoadSystem();
        VeltaService.GetInstance().Init(AppData.APPLI_VERSION, "", "", null, VeltaBase.NETLEVEL_HIGH);
        LoadContent();
        Game.NewGame(0, true);
        LayOut();
        Game.SetSaveS(AppData.SAVES_NAME, "みどり町");
        var hero = Data.charaData[1];
        Game.SaveHeroChara(hero.id, hero.baseFamilyName, hero.baseFirstName, [5, 5, 5, 5, 5]);
        Game.ExecEvent(AppData.EVENT_FIRST_GAME_START);
        Wait(75);
        AnswerWindows();
    }

    public AppData Game { get; }

    /// <summary>Seconds of real time since the town began, nights included.</summary>
    public double Now => (host_.Clock.UtcMilliseconds - start_) / 1000.0;

    public int Rank => Game.GetSaveI(AppData.SAVEI_TOWN_RANK);
    public int Months => Game.GetYear() * 12 + Game.GetMonth();

    /// <summary>What the shops took in the last month.</summary>
    public long LastIncome { get; private set; }

    void LoadContent()
    {
        string content = Path.Combine(Repository.Root, "content");
        var archive = new JarWriter();
        foreach (var table in new TableSet(Path.Combine(content, "tables")).Tables)
            archive.Add(table.Name + ".txt", table.Build());
        int count = 0;
        Data.instance.Load(archive.ToByteArray(), ref count);
        Game.InitGameData();
        host_.AddContent("map/map_100_00.map", Encoding.UTF8.GetBytes(new MapPlan(Path.Combine(content, "maps", "map_100_00.txt")).Build()));
    }

    void LayOut()
    {
        World.ResetWorld();
        ShowTown();
        World.world.AddSystems(Systems.CreateSystems());
        World.world.CreateMap(MapSize, MapSize, MapSystem.SIZE_W, MapSystem.SIZE_H, MapSystem.STEP_X, MapSystem.STEP_Y, null);
        StartWorld();
    }

    static void StartWorld()
    {
        int count = 0;
        World.world.Init(ref count);
        GameForm.CheckLimitPointOrder();
    }

    /// <summary>Ends the program and loads the town again.</summary>
    public void SaveAndLoad()
    {
        Game.SyncSaveGame();
        World.ResetWorld();
        Game.LoadGame(AppData.currentSaveSlot_, null);
        ShowTown();
        StartWorld();
    }

    /// <summary>Nothing is open over the town.</summary>
    void ShowTown()
    {
        FormManager.ResetForTests();
        var forms = FormManager.GetInstance();
        AppData.formMan_ = forms;
        form_ = new GameForm(GameForm.MODE_NORMAL, false)
        {
            apdat_ = Game,
            canvas_ = Canvas.GetInstance(),
            formMan_ = forms,
            view_ = GameView.GetInstance(),
            pad_ = GamePad.GetInstance(),
            world_ = World.world,
        };
        form_.view_.SetSize(1280, 800);
        Game.frmGame_ = form_;
        forms.Push(form_);
    }

    /// <summary>Real time goes on while the town stands still.</summary>
    public void Wait(double seconds) => host_.Clock.UtcMilliseconds += (long)(seconds * 1000);

    public void Step()
    {
        Wait(StepSeconds);
        if (Game.GetGameTime() + Game.GetAddTime() >= SecondsPerMonth)
            LastIncome = BuildingSystem.GetBuildingList().Sum(building => (long)(building.parameter?.paramSet.Get(Param.MonthlyProfit)?.value ?? 0));
        form_.ProgressTime(Game.GetAddTime(), 0);
        Game.SetSysSaveI(AppData.SYSSAVEI_YEAR_STAMINA_CHECK, 0); // A new year asks for a heart.
        World.world.Update(0);
        Game.ClearZSortObjects();
        if (++step_ % 10 != 0)
            return;
        RunEvents();
        AnswerWindows();
    }

    void RunEvents()
    {
        foreach (int[] ids in World.world.GetSystem<EventSystem>().executableEventIds)
            foreach (int id in ids)
                Game.ExecEvent(id);
        while (form_.stackEvents_.Count > 0)
        {
            int id = form_.stackEvents_[0][0];
            form_.stackEvents_.RemoveAt(0);
            Game.ExecEvent(id);
        }
        Game.UpdateDelayEvents();
        Game.eventCheckTownChange_ = false;
        if (step_ % 100 != 0)
            return;
        Town.TrophyData.CheckFindTrophy();
        TrophyGetDrawSystem.CehckTrophyReceivable();
        foreach (var trophy in Data.trophyData)
            if (trophy is { IsReceivable: true, IsComplete: false })
            {
                trophy.ChangeComplete();
                foreach (int[] reward in trophy.clearReward)
                    Game.ExecuteScript(reward, "", null, null, true);
            }
    }

    void AnswerWindows()
    {
        var forms = FormManager.GetInstance();
        if (forms.Count == 1)
            return;
        // An answer may open the next window.
        for (int i = 1; i < forms.Count && i < 1000; i++)
            if (forms.GetForm(i) is SubForm window)
                Answer(window);
        ShowTown();
    }

    void Answer(SubForm window)
    {
        switch (window.type_)
        {
            case SubForm.TYPE_MOVEIN_PRODUCTION:
                var newcomer = window.entity_!.human.GetChara();
                Game.AddMoney(newcomer.joinReward, true);
                newcomer.InvitePresentDone();
                Wait(14);
                break;
            case SubForm.TYPE_RANKUP:
                GameForm.CheckLimitPointOrder();
                Game.AddCoin(TownRankData.GetTownData(window.value1_ - 1).bonusPay, MyCoin.LOGTYPE_GAME, []);
                Wait(WindowSeconds);
                break;
            case SubForm.TYPE_SHOP_LEVEL_UP:
                var kind = window.entity_!.mapChip.GetData();
                kind.LevelUp();
                World.world.Send(EventType.ShopLevelUp, BuildingSystem.GetBuildingList().Where(building => building.mapChip.dataId == kind.id).ToList());
                Wait(WindowSeconds);
                break;
            case SubForm.TYPE_DIALOG when window.dialogId_ == AreaGroupSystem.DLGID_RETRY:
                window.result_ = 1;
                break;
            case SubForm.TYPE_HOUSE_INCOME:
                int rent = BuildingSystem.GetBuildingList().Where(building => building.mapChip.GetData().type == MapChipData.TYPE_HOUSE)
                    .Sum(house => house.parameter[Param.LandPrices].value * Define.GET_HOUSE_INCOME_RATE / 100);
                Game.AddMoney(rent, true);
                break;
        }
    }
}
