using Desktop.Tests;
using Town;
using VeltaLibrary;

namespace Screen.Tests;

/// <summary>People move in, marry and find jobs in a small town with a street.</summary>
[Collection(nameof(OffscreenHost))]
public sealed class HouseholdTests(OffscreenHost offscreen)
{
    const int Street = 5, StreetY = 45, Left = 42, Right = 58;
    const int ChosenPlot = 208;

    static AppData Game => GameScreen.Game;

    static SubForm TopWindow => Assert.IsType<SubForm>(GameScreen.Forms.GetTopForm());

    static void Press(GameScreen screen, int key, int frames = 12)
    {
        Canvas.GetInstance().KeyClick(key);
        screen.Step(frames);
    }

    static void Found(GameScreen screen, int houses)
    {
        screen.EnterTown();
        for (int x = Left; x <= Right; x++)
            Place(Street, x, StreetY);
        int house = Array.FindIndex(Data.mapChipData, chip => chip?.type == MapChipData.TYPE_HOUSE);
        for (int i = 0; i < houses; i++)
            HumanSystem.CreateHuman(10 + i, PlaceInRow(house, StreetY - 1), StreetY - 1, true);
        GameScreen.CloseWindows();
        screen.Step(5);
    }

    /// <summary>Where something grows already, nothing is placed.</summary>
    static bool Place(int kind, int x, int y)
    {
        var chip = Data.mapChipData[kind];
        return ChipPlaceSystem.PlaceChip(x, y, Direction.DOWN, chip, CellUtil.GetRange(x, y, chip.sizeWidth, chip.sizeHeight, Direction.DOWN),
            false, false, false, -1, -1, false, ChipPlaceSystem.CONSUME_TYPE_NONE);
    }

    /// <returns>The first free column.</returns>
    static int PlaceInRow(int kind, int y) => Enumerable.Range(Left, Right - Left + 1).First(x => Place(kind, x, y));

    [ShippedPicturesFact]
    public void A_chosen_newcomer_pays_its_price_and_lives_on_the_plot() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "newcomers");
        Found(screen, 6);
        int x = PlaceInRow(ChosenPlot, StreetY + 1);
        const int wanted = 61;
        // What is missing is paid with diamonds.
        for (int kind = 0; kind < AppData.STUDY_POINT_LIST.Length; kind++)
            Game.SubStudyPoint(Game.GetStudyPoint(kind), kind);
        int points = Game.GetStudyPoint(0), price = CharaData.CalcMoveinSubstitute(wanted);
        Game.AddCoin(20, MyCoin.LOGTYPE_GAME, []);
        int coins = Game.GetCoin();

        Game.Push(SubForm.MakeMovein([60, wanted, 62, 63], x, StreetY + 1));
        screen.Step(20);
        screen.TakePicture("invite_walk");
        Press(screen, Canvas.KEY_SELECT);
        Assert.Equal([57, 98, 139, 180], ((InviteWindow)TopWindow.Kind!).Places);
        Press(screen, Canvas.KEY_RIGHT);
        Press(screen, Canvas.KEY_RIGHT);
        screen.TakePicture("invite_one");
        Press(screen, Canvas.KEY_SELECT);
        Press(screen, Canvas.KEY_RIGHT);
        screen.TakePicture("invite_ask");
        Press(screen, Canvas.KEY_SELECT);

        Assert.Equal(SubForm.TYPE_MOVEIN_PRODUCTION, TopWindow.type_);
        var newcomer = Assert.Single(HumanSystem.EnumerateHumans(), person => person.human.dataId == wanted);
        Assert.Equal(MapChipData.TYPE_HOUSE, MapSystem.GetMapChipBuild(newcomer.human.myHouse!)!.mapChip.GetData().type);
        Assert.Equal((coins - price, points), (Game.GetCoin(), Game.GetStudyPoint(0)));
        screen.TakePicture("newcomer_search");
        Press(screen, Canvas.KEY_SELECT);
        screen.TakePicture("newcomer_found");
        Press(screen, Canvas.KEY_SELECT);
        screen.TakePicture("newcomer_talk");
        Press(screen, Canvas.KEY_SELECT, 40);
        Press(screen, Canvas.KEY_SELECT, 40);
        screen.TakePicture("newcomer_dream");
        screen.LeaveTown();
    });

    /// <summary>A resident proposes to another one who will say yes.</summary>
    static (Entity Man, Entity Woman) Propose(GameScreen screen)
    {
        var residents = HumanSystem.GetHumanList();
        var (man, woman) = residents.SelectMany(one => residents.Select(other => (one, other)))
            .First(pair => pair.one.human.GetChara().gender == CharaData.GENDER_MALE && HumanSystem.EnableMarriage(pair.one, pair.other));
        woman.human.dearPoint_[HumanSystem.CreateDearKey(man)] = 100;
        HumanSystem.MarriageCheck();
        Assert.Same(man, woman.human.relationHuman);
        Game.AddCoin(100, MyCoin.LOGTYPE_GAME, []);
        Game.Push(SubForm.MakeConsultationConfirm(woman, man, SubForm.CONSULTATION_TYPE_MARRIGE, 0));
        screen.Step(100);
        screen.TakePicture("love_advice");
        Press(screen, Canvas.KEY_USER2);
        if (TopWindow.type_ == SubForm.TYPE_DAIA_DIALOG)
        {
            Press(screen, Canvas.KEY_RIGHT);
            Press(screen, Canvas.KEY_SELECT);
        }
        screen.Step(60);
        Assert.Equal(SubForm.TYPE_PROPOSE_PRODUCTION, TopWindow.type_);
        return (man, woman);
    }

    [ShippedPicturesFact]
    public void A_couple_stays_one_when_the_game_ends_in_the_middle_of_the_proposal() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "apart");
        Found(screen, 6);
        var (man, woman) = Propose(screen);
        var (his, hers) = (man.human.dataId, woman.human.dataId);
        screen.RestartTown();
        Assert.Equal(SubForm.TYPE_MARRIED_SETTING, TopWindow.type_);
        Press(screen, Canvas.KEY_USER2);
        var residents = HumanSystem.GetResidentsByChara();
        Assert.Same(residents[hers], residents[his].human.engagement);
        Assert.Equal((residents[his].human.myHouse!.x, residents[his].human.myHouse!.y), (residents[hers].human.myHouse!.x, residents[hers].human.myHouse!.y));
        screen.LeaveTown();
    });

    [ShippedPicturesFact]
    public void A_proposal_ends_in_one_home_with_one_name() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "love");
        Found(screen, 6);
        var (man, woman) = Propose(screen);
        var (his, hers) = (man.human.myHouse!, woman.human.myHouse!);
        for (int i = 0; i < 8; i++)
        {
            screen.Step(i == 0 ? 50 : 34);
            screen.TakePicture("love_scene_" + i);
        }
        screen.Step(60);
        Press(screen, Canvas.KEY_SELECT, 20);
        Assert.Equal(SubForm.TYPE_NEWS_EVENT, TopWindow.type_);
        screen.Step(60);
        screen.TakePicture("love_news");
        GameScreen.Forms.Pop(TopWindow);
        screen.Step(12);
        Assert.Equal(SubForm.TYPE_MARRIED_SETTING, TopWindow.type_);
        Press(screen, Canvas.KEY_RIGHT);
        screen.TakePicture("love_home");
        Press(screen, Canvas.KEY_USER2);
        screen.TakePicture("love_wedding");
        Assert.Equal((hers.x, hers.y), (man.human.myHouse!.x, man.human.myHouse.y));
        Assert.Equal(man.human.GetChara().familyName_, woman.human.GetChara().familyName_);
        Assert.Equal(MapChipData.TYPE_INVITE, MapSystem.GetMapChipBuild(his)!.mapChip.GetData().type);
        screen.LeaveTown();
    });

    [ShippedPicturesFact]
    public void A_full_line_of_job_stamps_pays_at_once_and_once() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "stamps");
        Found(screen, 6);
        var residents = HumanSystem.GetHumanList();
        var jobs = BingoSystem.GetBingoJobList();
        for (int i = 0; i < 4; i++)
        {
            residents[i].parameter[Param.Job].Set(jobs[4 + i].id);
            World.world.GetSystem<BingoSystem>().Find(jobs[4 + i].id);
        }
        int coins = Game.GetCoin(), prize = Data.jobBingoData[0].lineBonus[BingoSystem.BINGO_LINE_ROW1 + 1];

        Game.Push(SubForm.MakeJobBingo(residents[2]));
        screen.Step(7);
        Assert.Equal(coins + prize, Game.GetCoin());
        screen.TakePicture("stamp_lands");
        screen.Step(15);
        screen.TakePicture("stamp_new");
        screen.Step(50);
        screen.TakePicture("stamp_line");
        screen.Step(30);
        screen.TakePicture("stamp_full");
        screen.Step(30);
        screen.TakePicture("stamp_prize");
        GameScreen.CloseWindows();
        Game.Push(SubForm.MakeJobBingo(null));
        screen.Step(12);
        screen.TakePicture("stamp_later");
        Assert.Equal(coins + prize, Game.GetCoin());
        GameScreen.CloseWindows();

        var secret = jobs[20];
        int[] usual = secret.trasureCond;
        secret.trasureCond = [3, 5, 8];
        Game.Push(SubForm.MakeTreasureComplete(residents[0], 5, secret.id));
        screen.Step(75);
        screen.TakePicture("treasure_shown");
        Press(screen, Canvas.KEY_SELECT, 40);
        screen.TakePicture("treasure_given");
        screen.Step(30);
        screen.TakePicture("treasure_set");
        screen.Step(60);
        screen.TakePicture("treasure_job");
        secret.trasureCond = usual;
        screen.LeaveTown();
    });
}
