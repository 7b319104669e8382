namespace VeltaLibrary;

/// <summary>The root of the server access. This one does nothing; the game registers its own.</summary>
public partial class VeltaBase
{
    protected static VeltaBase instance_ = new();

    public bool login_;

    public static VeltaBase GetInstance() => instance_;

    /// <summary>Binds a connection to the calling thread until it is disposed.</summary>
    public virtual IDisposable ReadyConnection() => new MemoryStream(0);

    /// <summary>Takes the servers' time; without a server the device's.</summary>
    public virtual void ConnectTime() => ClockTime.SetTime(JSystem.CurrentTimeMillis(), 10);

    public virtual int GetAsyncConnectNum() => 0;
    public virtual void ExecuteAsyncConnects() { }
    public virtual void Save() { }
    public virtual void Finish() { }
}
