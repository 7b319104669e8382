namespace VeltaLibrary;

/// <summary>One of the maker's games. A date of −1 says that it is not out on that platform.</summary>
public readonly record struct GameAppli(
    int Pid, string? Language, string? Name, string? AndPkg, int AndPrice, int AndDate, string? IOSPkg, string? IOSId, int IOSPrice, int IOSDate)
{
    public const int NotReleased = -1;

    public bool IsReleaseAndroid => AndDate != NotReleased;
    public bool IsReleaseIOS => IOSDate != NotReleased;
}
