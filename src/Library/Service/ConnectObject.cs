namespace VeltaLibrary;

/// <summary>A connection of one thread, from <see cref="VeltaBase.ReadyConnection"/> until it is disposed. It never asks the player to try again.</summary>
public sealed class ConnectObject : HttpObject, IDisposable
{
    readonly VeltaBase base_;

    internal ConnectObject(VeltaBase service) : base(false)
    {
        (base_, SparesSilentServers) = (service, true);
        service.Register(this);
    }

    internal Thread thread_ { get; } = Thread.CurrentThread;

    public void Dispose() => base_.Unregister(this);
}
