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
        {
            Place(house, Left + 2 * i, StreetY - 1);
            HumanSystem.CreateHuman(10 + i, Left + 2 * i, StreetY - 1, true);
        }
        GameScreen.CloseWindows();
        screen.Step(5);
    }

    static void Place(int kind, int x, int y)
    {
        var chip = Data.mapChipData[kind];
        Assert.True(ChipPlaceSystem.PlaceChip(x, y, Direction.DOWN, chip, CellUtil.GetRange(x, y, chip.sizeWidth, chip.sizeHeight, Direction.DOWN),
            false, false, false, -1, -1, false, ChipPlaceSystem.CONSUME_TYPE_NONE));
    }

    [ShippedPicturesFact]
    public void A_chosen_newcomer_pays_its_price_and_lives_on_the_plot() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "newcomers");
        Found(screen, 6);
        Place(ChosenPlot, Left, StreetY + 1);
        const int wanted = 61;
        int points = Game.GetStudyPoint(0), price = CharaData.CalcMoveinSubstitute(wanted);
        Game.AddCoin(20, MyCoin.LOGTYPE_GAME, []);
        int coins = Game.GetCoin();

        Game.Push(SubForm.MakeMovein([60, wanted, 62, 63], Left, StreetY + 1));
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
}
