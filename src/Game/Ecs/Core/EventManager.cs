using System.Reflection;
using System.Text;

namespace Town;

public delegate void EventHandler<in T>(T e);
public delegate void EventHandler<in T1, in T2>(T1 e1, T2 e2);

/// <summary>
/// Runs the handlers of an event in the order in which they registered. A handler that comes or goes during a send
/// counts from the next one.
/// </summary>
public sealed class EventManager
{
    // Lists are replaced, never changed: a running send keeps the one it began with.
    readonly Dictionary<int, Delegate[]> eventHandlers_ = [];
    readonly Dictionary<int, Delegate[]> eventHandlers2_ = [];

    public void AddEventHandler<T>(int eventType, EventHandler<T> handler) => Add(eventHandlers_, eventType, handler);

    public void AddEventHandler<T1, T2>(int eventType, EventHandler<T1, T2> handler) => Add(eventHandlers2_, eventType, handler);

    public void RemoveEventHandler<T>(int eventType, EventHandler<T> handler) => Remove(eventHandlers_, eventType, handler);

    public void RemoveEventHandler<T1, T2>(int eventType, EventHandler<T1, T2> handler) => Remove(eventHandlers2_, eventType, handler);

    static void Add(Dictionary<int, Delegate[]> table, int eventType, Delegate handler)
        => table[eventType] = [.. table.GetValueOrDefault(eventType, []), handler];

    static void Remove(Dictionary<int, Delegate[]> table, int eventType, Delegate handler)
    {
        if (!table.TryGetValue(eventType, out var handlers))
            return;
        var index = Array.IndexOf(handlers, handler);
        if (index >= 0)
            table[eventType] = [.. handlers[..index], .. handlers[(index + 1)..]];
    }

    public void Send<T>(int eventType, T e)
    {
        if (!eventHandlers_.TryGetValue(eventType, out var handlers))
            return;
        try
        {
            foreach (var handler in handlers)
            {
                if (handler is EventHandler<T> typed)
                    typed(e);
                else
                    Convert(handler, e);
            }
        }
        catch (Exception error)
        {
            throw new InvalidOperationException(Describe(error, eventType), error);
        }
    }

    public void Send<T1, T2>(int eventType, T1 e1, T2 e2)
    {
        if (!eventHandlers2_.TryGetValue(eventType, out var handlers))
            return;
        foreach (var handler in handlers)
        {
            if (handler is EventHandler<T1, T2> typed)
                typed(e1, e2);
            else
                Convert(handler, e1, e2);
        }
    }

    /// <summary>Runs a handler that declares a base type of what was sent. Its own error comes out, not one around it.</summary>
    static void Convert(Delegate handler, params object?[] arguments)
        => handler.Method.Invoke(handler.Target, BindingFlags.DoNotWrapExceptions, null, arguments, null);

    string Describe(Exception error, int eventType)
    {
        var text = new StringBuilder($"{error.Message}\n{error.StackTrace}\neventType:{eventType},");
        foreach (var (other, handlers) in eventHandlers_)
            text.Append(other).Append(handlers.Length > 0 ? "_on," : "_null,");
        return text.ToString();
    }
}
