namespace Town;

/// <summary>
/// Makes what the town runs on but the rules don't know: the play screen, and the systems of which some only show. The class that does it stands
/// among the screens, whose assembly names it; tools do without.
/// </summary>
public abstract class ScreenFactory
{
    static ScreenFactory? given_;

    /// <summary>The running game gives its own, which spares the search.</summary>
    public static ScreenFactory? Current
    {
        get => given_ ?? Found.Factory;
        set => given_ = value;
    }

    static class Found
    {
        public static readonly ScreenFactory? Factory =
            AssemblyUtil.FindAttribute<ScreensAttribute>() is { } screens ? (ScreenFactory)Activator.CreateInstance(screens.Factory)! : null;
    }

    /// <summary>The play screen of the home town, which is loaded already.</summary>
    public abstract TownView CreateTownView();

    /// <summary>The systems of the home town in the order of its saves.</summary>
    public abstract BaseSystem[] CreateSystems();
}
