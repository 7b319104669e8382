namespace VeltaLibrary;

/// <summary>
/// Receives the events of the library, and translates between ids and the application's shared objects.
/// This one does nothing and knows none; a game sets its own.
/// </summary>
public class CommonControl
{
    public static readonly Id EVT_HIDDEN = RegistId();
    public static readonly Id EVT_SLEEP = RegistId();
    public static readonly Id EVT_BROWSER = RegistId();
    public static readonly Id EVT_EXIT = RegistId();
    public static readonly Id EVT_RESUME = RegistId();

    static int makeId_;

    /// <param name="owner">The class that keeps the id in a static field, which gives it its name; this one by default.</param>
    public static Id RegistId(Type? owner = null) => new(++makeId_, owner ?? typeof(CommonControl));

    public static void DoEvent(Id evtId, int value, params (string Key, object? Value)[] parameters) =>
        IApplication.GetCurrentApp().GetCommonControl().OnEvent(evtId, value, parameters.ToDictionary(pair => pair.Key, pair => pair.Value));

    public virtual void OnEvent(Id evtId, int value, Dictionary<string, object?> param) { }

    public virtual int ToId<T>(T obj) => -1;

    public virtual T? FromId<T>(int id) => default;
}
