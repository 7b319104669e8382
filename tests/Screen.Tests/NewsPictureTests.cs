using Desktop.Tests;
using Town;
using VeltaLibrary;

namespace Screen.Tests;

/// <summary>The town paper and the notice board.</summary>
[Collection(nameof(OffscreenHost))]
public sealed class NewsPictureTests(OffscreenHost offscreen)
{
    const int Found = 20;

    static AppData Game => AppData.GetInstance();
    static FormBase? Top => GameScreen.Forms.GetTopForm();

    [ShippedPicturesFact]
    public void News_is_announced_read_and_found_again_in_the_list() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "news");
        screen.EnterTown();
        Game.Push(new SubForm(SubForm.TYPE_NEWS_LIST));
        screen.Step(10);
        screen.TakePicture("news_none");
        GameScreen.CloseWindows();

        for (int i = 0; i < Found; i++)
        {
            Game.SetMonth(i % 12);
            Data.newsData[i].Find(true);
        }
        // Two articles in one moment: the latest is brought, both are in the list.
        Game.ExecuteScript([[67, 4], [67, 5]], null, 0, "", null);
        for (int i = 0; i < 4; i++)
        {
            screen.Step(i == 0 ? 10 : 18);
            screen.TakePicture("news_banner_" + i);
        }
        screen.Step(40);
        var article = Assert.IsType<SubForm>(Top);
        Assert.Equal((SubForm.TYPE_NEWS, 5), (article.type_, article.value1_));
        screen.TakePicture("news_article");
        Click(screen, Canvas.KEY_SELECT);
        Click(screen, Canvas.KEY_SELECT);
        Assert.False(Game.IsTopSubForm(SubForm.TYPE_NEWS));

        Game.ExecuteScript([[67, 1], [67, 2], [67, 3]], null, 0, "", null);
        screen.Step(2);
        Assert.Single(GameScreen.Forms.EnumerateForms(), static form => form is SubForm { type_: SubForm.TYPE_NEWS_POP });
        GameScreen.CloseWindows();

        Game.Push(new SubForm(SubForm.TYPE_NEWS_LIST));
        screen.Step(10);
        Click(screen, Canvas.KEY_DOWN);
        screen.TakePicture("news_list");
        Click(screen, Canvas.KEY_SELECT);
        Assert.Equal(SubForm.TYPE_NEWS_POP, Assert.IsType<SubForm>(Top).type_);
        GameScreen.CloseWindows();

        foreach (var (width, height) in new[] { (800, 1280), (640, 480), (1280, 800) })
        {
            offscreen.Host.Window.Resize(width, height);
            screen.Step(5);
            foreach (string language in new[] { Language.VELTA_JAPANESE, Language.VELTA_ENGLISH })
            {
                Assert.True(Language.SetLanguagePack(language, null, false));
                string end = $"_{width}_{(language == Language.VELTA_ENGLISH ? "en" : "ja")}";
                screen.Show("notices" + end, SubForm.MakeBulletinBoard(-1, false));
                screen.Show("list" + end, new SubForm(SubForm.TYPE_NEWS_LIST));
                Game.Push(SubForm.MakeNews(3, ""));
                screen.Step(150);
                screen.TakePicture("article" + end);
                GameScreen.CloseWindows();
                screen.Step(3);
            }
        }
        screen.LeaveTown();
    });

    static void Click(GameScreen screen, int key)
    {
        Canvas.GetInstance().KeyClick(key);
        screen.Step(8);
    }
}
