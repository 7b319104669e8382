namespace Town;

/// <summary>A scene that plays before the player. There is nothing to go back to: the back key leads on, as a tap does.</summary>
public abstract class SceneKind : WindowKind
{
    public sealed override bool BackGoesOn => true;
}
