namespace VeltaLibrary;

/// <summary>Runs work on the UI thread and waits for it. Without an application, as in tools and tests, it runs where it is.</summary>
internal static class UiThread
{
    public static void Run(Action action)
    {
        if (IApplication.GetCurrentApp() is { } app)
            app.RunOnUiThread(action, true);
        else
            action();
    }

    // Asked in every frame, nearly always on the UI thread: there nothing is allocated.
    public static T Run<T>(Func<T> method) =>
        IApplication.GetCurrentApp() is { } app && !app.CheckUiThread() ? Wait(app, method) : method();

    static T Wait<T>(IApplication app, Func<T> method)
    {
        T result = default!;
        app.RunOnUiThread(() => result = method(), true);
        return result;
    }
}
