namespace Town;

// Stands in until the real ones land: whoever lands them deletes this file.
public class ImageAtlasManager
{
    static readonly ImageAtlasManager instance_ = new();
    public bool enable;
    public static ImageAtlasManager GetInstance() => instance_;
}

public static partial class Lib
{
    /// <summary>Releases the textures of the registered image folders.</summary>
    public static void AllUnuseImage() { }
}
