/*
 * Receives the text of every Log.Error call, once registered with Log.SetListener.
 */
namespace VeltaLibrary;

public interface LogListener
{
    void OnRecvLog(string text);
}
