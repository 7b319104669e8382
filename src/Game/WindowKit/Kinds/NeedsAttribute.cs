namespace Town;

/// <summary>The window of a <see cref="WindowKind"/> has nothing to show without something that not every machine has: it is offered only with it.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public abstract class NeedsAttribute : Attribute
{
    public abstract bool IsThere { get; }
}

public sealed class NeedsServerAttribute : NeedsAttribute
{
    public override bool IsThere => !VeltaBase.OfflineMode;
}

/// <summary>Needs the server that keeps the players' accounts, and other games that a player could try.</summary>
public sealed class NeedsOtherGamesAttribute : NeedsAttribute
{
    public override bool IsThere =>
        VeltaAccount.IsOffered && Array.Exists(VeltaBase.GetInstance().GetAppList(true, true), static appli => appli.Pid != Config.PID);
}

/// <summary>Needs a vendor who pays for offers and videos.</summary>
public sealed class NeedsOffersAttribute : NeedsAttribute
{
    public override bool IsThere => DeviceServices.Offers != null;
}
