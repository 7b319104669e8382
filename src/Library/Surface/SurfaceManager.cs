namespace VeltaLibrary;

/// <summary>Lays out the surfaces on the screen.</summary>
public partial class SurfaceManager
{
    public static void Setup() { }
}
