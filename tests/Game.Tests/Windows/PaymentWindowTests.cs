/*
 * Opens dialogs and windows that charge something and checks what is left and which result they
 * report. Press does the whole round of opening, waiting, one key and its release, and returns the
 * window; Ask does this for a payment dialog. The keypad is put into the shared canvas for each
 * test and removed in Dispose. The last tests answer the dialog of a payment step directly instead
 * of pressing a key.
 */
namespace Town.Tests;

/// <summary>Windows that take diamonds, tickets, money or hearts.</summary>
public sealed class PaymentWindowTests : IDisposable
{
    readonly WindowFixture fixture_ = new();
    readonly Keypad keys_ = new();

    public PaymentWindowTests() => Canvas.GetInstance().CurrentKeypad = keys_;

    AppData Game => fixture_.Game;

    public void Dispose()
    {
        Canvas.GetInstance().CurrentKeypad = null;
        fixture_.Dispose();
    }

    /// <summary>
    /// Ten updates pass before the key goes down for a single one. It is released afterwards, so
    /// that a second call in the same test is a new press.
    /// </summary>
    SubForm Press(SubForm window, int key)
    {
        fixture_.Open(window);
        for (int i = 0; i < 10; i++)
            window.Update();
        keys_.Press(key);
        keys_.DecideKeyState();
        window.Update();
        keys_.Release(key);
        keys_.DecideKeyState();
        return window;
    }

    /// <summary>
    /// The button is the one that the cursor starts on, 1 for yes, so the select key alone gives
    /// the answer.
    /// </summary>
    SubForm Ask(int type, int cost, int button = 1) =>
        Press(SubForm.MakeDaiyaRecoverDialog(type, "?", cost, SubForm.ButtonHaiIIe, button, "", 0), Canvas.KEY_SELECT);

    /// <summary>
    /// Exactly 12 for a price of 12 is enough and leaves 0. With 11, or after a no, nothing is
    /// taken and the result is -1. The move-in type reports 1 but leaves all 40, so its caller
    /// can't count on the dialog having charged them.
    /// </summary>
    [Theory]
    [InlineData(SubForm.DAIA_DIALOG_TYPE_NORMAL, 12, 12, 1, 0, 1)]
    [InlineData(SubForm.DAIA_DIALOG_TYPE_NORMAL, 12, 11, 1, 11, -1)]
    [InlineData(SubForm.DAIA_DIALOG_TYPE_NORMAL, 12, 40, 0, 40, -1)]
    [InlineData(SubForm.DAIA_DIALOG_TYPE_MOVEIN, 30, 40, 1, 40, 1)]
    public void Diamonds_are_taken_when_the_player_agrees_and_has_them(int type, int cost, int held, int button, int left, int result)
    {
        Game.AddCoin(held, MyCoin.LOGTYPE_ETC, []);
        var dialog = Ask(type, cost, button);
        Assert.Equal((left, result), (Game.GetCoin(), dialog.result_));
        // The notice about missing diamonds may follow only a yes; who declines doesn't see it.
        bool isShort = button == 1 && held < cost;
        Assert.Equal(isShort, fixture_.Forms.EnumerateForms().Any(form => form is SubForm { dialogType_: SubForm.DAIA_DIALOG_TYPE_NOT_ENOUGH }));
    }

    [Fact]
    public void Who_is_short_of_diamonds_is_sent_only_where_something_opens()
    {
        var notice = Press(SubForm.MakeDiamondShortage(), Canvas.KEY_SELECT);
        // The notice has a second button exactly when the window behind it exists.
        Assert.Equal(notice.selectButtons_!.Length > 1, WindowKinds.Exists(SubForm.TYPE_TAPJOY));
        Assert.All(fixture_.Forms.EnumerateForms().OfType<SubForm>(), static window => Assert.NotNull(window.Kind));
    }

    [Fact]
    public void Too_few_tickets_leave_the_question_open()
    {
        Game.AddNetMaxTicket(10);
        Game.AddNetTicket(4);
        var dialog = Ask(SubForm.DAIA_DIALOG_TYPE_TICKET, 5);
        // With 4 tickets for a price of 5 the dialog stays and takes nothing. A new one that asks
        // for 4 takes them all.
        Assert.False(WindowFixture.HasLeft(dialog));
        Assert.Equal((4, -1), (Game.GetNetTicket(), dialog.result_));
        Assert.Equal(1, Ask(SubForm.DAIA_DIALOG_TYPE_TICKET, 4).result_);
        Assert.Equal(0, Game.GetNetTicket());
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(5, 4)]
    public void A_year_takes_one_heart_also_from_those_that_were_bought(int before, int after)
    {
        Game.SetSysSaveL(AppData.SYSSAVEL_YEAR_HART, before);
        // The stored time is now, so that next to no time has passed when the hearts are looked
        // at.
        Game.SetSysSaveL(AppData.SYSSAVEL_YEAR_HART_TIME, Game.GetTimeMillis());
        Game.SetSysSaveI(AppData.SYSSAVEI_YEAR_STAMINA_CHECK, 1);
        var window = Press(new SubForm(SubForm.TYPE_STAMINA_LACK), Canvas.KEY_USER3);
        Assert.Equal((after, 0), ((int)Game.GetSysSaveL(AppData.SYSSAVEL_YEAR_HART), Game.GetSysSaveI(AppData.SYSSAVEI_YEAR_STAMINA_CHECK)));
        // The heart is taken with the key, but the window stays for 30 more updates and leaves in
        // the next one.
        for (int i = 0; i < 30; i++)
            window.Update();
        Assert.False(WindowFixture.HasLeft(window));
        window.Update();
        Assert.True(WindowFixture.HasLeft(window));
    }

    [Theory]
    [InlineData(10, 15, 1)]
    [InlineData(10, 250, 25)]
    public void Money_that_is_missing_can_be_replaced_by_diamonds(int money, int cost, int diamonds)
    {
        Game.save_ = AppData.NewGameSave();
        Game.SetMaxMoney(1000);
        Game.AddMoney(money - (int)Game.GetMoney(), false);
        Game.AddCoin(30, MyCoin.LOGTYPE_ETC, []);
        var answers = new List<bool>();
        var step = fixture_.Open(SubForm.CreatePayCost(cost, AppData.CURRENCY_MONEY, answers.Add));
        step.Update();
        var offer = Assert.IsType<SubForm>(step.dialog_);
        Assert.Equal(diamonds, offer.value1_);
        // Here 0 is the answer that pays: the diamonds go, the money stays as it was, and the
        // callback gets false.
        offer.result_ = 0;
        step.Update();
        Assert.Equal([false], answers);
        Assert.Equal((30 - diamonds, (long)money), (Game.GetCoin(), Game.GetMoney()));
    }

    [Fact]
    public void A_currency_that_nobody_knows_holds_nobody_up()
    {
        // The callback must not run for currency 9, and the step still has to leave by itself
        // within five updates, or whoever waits for it would be stuck.
        var step = fixture_.Open(SubForm.CreatePayCost(5, 9, _ => Assert.Fail("Nothing was paid.")));
        for (int i = 0; i < 5; i++)
            step.Update();
        Assert.True(WindowFixture.HasLeft(step));
    }
}
