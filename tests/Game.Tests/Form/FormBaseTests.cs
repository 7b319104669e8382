namespace Town.Tests;

public sealed class FormBaseTests : IDisposable
{
    readonly Sketch sketch_ = new();
    readonly Screen form_ = new();

    public FormBaseTests()
    {
        FormManager.ResetForTests();
        AppData.formMan_ = FormManager.GetInstance();
        form_.Init();
    }

    public void Dispose()
    {
        FormManager.ResetForTests();
        sketch_.Dispose();
    }

    [Theory]
    [InlineData(GameView.VALUE_GAMESPEED, AppData.SYSSAVEI_GAME_SPEED, 1)]
    [InlineData(GameView.VALUE_AUTO_SAVE, AppData.SYSSAVEI_AUTO_SAVE, 1)]
    [InlineData(GameView.VALUE_DRAW_NIGHT, AppData.SYSSAVEI_DRAW_NIGHT, 1)]
    [InlineData(GameView.VALUE_SEASON_IMG, AppData.SYSSAVEI_SEASON_IMG, 2)]
    public void A_setting_is_kept_where_the_game_reads_it(int type, int slot, int value)
    {
        form_.SetTouchValue(type | 9, value);
        Assert.Equal((value, value), (sketch_.Game.GetSysSaveI(slot), form_.GetTouchValue(type, 0)));
    }

    [Fact]
    public void Music_follows_its_level_and_is_mute_at_zero()
    {
        var player = SoundPlayer.GetInstance();
        form_.SetTouchValue(GameView.VALUE_BGM_VOLUME, 1);
        form_.SetTouchValue(GameView.VALUE_BGM_VOLUME, 3);
        Assert.Equal((153, false), (player.GetVolume(SoundBase.TYPE_BGM), player.IsMute(SoundBase.TYPE_BGM)));
        form_.SetTouchValue(GameView.VALUE_BGM_VOLUME, 0);
        Assert.True(player.IsMute(SoundBase.TYPE_BGM));
    }

    [Fact]
    public void An_unknown_value_is_told_to_developers_only()
    {
        const int unknown = GameView.VALUE_CARD;
        form_.SetTouchValue(unknown, 1);
        Assert.Equal(0, form_.GetTouchValue(unknown, 0));
        Config.PRINT = true;
        Assert.Contains($"({unknown})", Assert.Throws<ArgumentException>(() => form_.GetTouchValue(unknown | 5, 0)).Message, StringComparison.Ordinal);
        Assert.Throws<ArgumentException>(() => form_.SetTouchValue(unknown, 1));
    }

    [Theory]
    [InlineData(240, 36, 220)]
    [InlineData(200, 14, 198)]
    public void A_frame_moves_up_when_it_would_not_fit(int screen, int top, int bottom)
    {
        var view = GameView.GetInstance();
        var (width, height, scale) = (view.GetWidth(), view.GetHeight(), view.GetScaleRatio());
        view.SetScaleRatio(100);
        view.SetSize(240, screen + view.GetBottomBarHeight());
        try
        {
            int[] places = [];
            sketch_.Draw(g => places = form_.DrawWindow(g, 200, 200, "題", 4, 5, 6, 0, MyFormBase.WNDFLAG_BOX));
            Assert.Equal([top, 220, bottom, 20, 201, 185, top + 5, 216, bottom - 6, 24, 193, 174], places);
        }
        finally
        {
            view.SetSize(width, height);
            view.SetScaleRatio(scale);
        }
    }

    [Fact]
    public void A_value_is_packed_below_its_type() => Assert.Equal(0x22345, MyFormBase.Tv(GameView.VALUE_SELECT, 0x12345));

    sealed class Screen() : MyFormBase(AppData.FORMID_RANK);
}
