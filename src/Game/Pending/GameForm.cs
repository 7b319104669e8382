namespace Town;

// Stands in until the real one lands: whoever lands it deletes this file.
public static class GameForm
{
    public static bool IsNetMode() => throw new NotImplementedException();
}
