namespace VeltaLibrary;

// Screens register what can be touched while they draw it.
public partial class GameView
{
    public static TouchComponent? AddTouch(Graphics? g, int id, int x, int y, int w, int h, int value, TouchOption? option) =>
        instance_.AddComponent(id, x + (g?.GetOriginX() ?? 0), y + (g?.GetOriginY() ?? 0), w, h, value, option);

    public static TouchComponent? AddTouch(Graphics? g, int id, int x, int y, int w, int h, int value) => AddTouch(g, id, x, y, w, h, value, null);
    public static TouchComponent? AddTouch(Graphics? g, int id, int x, int y, int w, int h) => AddTouch(g, id, x, y, w, h, 0, null);

    /// <summary>For what is drawn before the windows but lies above them in touches.</summary>
    public static void AddTouchDelay(Graphics g, int id, int x, int y, int w, int h, int value, TouchOption? option) => throw new NotImplementedException();
}
