using Desktop;
using Desktop.Tests;
using Town;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Screen.Tests;

/// <summary>A dense quarter of every kind of building, in each season and by night.</summary>
[Collection(nameof(OffscreenHost))]
public sealed class TownPictureTests(OffscreenHost offscreen)
{
    const int Left = 41, Top = 42, End = 59, BlockWidth = 9, BlockHeight = 3;
    const int Street = 5;

    [ShippedPicturesFact]
    public void A_town_is_lively_in_every_season_and_at_night() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "town");
        var town = screen.EnterTown();
        Build();
        MoveIn();
        town.SetScale(100);
        CameraScrollSystem.SetScrollCamera(50, 50, -1);
        var seasons = World.world.GetSystem<SeasonSystem>();
        var day = new Rgba32[SeasonSystem.SEASON_END][];
        for (int season = 0; season < day.Length; season++)
        {
            seasons.ChangeResourceManagerExe(season, true);
            SetHour(12);
            screen.Step(season == 0 ? 300 : 30);
            day[season] = TakePicture("town_" + season);
        }
        SetHour(21);
        screen.Step(60);
        var night = TakePicture("town_night");
        seasons.ChangeResourceManagerExe(SeasonSystem.SEASON_SPRING, true);
        screen.LeaveTown();
        Assert.True(GetLight(night) < GetLight(day[3]) * 0.8, "The night is as bright as the day.");

        // Without menus and notices.
        Rgba32[] TakePicture(string name)
        {
            GameScreen.CloseWindows();
            town.CaptureMode(false, false, false);
            screen.Step(3);
            var picture = screen.TakePicture(name);
            town.FinishCapture();
            return picture;
        }
    });

    static double GetLight(Rgba32[] picture) => picture.Average(pixel => pixel.R + pixel.G + pixel.B);

    static void SetHour(int hour)
    {
        var game = AppData.GetInstance();
        game.AddGameTime(hour * 3600 - game.GetGameTime());
    }

    /// <summary>Doors open down, onto the street; behind the small buildings lie gardens.</summary>
    static void Build()
    {
        // So many quarters at once would be news for an hour.
        Array.ForEach(Data.combinationData, quarter => quarter?.DoneFirstOccur());
        for (int y = Top; y <= End; y++)
            for (int x = Left; x <= End; x++)
                if (IsStreet(x, y))
                    Place(Street, x, y);
        var kinds = Data.mapChipData.Select((chip, number) => (chip, number)).Where(kind => kind.number >= 200 && kind.chip is { sizeHeight: < 3 } && kind.chip.hasBuildingData())
            .OrderBy(kind => kind.number * 7919 % 101).ToList();
        int[] homes = [40, 41, 42, 43, 44, 45], plants = [201, 202, 203, 209, 223, 232, 247, 273, 274, 290];
        int count = 0;
        for (int y = Top; y < End; y++)
            for (int x = Left; x < End; x++)
            {
                if (IsStreet(x, y))
                    continue;
                bool garden = (y - Top) % BlockHeight == 1;
                count++;
                if (count % (garden ? 3 : 2) == 0 && kinds.FindIndex(kind => kind.chip.sizeHeight == (garden ? 2 : 1) && Place(kind.number, x, y)) is >= 0 and var next)
                    kinds.RemoveAt(next);
                else
                    Place(garden ? plants[count % plants.Length] : homes[count / 2 % homes.Length], x, y);
            }
    }

    static bool IsStreet(int x, int y) => (y - Top) % BlockHeight == 0 || (x - Left) % BlockWidth == 0;

    static bool Place(int kind, int x, int y)
    {
        var chip = Data.mapChipData[kind];
        return ChipPlaceSystem.PlaceChip(x, y, Direction.DOWN, chip, CellUtil.GetRange(x, y, chip.sizeWidth, chip.sizeHeight, Direction.DOWN),
            false, false, false, -1, -1, false, ChipPlaceSystem.CONSUME_TYPE_NONE);
    }

    static void MoveIn()
    {
        var homes = BuildingSystem.GetBuildingList().Where(building => building.mapChip.GetData().type == MapChipData.TYPE_HOUSE).ToArray();
        for (int i = 0; i < 80; i++)
            HumanSystem.CreateHuman(1 + i % (Data.charaData.Length - 1), homes[i % homes.Length].cell.xi, homes[i % homes.Length].cell.yi, true);
    }
}
