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

    public static T Run<T>(Func<T> method)
    {
        if (IApplication.GetCurrentApp() is not { } app)
            return method();
        T result = default!;
        app.RunOnUiThread(() => result = method(), true);
        return result;
    }
}
