using System.Text;
using ContentBuilder.Tables;
using Support;
using Town;
using VeltaLibrary;

namespace Bench;

/// <summary>A town with every system and the game's own tables, without a window.</summary>
abstract class BenchTown
{
    public const double StepSeconds = 0.05;

    const int MapSize = 128;
    const int WindowSeconds = 7;
    const int SecondsPerMonth = 86_400;

    readonly TestHost host_ = new();
    readonly long start_;
    int step_;

    protected BenchTown(int seed)
    {
        // The dice start with the clock.
        host_.Clock.UtcMilliseconds += seed * 60_000L;
        start_ = host_.Clock.UtcMilliseconds;
        Config.Create(typeof(MyConfig));
        Config.PRINT = false;
        Game = AppData.GetInstance();
        new SaveRecovery(Game).LoadSystem();
        VeltaService.GetInstance().Init(AppData.APPLI_VERSION, "", "", null, VeltaBase.NETLEVEL_HIGH);
        string content = Path.Combine(Repository.Root, "content");
        var archive = new JarWriter();
        foreach (var table in new TableSet(Path.Combine(content, "tables")).Tables)
            archive.Add(table.Name + ".txt", table.Build());
        int count = 0;
        Data.instance.Load(archive.ToByteArray(), ref count);
        Game.InitGameData();
        Game.NewGame(0, true);
        host_.AddContent("map/map_100_00.map", Encoding.UTF8.GetBytes(BuildMap(Path.Combine(content, "maps"))));
        World.ResetWorld();
        ShowTown();
        World.world.AddSystems(Systems.CreateSystems());
        World.world.CreateMap(MapSize, MapSize, MapSystem.SIZE_W, MapSystem.SIZE_H, MapSystem.STEP_X, MapSystem.STEP_Y, null);
        StartWorld();
    }

    public AppData Game { get; }

    protected GameForm Form { get; private set; } = null!;

    /// <summary>Seconds of real time since the town began, nights included.</summary>
    public double Now => (host_.Clock.UtcMilliseconds - start_) / 1000.0;

    /// <summary>The land on which the town begins.</summary>
    protected abstract string BuildMap(string maps);

    /// <summary>The town has a name and a hero; its first day begins.</summary>
    protected void Begin()
    {
        Game.SetSaveS(AppData.SAVES_NAME, "みどり町");
        var hero = Data.charaData[1];
        Game.SaveHeroChara(hero.id, hero.baseFamilyName, hero.baseFirstName, [5, 5, 5, 5, 5]);
        Game.ExecEvent(AppData.EVENT_FIRST_GAME_START);
    }

    static void StartWorld()
    {
        int count = 0;
        World.world.Init(ref count);
        GameForm.CheckLimitPointOrder();
    }

    /// <summary>Nothing is open over the town.</summary>
    protected void ShowTown()
    {
        FormManager.ResetForTests();
        var forms = FormManager.GetInstance();
        AppData.formMan_ = forms;
        Form = new GameForm(GameForm.MODE_NORMAL, false)
        {
            apdat_ = Game,
            canvas_ = Canvas.GetInstance(),
            formMan_ = forms,
            view_ = GameView.GetInstance(),
            pad_ = GamePad.GetInstance(),
            world_ = World.world,
        };
        Form.view_.SetSize(1280, 800);
        Game.frmGame_ = Form;
        forms.Push(Form);
    }

    public void Save() => Game.SyncSaveGame();

    /// <summary>Saves the town into a folder with which the game can be started.</summary>
    public void SaveTo(string folder)
    {
        Save();
        foreach (string file in Directory.EnumerateFiles(host_.Machine.DataFolder, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(folder, Path.GetRelativePath(host_.Machine.DataFolder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy, overwrite: true);
        }
    }

    /// <summary>Ends the program and loads the town again.</summary>
    public void Load()
    {
        World.ResetWorld();
        Game.LoadGame(AppData.currentSaveSlot_, null);
        ShowTown();
        StartWorld();
    }

    /// <summary>Real time goes on while the town stands still.</summary>
    public void Wait(double seconds) => host_.Clock.UtcMilliseconds += (long)(seconds * 1000);

    protected bool IsLastStepOfMonth => Game.GetGameTime() + Game.GetAddTime() >= SecondsPerMonth;

    public virtual void Step()
    {
        AdvanceClock();
        World.world.Update(0);
        Answer();
    }

    /// <summary>What the game does before the systems of the town.</summary>
    public void AdvanceClock()
    {
        Wait(StepSeconds);
        Form.ProgressTime(Game.GetAddTime(), 0);
        Game.SetSysSaveI(AppData.SYSSAVEI_YEAR_STAMINA_CHECK, 0); // A new year asks for a heart.
    }

    /// <summary>What the game and its player do after them.</summary>
    public void Answer()
    {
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
        while (Form.stackEvents_.Count > 0)
        {
            int id = Form.stackEvents_[0][0];
            Form.stackEvents_.RemoveAt(0);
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

    protected void AnswerWindows()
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

    protected virtual void Answer(SubForm window)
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
        }
    }
}
