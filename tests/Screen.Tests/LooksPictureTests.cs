using Desktop.Tests;
using Town;
using VeltaLibrary;

namespace Screen.Tests;

/// <summary>A new look is won by lot, worn, and still worn after the next start.</summary>
[Collection(nameof(OffscreenHost))]
public sealed class LooksPictureTests(OffscreenHost offscreen)
{
    static AppData Game => AppData.GetInstance();

    [ShippedPicturesFact]
    public void A_look_is_won_and_worn() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "looks");
        screen.EnterTown();
        Game.SetSaveI(AppData.SAVEI_HERO_FACE_CHARA_ID, CharaData.CHARA_ID_HERO_M);
        Game.SetSaveI(AppData.SAVEI_FREE_HERO_CHANGE_SLOT, 1);
        Game.AddCoin(Define.HERO_CHANGE_COST, MyCoin.LOGTYPE_ETC, []);
        int diamonds = Game.GetCoin(), open = CountOpen();

        Game.Push(new SubForm(SubForm.TYPE_HERO_RESOURCE_CHANGE));
        screen.Step(10);
        screen.TakePicture("looks_closed");
        Win(screen);
        // The free one goes first.
        Assert.Equal((diamonds, 0, open + 2), (Game.GetCoin(), Game.GetSaveI(AppData.SAVEI_FREE_HERO_CHANGE_SLOT), CountOpen()));
        Win(screen);
        Assert.Equal((diamonds - Define.HERO_CHANGE_COST, open + 3), (Game.GetCoin(), CountOpen()));

        Click(screen, Canvas.KEY_DOWN, 3);
        Click(screen, Canvas.KEY_DOWN, 3);
        screen.TakePicture("looks_chosen");
        Click(screen, Canvas.KEY_SELECT, 10);
        Answer(screen);
        int look = Game.GetHeroImageCharaId();
        Assert.NotEqual(CharaData.CHARA_ID_HERO_M, look);
        Assert.Equal(Data.charaData[look].baseImg, Data.charaData[CharaData.CHARA_ID_HERO_M].img);
        screen.TakePicture("looks_worn");

        Game.SyncSaveGame();
        screen.RestartTown();
        Assert.Equal(look, Game.GetHeroImageCharaId());

        Array.ForEach(Data.heroChangeData, static look => look.Complate());
        foreach (var (width, height) in new[] { (800, 1280), (640, 480), (1280, 800) })
        {
            offscreen.Host.Window.Resize(width, height);
            screen.Step(5);
            foreach (string language in new[] { Language.VELTA_JAPANESE, Language.VELTA_ENGLISH })
            {
                Assert.True(Language.SetLanguagePack(language, null, false));
                Data.heroChangeData[^1].open_ = Data.heroChangeData[^2].open_ = language == Language.VELTA_JAPANESE;
                screen.Show($"looks_{width}_{(language == Language.VELTA_ENGLISH ? "en" : "ja")}", new SubForm(SubForm.TYPE_HERO_RESOURCE_CHANGE));
            }
        }
        screen.LeaveTown();
    });

    static int CountOpen() => Data.heroChangeData.Count(static look => look.open_);

    static void Win(GameScreen screen)
    {
        Click(screen, Canvas.KEY_USER1, 10);
        Answer(screen);
        screen.TakePicture("looks_drawing");
        screen.Step(105);
        screen.TakePicture("looks_prize");
        screen.Step(60);
        if (GameScreen.Forms.GetTopForm() is SubForm { type_: SubForm.TYPE_MESSAGE_DIALOG } news)
            GameScreen.Forms.Pop(news);
        screen.Step(5);
    }

    /// <summary>Says yes.</summary>
    static void Answer(GameScreen screen)
    {
        var question = Assert.IsType<SubForm>(GameScreen.Forms.GetTopForm());
        Assert.Equal(SubForm.TYPE_DIALOG, question.type_);
        question.result_ = SubForm.ButtonResultYes;
        GameScreen.Forms.Pop(question);
        screen.Step(20);
    }

    static void Click(GameScreen screen, int key, int frames)
    {
        Canvas.GetInstance().KeyClick(key);
        screen.Step(frames);
    }
}
