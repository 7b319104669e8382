namespace Bench;

/// <summary>TOWN_GRAPHICS=card or processor says what draws in "view", "start" and "memory"; otherwise the game chooses.</summary>
static class DrawingChoice
{
    public static string[] Options => Environment.GetEnvironmentVariable("TOWN_GRAPHICS") is { Length: > 0 } kind ? ["--graphics", kind] : [];
}
