namespace Town;

// Stands in until the real ones land: whoever lands them deletes this file.
public static partial class Lib
{
    /// <summary>Releases the textures of the registered image folders.</summary>
    public static void AllUnuseImage() { }
}
