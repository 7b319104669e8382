namespace VeltaLibrary;

public abstract partial class IApplication
{
    public void Terminate() => throw new NotImplementedException();

    /// <summary>Quits the host once the form stack is empty, or at once when forced.</summary>
    /// <returns>True when the application is ending now.</returns>
    public bool TerminateCheck(bool force) => throw new NotImplementedException();

    /// <summary>Shows the exception and ends the application.</summary>
    public void Error(Exception exception) => throw new NotImplementedException();

    public void Gameover() => throw new NotImplementedException();
    public void Deactivate() => throw new NotImplementedException();
    public bool IsTermination() => throw new NotImplementedException();
    public bool Visibe() => throw new NotImplementedException();
    public bool HasWindowFocus() => throw new NotImplementedException();
    public bool Focus() => throw new NotImplementedException();
}
