/*
 * Checks the review and keyboard buttons by the page that a click opens and by whether a button is
 * offered at all. The draw methods report their touch area to Add, which stores it instead of
 * making a component, and Click then runs the handler of the last one stored. Pictures and
 * settings are static, so the constructor fills them in and Dispose puts them back.
 */
using Support;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Library.Tests;

/// <summary>The small buttons of the store's build for desktops.</summary>
public sealed class SteamButtonTests : IDisposable
{
    readonly ConfigScope config_ = new();
    readonly FormStage stage_ = new();
    /// <summary>
    /// Its length also tells whether a drawing offered a button.
    /// </summary>
    readonly List<(int Id, TouchOption Option)> areas_ = [];

    public SteamButtonTests()
    {
        var pictures = new ResourceManager { img = [new Image(stage_.Host.Graphics.CreateTexture(256, 128, HostPixelFormat.Argb32))] };
        var writer = new SebWriter(1);
        writer.Add(0, new SebCell { Frame = 0, TexId = 0, W = 200, H = 80 });
        // BUTTON_REVIEW is the last index that fits, so BUTTON_KEYBOARD must not be greater.
        pictures.seb = new Seb?[Veltalib.BUTTON_REVIEW + 1];
        pictures.seb[Veltalib.BUTTON_REVIEW] = pictures.seb[Veltalib.BUTTON_KEYBOARD] = new Seb(writer.ToByteArray()) { Resource = pictures };
        Veltalib.resource = pictures;
        (Config.NEXA_EDITOR, Config.DEBUG, Config.PAGE_DESKTOP_STORE, Config.HOST_PORTAL) = (true, false, "https://store.example/app", "https://example.org/");
        // The keyboard button depends on this platform: it is offered for x86 and left out for
        // Android.
        Config.editorPlatform_ = (int)Platforms.x86;
    }

    public void Dispose()
    {
        Config.editorPlatform_ = -1;
        Veltalib.resource = null;
        stage_.Dispose();
        config_.Dispose();
    }

    TouchComponent? Add(Graphics g, int id, int x, int y, int w, int h, int value, TouchOption option)
    {
        areas_.Add((id, option));
        return null;
    }

    /// <summary>
    /// Needs a drawing that called Add before it, as the index fails on an empty list.
    /// </summary>
    void Click() => areas_[^1].Option.onTouchEvent!(new TouchEvent(TouchEvent.TYPE_CLICK, new TouchComponent()));

    [Theory]
    [InlineData("", "https://store.example/app")]
    [InlineData("42", "https://store.example/app?productid=42")]
    public void A_review_is_asked_for_until_the_player_has_been_there(string product, string page)
    {
        Config.MAINPRODUCT_ID = product;
        SteamInputManager.DrawReviewButton(new Graphics(), 50, 50, Graphics.ANCHOR_LEFT, 3, Add);
        Click();
        // Only the start is compared, so an address may carry more behind it.
        Assert.StartsWith(page, Assert.Single(stage_.Host.Machine.OpenedUrls));
        SteamInputManager.DrawReviewButton(new Graphics(), 50, 50, Graphics.ANCHOR_LEFT, 3, Add);
        // Still the one area of the first drawing: after the click the button is no longer
        // offered.
        Assert.Single(areas_);
    }

    [Fact]
    public void Help_with_the_keys_is_one_click_away()
    {
        SteamInputManager.DrawKeyboardButton(new Graphics(), 10, 10, 5, Add);
        Click();
        Assert.Equal("https://example.org/controls.html?_lh=" + Language.GetLanguageCode() + "#controlmap", Assert.Single(stage_.Host.Machine.OpenedUrls));
        Config.editorPlatform_ = (int)Platforms.Android;
        SteamInputManager.DrawKeyboardButton(new Graphics(), 10, 10, 5, Add);
        Assert.Single(areas_);
    }
}
