using Desktop;
using Desktop.Tests;
using Town;
using VeltaLibrary;

namespace Screen.Tests;

/// <summary>The windows of an event town, with made-up players.</summary>
[Collection(nameof(OffscreenHost))]
public sealed class NetTownPictureTests(OffscreenHost offscreen)
{
    const int Own = 1000000, Shop = 204;

    /// <summary>All of them only for who wants to look.</summary>
    static readonly (int Width, int Height)[] sizes_ = Environment.GetEnvironmentVariable("TOWN_GALLERY") == null ? [(640, 480)] : [(640, 480), (800, 1280), (1280, 800)];

    static AppData Game => GameScreen.Game;

    [ShippedPicturesFact]
    public void Every_window_of_an_event_town_shows_something() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "net_town");
        var (schedule, own, map, isOffline, id) = (GameNetwork.eventSchedleData, GameNetwork.eventData, GameNetwork.evMapData, VeltaBase.OfflineMode, VeltaBase.GetInstance().friendId_);
        Array.ForEach(Data.eventData, happening => happening?.AddExeCount()); // nothing is told
        try
        {
            Furnish();
            foreach (var (width, height) in sizes_)
                foreach (string language in new[] { Language.VELTA_ENGLISH, Language.VELTA_JAPANESE })
                {
                    Assert.True(Language.SetLanguagePack(language, null, false));
                    offscreen.Host.Window.Resize(width, height);
                    screen.Step(5);
                    ShowAll(screen, $"net{width}{language[1]}_");
                }
        }
        finally
        {
            GameForm.gameMode_ = GameForm.MODE_NORMAL;
            VeltaBase.SetOfflineMode(isOffline);
            VeltaBase.GetInstance().friendId_ = id;
            (GameNetwork.eventSchedleData, GameNetwork.eventData, GameNetwork.evMapData) = (schedule, own, map);
        }
    });

    static void Furnish()
    {
        VeltaBase.SetOfflineMode(false);
        VeltaBase.GetInstance().friendId_ = $"{Own}";
        GameNetwork.eventSchedleData = new() { eventId = 21, dataId = 0, startDate = Game.GetTime() - 86_400, endDate = Game.GetTime() + 200_000 };
        GameNetwork.eventData = new() { eventId = 21, mapId = 7, point = 50 };
        GameNetwork.evMapData = new()
        {
            mapId = 7,
            maximum = 6,
            ownerId = Own,
            commentid = 5,
            helpTarget = 3,
            member = [.. Enumerable.Range(1, 4).Select(static i => new GameNetwork.evUser_t(Own + i, i, 1234 * i, 0)
            {
                user = new Friend($"{Own + i}", i == 3 ? "とても長い名前のともだちさん" : $"ベニ{i}", 0, i, 10 + i, i % 2, i * 9),
            })],
        };
    }

    static void ShowAll(GameScreen screen, string prefix)
    {
        Show("start", SubForm.MakeNetFirstProduction(90_061, 0, 0, 21), 55);
        Show("end", SubForm.MakeNetEndProduction(0), 90);
        Show("settings", SubForm.MakeSetEventMapComment(0, false));
        Show("alone", SubForm.MakeSetEventMapComment(1, false));
        Show("comments", new SubForm(SubForm.TYPE_SET_EVENT_MAP_COMMENT_LIST));
        Show("difficulties", new SubForm(SubForm.TYPE_SET_EVENT_DIFFICULT_LIST));
        Show("ranges", new SubForm(SubForm.TYPE_SET_EVENT_HELP_TARGET_LIST));
        Show("statues", new SubForm(SubForm.TYPE_SPECIAL_STATUE));
        Show("choice", SubForm.MakeNetFirstReselect());
        Show("host", SubForm.MakeNetFirstSelectOwner());
        Show("extra", SubForm.MakeBuildUpNetTown(Shop));
        Show("rewards", SubForm.MakeNetTownComplete(0));
        GameForm.gameMode_ = GameForm.MODE_NET_TOWN;
        Show("running", SubForm.MakeSetEventMapComment(6, true));
        Show("points", SubForm.MakeNetTownMemberPoint());
        Show("party", SubForm.MakeNetResident(false, false));
        GameForm.gameMode_ = GameForm.MODE_NORMAL;

        void Show(string name, SubForm window, int frames = 12) => screen.Show(prefix + name, window, frames);
    }
}
