namespace VeltaLibrary;

/// <summary>Page views are taken and forgotten: nobody counts what players look at.</summary>
public static partial class AnalyticsTracker
{
    /// <param name="packageName">Whether the page stands under the name of the program.</param>
    /// <param name="p">The steps to the page.</param>
    public static void TrackPageView(bool packageName, params string[] p) => TrackPageViewId(packageName, Config.ANALYTICS_PROPERTY, p);

    /// <param name="id">Whose visits these are.</param>
    public static void TrackPageViewId(bool packageName, string id, params string[] p) => TrackPageView(packageName, id, [string.Join('/', p)]);

    static void TrackPageView(bool packageName, string id, string[] p) { }
}
