namespace VeltaLibrary;

/// <summary>The surface on which the game is drawn.</summary>
public partial class GameView : SurfaceBase
{
    static readonly GameView instance_ = new();

    public int width;
    public int height;

    public static GameView GetInstance() => instance_;

    public int GetGameWidth() => width;
    public int GetGameHeight() => height;
}
