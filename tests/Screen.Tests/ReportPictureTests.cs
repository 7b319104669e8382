using Desktop;
using Desktop.Tests;
using Town;
using VeltaLibrary;

namespace Screen.Tests;

/// <summary>What a town tells its mayor through the year.</summary>
[Collection(nameof(OffscreenHost))]
public sealed class ReportPictureTests(OffscreenHost offscreen)
{
    const int Street = 5, Home = 40, Shop = 204, Skip = Canvas.KEY_SOFT2;

    [ShippedPicturesFact]
    public void The_rent_of_March_is_paid_and_shown() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "reports");
        var town = screen.EnterTown();
        Build();
        var game = GameScreen.Game;
        game.SetMaxMoney(99_999);
        game.SetSaveS(AppData.SAVES_NAME, "ひだまり");
        game.SetMonth(2);
        long before = game.GetMoney();
        int upkeep = World.world.GetSystem<BuildingSystem>().GetSumExpenses(), due = RentStatement.Write().Total;
        game.AddGameTime(86_400 - game.GetGameTime() - 1);
        town.ProgressTime(1, 0);
        Assert.True(due > 0);
        Assert.Equal(before - upkeep + due, game.GetMoney());
        screen.Step(20);
        while (!game.IsTopSubForm(SubForm.TYPE_HOUSE_INCOME))
        {
            Canvas.GetInstance().KeyClick(Canvas.KEY_SELECT);
            screen.Step(8);
        }
        for (int i = 0; i < 4; i++)
        {
            screen.Step(i == 3 ? 60 : 22);
            screen.TakePicture("rent_scene_" + i);
        }
        Canvas.GetInstance().KeyClick(Skip);
        screen.Step(15);
        screen.TakePicture("rent_statement");
        Canvas.GetInstance().KeyClick(Skip);
        screen.Step(15);
        screen.TakePicture("rent_message");
        Assert.Equal(before - upkeep + due, game.GetMoney());
        for (int year = 0; year < 9; year++)
        {
            game.SubMoney(game.GetMoney() - (year - 1) * (year - 1) * 130 + 200, false);
            BuildingSystem.GetBuildingList().First().parameter?.paramSet.Get(Param.YearlyProfit)?.Set(100 * year);
            BuildingSystem.UpdateProfit(true, true, false);
        }
        GameScreen.CloseWindows();
        screen.Show("chart", SubForm.MakeGraphChart(), 12, Canvas.KEY_LEFT, Canvas.KEY_LEFT);
        screen.LeaveTown();
    });

    [ShippedPicturesFact]
    public void The_year_ends_with_its_reports() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "year");
        screen.EnterTown();
        Build();
        var game = GameScreen.Game;
        game.SetSaveS(AppData.SAVES_NAME, "ひだまり");
        game.SetMaxMoney(99_999);
        var report = YearReport.Write();
        report.Book();
        game.Push(SubForm.MakeYearRanking(report));
        screen.Step(70);
        screen.TakePicture("year_0");
        screen.Step(400);
        screen.TakePicture("year_1");
        Canvas.GetInstance().KeyClick(Canvas.KEY_SELECT);
        screen.Step(40);
        screen.TakePicture("high_score");
        Canvas.GetInstance().KeyClick(Canvas.KEY_SELECT);
        screen.Step(10);
        screen.TakePicture("high_score_bonus");
        Canvas.GetInstance().KeyClick(Canvas.KEY_SELECT);
        screen.Step(10);

        Assert.Contains(Enumerable.Range(44, 12), static x => Place(Shop, x, 51) || Place(Shop, x, 48));
        var top = BuildingSystem.GetBuildingList().First(static building => building.mapChip.dataId == Shop);
        top.parameter[Param.LandPrices].Set(243);
        game.Push(SubForm.MakeLandPrices(LandPriceResult.Enter(top)));
        screen.Step(100);
        screen.TakePicture("land_0");
        screen.Step(200);
        screen.TakePicture("land_1");
        Canvas.GetInstance().KeyClick(Canvas.KEY_SELECT);
        screen.Step(10);
        screen.TakePicture("land_2");
        Canvas.GetInstance().KeyClick(Canvas.KEY_SELECT);
        screen.Step(10);
        Assert.True(game.IsTopFormGame());

        screen.Show("projects", new SubForm(SubForm.TYPE_TOWN_PROJECT_LIST), 12);
        screen.Show("projects_chosen", new SubForm(SubForm.TYPE_TOWN_PROJECT_LIST), 12, Canvas.KEY_DOWN, Canvas.KEY_RIGHT);
        screen.Show("project", SubForm.MakeTownProjectSelect(1), 12);
        screen.Show("project_report", SubForm.MakeTownProjectReport(1), 50);
        game.SetSaveI(AppData.SAVEI_LOGIN_BONUS_DATA_NUM, 3);
        game.SetSaveL(AppData.SAVEL_LOGIN_BONUS_SET_TIME, game.GetTime());
        screen.Show("treasure_waits", new SubForm(SubForm.TYPE_LOGIN_BONUS_BASE), 50);
        screen.Show("treasure_warns", new SubForm(SubForm.TYPE_LOGIN_BONUS_BASE), 50, Canvas.KEY_USER2, Canvas.KEY_USER2, Canvas.KEY_USER2, Canvas.KEY_USER2);
        game.SetSaveL(AppData.SAVEL_LOGIN_BONUS_SET_TIME, game.GetTime() - 4000);
        screen.Show("treasure", new SubForm(SubForm.TYPE_LOGIN_BONUS_BASE), 60);
        screen.Show("treasure_open", new SubForm(SubForm.TYPE_LOGIN_BONUS_BASE), 60, Canvas.KEY_USER1);
        screen.LeaveTown();
    });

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
