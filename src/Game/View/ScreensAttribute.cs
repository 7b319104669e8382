namespace Town;

/// <summary>Names the class that makes the screens: the game starts before anybody has looked through all types.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class ScreensAttribute(Type factory) : Attribute
{
    public Type Factory => factory;
}
