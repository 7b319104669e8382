using Desktop;
using Desktop.Tests;
using Town;
using VeltaLibrary;

namespace Screen.Tests;

/// <summary>What a town tells its mayor through the year.</summary>
[Collection(nameof(OffscreenHost))]
public sealed class ReportPictureTests(OffscreenHost offscreen)
{
    const int Street = 5, Home = 40, Shop = 204;

    [ShippedPicturesFact]
    public void The_rent_of_March_is_paid_and_shown() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "rent");
        var town = EnterTown(screen);
        Game.SetMonth(2);
        long before = Game.GetMoney();
        int upkeep = World.world.GetSystem<BuildingSystem>().GetSumExpenses(), due = RentStatement.Write().Total;
        Game.AddGameTime(86_400 - Game.GetGameTime() - 1);
        town.ProgressTime(1, 0);
        Assert.True(due > 0);
        for (int i = 0; !Game.IsTopSubForm(SubForm.TYPE_HOUSE_INCOME); i++)
        {
            Assert.True(i < 20, "The rent isn't shown.");
            Press(screen, Canvas.KEY_SELECT);
        }
        screen.Step(60);
        screen.TakePicture("rent_scene");
        Press(screen, Canvas.KEY_SOFT2);
        screen.TakePicture("rent_statement");
        Press(screen, Canvas.KEY_SOFT2);
        Press(screen, Canvas.KEY_SELECT);
        Assert.Equal(before - upkeep + due, Game.GetMoney());
        screen.LeaveTown();
    });

    [ShippedPicturesFact]
    public void The_year_has_its_reports_projects_and_treasures() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "year");
        EnterTown(screen);
        var report = YearReport.Write();
        report.Book();
        Game.Push(SubForm.MakeYearRanking(report));
        screen.Step(20);
        for (int i = 0; !Game.IsTopSubForm(SubForm.TYPE_HIGH_SCORE_BONUS); i++)
        {
            Assert.True(i < 30, "The year's report doesn't end.");
            if (i == 10)
                screen.TakePicture("year");
            Press(screen, Canvas.KEY_SELECT, 3);
        }
        screen.Step(10);
        screen.TakePicture("high_score");
        Press(screen, Canvas.KEY_SELECT);
        Press(screen, Canvas.KEY_SELECT);
        Assert.True(Game.IsTopFormGame());

        Assert.Contains(Enumerable.Range(44, 12), static x => Place(Shop, x, 51) || Place(Shop, x, 48));
        var top = BuildingSystem.GetBuildingList().First(static building => building.mapChip.dataId == Shop);
        top.parameter[Param.LandPrices].Set(243);
        screen.Show("land_prices", SubForm.MakeLandPrices(LandPriceResult.Enter(top)), 70);
        Game.Push(new SubForm(SubForm.TYPE_TOWN_PROJECT_LIST));
        screen.Step(10);
        Press(screen, Canvas.KEY_DOWN);
        screen.TakePicture("projects");
        Press(screen, Canvas.KEY_SELECT);
        Assert.True(Game.IsTopSubForm(SubForm.TYPE_TOWN_PROJECT_SELECT));
        screen.TakePicture("project");
        GameScreen.CloseWindows();
        screen.Step(2);
        screen.Show("project_report", SubForm.MakeTownProjectReport(1), 40);
        for (int year = 0; year < 9; year++)
        {
            Game.SubMoney(Game.GetMoney() - (year - 1) * (year - 1) * 130 + 200, false);
            BuildingSystem.UpdateProfit(true, true, false);
        }
        screen.Show("money_chart", SubForm.MakeGraphChart(), 10, Canvas.KEY_LEFT);
        Game.SetSaveI(AppData.SAVEI_LOGIN_BONUS_DATA_NUM, 3);
        Game.SetSaveL(AppData.SAVEL_LOGIN_BONUS_SET_TIME, Game.GetTime());
        screen.Show("treasure_waits", new SubForm(SubForm.TYPE_LOGIN_BONUS_BASE), 40);
        Game.SetSaveL(AppData.SAVEL_LOGIN_BONUS_SET_TIME, Game.GetTime() - 4000);
        screen.Show("treasure", new SubForm(SubForm.TYPE_LOGIN_BONUS_BASE), 50);
        Game.Push(new SubForm(SubForm.TYPE_LOGIN_BONUS_BASE));
        screen.Step(50);
        Press(screen, Canvas.KEY_SELECT);
        Assert.True(Data.loginBonusData[3].IsDone);
        screen.LeaveTown();
    });

    static AppData Game => GameScreen.Game;

    static void Press(GameScreen screen, int key, int frames = 10)
    {
        Canvas.GetInstance().KeyClick(key);
        screen.Step(frames);
    }

    static GameForm EnterTown(GameScreen screen)
    {
        var town = screen.EnterTown();
        Build();
        Game.SetSaveS(AppData.SAVES_NAME, "ひだまり");
        Game.SetMaxMoney(99_999);
        return town;
    }

    static void Build()
    {
        for (int x = 44; x < 56; x++)
            Place(Street, x, 50);
        for (int x = 44; x < 56; x++)
            Place(Home + x % 6, x, 49);
        int id = 3;
        foreach (var home in BuildingSystem.GetBuildingList().Where(static building => building.mapChip.GetData().type == MapChipData.TYPE_HOUSE).ToArray())
            HumanSystem.CreateHuman(id++, home.cell.xi, home.cell.yi, true);
    }

    static bool Place(int kind, int x, int y)
    {
        var chip = Data.mapChipData[kind];
        return ChipPlaceSystem.PlaceChip(x, y, Direction.DOWN, chip, CellUtil.GetRange(x, y, chip.sizeWidth, chip.sizeHeight, Direction.DOWN),
            false, false, false, -1, -1, false, ChipPlaceSystem.CONSUME_TYPE_NONE);
    }
}
