namespace Town.Tests;

/// <summary>The menu buttons over the map.</summary>
public sealed class MenuBarTests : IDisposable
{
    readonly TownGround ground_ = new("..", "..");
    readonly bool wasOffline_ = VeltaBase.OfflineMode;

    public MenuBarTests()
    {
        VeltaBase.SetOfflineMode(false); // without a server no button leads to the neighbours
        World.world.AddSystem(new ButtonSystem()).AddSystem(new MenuSystem());
        int count = 0;
        World.world.Init(ref count);
    }

    public void Dispose()
    {
        VeltaBase.SetOfflineMode(wasOffline_);
        ground_.Dispose();
    }

    static List<Entity> Buttons => [.. World.world.GetSubSet(Filter.And(ComponentType.Button, ComponentType.Position, ComponentType.Seb)).entities];

    static Entity Button(int menu) => Buttons.Single(b => (b.button.value & 0xffff) % 100 == menu);

    [Fact]
    public void ClosedMenusKeepTheirClosedLookUntilTheyOpen()
    {
        Assert.Equal(MenuSystem.MENU_LIST.Length, Buttons.Count);
        var trophies = Button(MenuSystem.MENU_TROPHY);
        Assert.Equal((0, MenuSystem.MENU_TROPHY + 100), (trophies.seb.frame, trophies.button.value & 0xffff));
        var build = Button(MenuSystem.MENU_BUILD);
        Assert.Equal(WindowKinds.Exists(SubForm.TYPE_BUILD) ? 5 : 0, build.seb.frame);

        AppData.GetInstance().OpenMenu(MenuSystem.MENU_TROPHY, true);
        Assert.Equal(MenuSystem.MENU_LIST.Length, Buttons.Count);
        Assert.Equal(WindowKinds.Exists(SubForm.TYPE_TROPHY) ? 7 : 0, Button(MenuSystem.MENU_TROPHY).seb.frame);
    }

    [Fact]
    public void HiddenButtonsAreInvisibleFromTheNextFrame()
    {
        MenuSystem.DrawMenuOff();
        Assert.All(Buttons, b => Assert.False(b.button.enable));
        World.world.Update(0);
        Assert.All(Buttons, b => Assert.True(b.hasInvisible));
        MenuSystem.DrawMenuOn();
        World.world.Update(0);
        Assert.All(Buttons, b => Assert.False(b.hasInvisible));
    }

    [Fact]
    public void HintsPointOnlyAtMenusThatAreOpen()
    {
        var hint = new TutorialData { startTermScript = [[TownRank, 0, AtLeast]], endTermScript = [[TownRank, 99, AtLeast]], targetType = TutorialData.TARGET_TYPE_MENU };
        Data.tutorialData = [hint];
        var hints = new TutorialSystem();
        World.world.AddSystem(hints);

        Assert.True(IsShown(MenuSystem.MENU_BUILD));
        Assert.False(IsShown(MenuSystem.MENU_TROPHY));
        AppData.GetInstance().OpenMenu(MenuSystem.MENU_TROPHY, false);
        Assert.True(IsShown(MenuSystem.MENU_TROPHY));

        bool IsShown(int menu)
        {
            hint.targetValue = menu;
            for (int i = 0; i < 5; i++)
                hints.Update(0);
            return TutorialSystem.IsDisplayTutorial();
        }
    }

    const int TownRank = 18, AtLeast = 1;
}
