namespace VeltaLibrary;

/// <summary>How a game is started by another one. Bits without a name are the started game's to read.</summary>
[Flags]
public enum BootFlags
{
    Default = 1,

    /// <summary>It shows advertisements.</summary>
    AdMob = 4,

    /// <summary>The first game comes back.</summary>
    BackToRoot = 32,
}
