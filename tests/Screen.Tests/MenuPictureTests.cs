using Desktop;
using Desktop.Tests;
using Town;
using VeltaLibrary;

namespace Screen.Tests;

/// <summary>The menus, the settings and the manual as the player sees them, in both languages and on screens of several shapes.</summary>
[Collection(nameof(OffscreenHost))]
public sealed class MenuPictureTests(OffscreenHost offscreen)
{
    [ShippedPicturesFact]
    public void Menus_stand_over_the_town() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "menus");
        foreach (var (language, name) in new[] { (Language.VELTA_ENGLISH, "Mirhanapolis"), (Language.VELTA_JAPANESE, MyConfig.Title) })
            Assert.Equal((true, name), (LanguageForm.Choose(language, null), offscreen.Host.Window.Title));
        foreach (var (width, height) in new[] { (800, 1280), (480, 640), (1280, 800) })
        {
            offscreen.Host.Window.Resize(width, height);
            screen.Step(5);
            foreach (string language in new[] { Language.VELTA_JAPANESE, Language.VELTA_ENGLISH })
            {
                Assert.True(Language.SetLanguagePack(language, null, false));
                string end = $"_{width}_{(language == Language.VELTA_ENGLISH ? "en" : "ja")}";
                screen.Show("menu" + end, new SubForm(SubForm.TYPE_MENU));
                screen.Show("settings_1" + end, new SubForm(SubForm.TYPE_CONFIG));
                screen.Show("settings_2" + end, new SubForm(SubForm.TYPE_CONFIG), 10, Canvas.KEY_USER2);
                screen.Show("terms" + end, new SubForm(SubForm.TYPE_KIYAKU), 20);
                screen.Show("exit" + end, new SubForm(SubForm.TYPE_GAME_EXIT));
                GameScreen.Game.Push(new SubForm(SubForm.TYPE_MANUAL));
                screen.Step(10);
                screen.See("manual_00" + end);
                for (int page = 1; width == 1280 && page <= Data.manualData.Length; page++)
                {
                    Canvas.GetInstance().KeyClick(Canvas.KEY_RIGHT);
                    screen.Step(3);
                    screen.See($"manual_{page:00}{end}");
                }
                GameScreen.CloseWindows();
            }
        }
    });
}
