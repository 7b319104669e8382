namespace VeltaLibrary;

/// <summary>What a counted visit was. The collector knows each by its name in small letters.</summary>
public enum HitType
{
    PageView,
    ScreenView,
    Event,
    Transaction,
    Item,
    Social,
    Exception,
    Timing,
}
