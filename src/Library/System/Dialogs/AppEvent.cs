namespace VeltaLibrary;

/// <summary>Tells the form stack about something outside: hidden, resumed, browser opened, exit.</summary>
public class AppEvent(AppEventType type, params object[]? args)
{
    public readonly AppEventType Type = type;
    public readonly object[] Args = args ?? [];
}
