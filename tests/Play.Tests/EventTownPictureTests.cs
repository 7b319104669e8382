using Desktop.Tests;
using Town;
using VeltaLibrary;

namespace Screen.Tests;

/// <summary>The battle against the boss of an event town, and the titles that events bring.</summary>
[Collection(nameof(OffscreenHost))]
public sealed class EventTownPictureTests(OffscreenHost offscreen)
{
    /// <summary>Pixels of one colour: a sky, or the ground.</summary>
    const int LargeArea = 4000;

    static readonly (int Width, int Height)[] sizes_ = Environment.GetEnvironmentVariable("TOWN_GALLERY") == null ? [(640, 480)] : [(640, 480), (800, 1280), (1280, 800)];

    [ShippedPicturesFact]
    public void Titles_and_points_are_shown() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "titles");
        Array.ForEach(Data.eventData, happening => happening?.AddExeCount()); // nothing is told
        int points = GameScreen.Game.GetDegreePoint();
        try
        {
            GameScreen.Game.SetDegreePoint(125);
            foreach (var (width, height) in sizes_)
                foreach (string language in new[] { Language.VELTA_ENGLISH, Language.VELTA_JAPANESE })
                {
                    Assert.True(Language.SetLanguagePack(language, null, false));
                    offscreen.Host.Window.Resize(width, height);
                    screen.Step(5);
                    string prefix = $"titles{width}{language[1]}_";
                    var gained = new TitlePoints([[20, 1], [21, 12]]);
                    // Without a server nobody offers it, and it has nobody to ask.
                    screen.Show(prefix + "table", new SubForm(SubForm.TYPE_EVENT_DEGREE) { Kind = new TitleWindow() }, 12);
                    screen.Show(prefix + "place", SubForm.MakeEventDegreePointUp(gained), 60);
                    screen.Show(prefix + "result", SubForm.MakeEventDegreePointUp(gained), 260);
                    screen.Show(prefix + "rises", SubForm.MakeNetBattlePoint(100, 400), 45);
                    screen.Show(prefix + "falls", SubForm.MakeNetBattlePoint(400, 100), 45);
                }
        }
        finally
        {
            GameScreen.Game.SetDegreePoint(points);
        }
    });

    /// <summary>Every town has a boss with a scene of its own, and people dress for it.</summary>
    [ShippedPicturesFact]
    public void Every_boss_is_met_in_its_own_scene() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "bosses");
        var (schedule, isOffline) = (GameNetwork.eventSchedleData, VeltaBase.OfflineMode);
        try
        {
            VeltaBase.SetOfflineMode(false);
            GameForm.gameMode_ = GameForm.MODE_NET_TOWN;
            var colors = new List<(int Town, HashSet<VeltaLibrary.Host.Rgba32> Large)>();
            foreach (var town in Data.eventMapData.Where(static town => town.isBattleEvent))
            {
                GameNetwork.eventSchedleData = new() { eventId = 20 + town.id, dataId = town.id, endDate = GameScreen.Game.GetTime() + 200_000 };
                NetTownSystem.nowEvent = town;
                GameScreen.Game.LoadResource(town.GetResourceId());
                var window = new TownBattleWindow();
                for (int i = 0; i < 7; i++)
                    window.Fight.Add(3 + i, "", 200);
                var picture = screen.Show($"boss{town.playTown}", new SubForm(SubForm.TYPE_NET_TOWN_BATTLE) { Kind = window }, 60);
                colors.Add((town.playTown, [.. picture.CountBy(static pixel => pixel).Where(static color => color.Value > LargeArea).Select(static color => color.Key)]));
            }
            foreach (var (town, large) in colors)
                Assert.True(large.Except(colors.Where(other => other.Town != town).SelectMany(static other => other.Large)).Any(), $"The scene of town {town} looks like another one.");
        }
        finally
        {
            GameForm.gameMode_ = GameForm.MODE_NORMAL;
            GameForm.loadServerData_ = false;
            VeltaBase.SetOfflineMode(isOffline);
            GameNetwork.eventSchedleData = schedule;
        }
    });
}
