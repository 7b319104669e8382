using Desktop.Tests;
using Town;
using VeltaLibrary;

namespace Screen.Tests;

/// <summary>From the shop's shelf to the new kind of building, and the guests that research brings.</summary>
[Collection(nameof(OffscreenHost))]
public sealed class ResearchPictureTests(OffscreenHost offscreen)
{
    const int ServicePoints = 1;

    static AppData Game => AppData.GetInstance();

    [ShippedPicturesFact]
    public void A_research_ends_with_a_building_to_place() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "research");
        screen.EnterTown();
        Game.SetMaxMoney(9_000);
        Game.AddMoney(1_000, false);
        Game.AddCoin(30, MyCoin.LOGTYPE_ETC, []);
        Game.SetSaveI(AppData.SAVEI_TOWN_RANK, 12);
        for (int kind = 0; kind < 4; kind++)
        {
            Game.SetStudyMaxPoint(99, kind);
            Game.AddStudyPoint(50, kind);
        }

        var shop = new SubForm(SubForm.TYPE_INDUSTRY_SELECT);
        Game.Push(shop);
        screen.Step(12);
        screen.TakePicture("shop_news");
        while (GameScreen.Forms.GetTopForm() is SubForm { type_: SubForm.TYPE_SHOP_ANNOUNCE } news)
        {
            for (int i = 0; i < 60; i++)
                news.Update();
            screen.Step();
            screen.TakePicture("shop_news_" + news.shopData_!.id);
            GameScreen.Forms.Pop(news);
            screen.Step(2);
        }
        Click(screen, Canvas.KEY_RIGHT, 5);
        screen.TakePicture("shop");
        Click(screen, Canvas.KEY_SELECT, 12);
        screen.TakePicture("research_page");
        int points = Game.GetStudyPoint(ServicePoints);
        Click(screen, Canvas.KEY_USER2, 12);
        var research = IndustyStackSystem.GetInsustyStack(0);
        Assert.NotNull(research);
        Assert.Equal(points - Data.shopData[(int)research[IndustyStackSystem.INDUSTY_KEY_DATAID]].costValue, Game.GetStudyPoint(ServicePoints));
        screen.TakePicture("shop_running");
        GameScreen.CloseWindows();

        IndustyStackSystem.FinishIndustyStack(0);
        var chip = Data.mapChipData[(int)research[IndustyStackSystem.INDUSTY_KEY_FAC1]];
        int stock = chip.GetStock();
        research[IndustyStackSystem.INDUSTY_KEY_EX_VAL] = HappeningSlotData.TYPE_DEVIL;
        Game.Push(SubForm.MakeIndustryDiscover(0));
        screen.Step(8);
        Assert.Equal((stock + 1, false), (chip.GetStock(), IndustyStackSystem.IsSetting(0)));
        screen.Step(8);
        screen.TakePicture("result_hidden");
        screen.Step(50);
        screen.TakePicture("result");
        while (GameScreen.Forms.GetTopForm() is SubForm { type_: SubForm.TYPE_INDUSTRY_DISCOVER } && Game.GetSaveI(AppData.SAVEI_HAPPENING_CHARA) != -1)
        {
            Click(screen, Canvas.KEY_SELECT, 75);
            if (GameScreen.Forms.GetTopForm() is SubForm { type_: SubForm.TYPE_INDUSTRY_DISCOVER })
                screen.TakePicture("result_visitor");
        }
        GameScreen.CloseWindows();
        screen.Show("build", new SubForm(SubForm.TYPE_BUILD) { select_ = chip.listGroup });

        screen.Show("buy_building", SubForm.MakeBuyIndustry(Data.shopData[17]));
        screen.Show("buy_item", SubForm.MakeBuyIndustry(Data.shopData[22]));
        screen.LeaveTown();
    });

    [ShippedPicturesFact]
    public void Visitors_and_the_news_have_their_scenes() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "visitors");
        screen.EnterTown();
        for (int visitor = 0; visitor < HappeningSlotData.NAME_LIST.Length; visitor++)
        {
            ShowLater(screen, "wheel_" + visitor, SubForm.MakeHappeningSlot(visitor), 50);
            ShowLater(screen, "farewell_" + visitor, SubForm.MakeReturnHappeningChara(visitor), 80);
        }
        var (one, other) = (Data.charaData[3], Data.charaData[4]);
        for (int news = 0; news <= SubForm.NEWS_EVENT_TYPE_HIGH_PARAM; news++)
            ShowLater(screen, "news_" + news, SubForm.MakeNewsEvent(one, other, news, 1, 50, null, null), 110);
        screen.LeaveTown();
    });

    /// <summary>What comes before is not drawn.</summary>
    static void ShowLater(GameScreen screen, string name, SubForm window, int updates)
    {
        Game.Push(window);
        screen.Step(8);
        for (int i = 0; i < updates; i++)
            window.Update();
        screen.Step(3);
        screen.TakePicture(name);
        GameScreen.Forms.Pop(window);
        screen.Step();
    }

    static void Click(GameScreen screen, int key, int frames)
    {
        Canvas.GetInstance().KeyClick(key);
        screen.Step(frames);
    }
}
