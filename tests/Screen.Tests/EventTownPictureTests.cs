using Desktop.Tests;
using Town;
using VeltaLibrary;

namespace Screen.Tests;

/// <summary>The battle against the boss of an event town, and the titles that events bring.</summary>
[Collection(nameof(OffscreenHost))]
public sealed class EventTownPictureTests(OffscreenHost offscreen)
{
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
                    screen.Show(prefix + "table", SubForm.MakeEventDegree(), 12);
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
}
