namespace VeltaLibrary;

public partial class FormManagerBase
{
    /// <summary>A loading display of the game's own, with the milliseconds since it began.</summary>
    public delegate void AsyncMethod(Graphics g, long elapsed);

    public delegate void OnCaptureCompleted(string[] paths);

    /// <summary>Paints one frame: the surfaces, and with them the forms.</summary>
    public virtual void OnDraw() => throw new NotImplementedException();

    /// <summary>Draws the forms; the game's surface calls it.</summary>
    public void Draw(Graphics g) => throw new NotImplementedException();

    public void DrawAllForms() => drawall_ = true;
    public void DrawAllForms(bool flush) => drawall_ = true;
    public void DrawSkip() { }
    public void SurfaceChanged() { }
    public void SetAsyncMethod(AsyncMethod? method) { }

    /// <summary>Takes screenshots at given sizes while the game stands still.</summary>
    public void Capture(SurfaceBase view, string[]? captureTables, OnCaptureCompleted? method, bool saveToTmpDirectory, bool fullscreen) =>
        throw new NotImplementedException();
}
