namespace Town;

// Pictures of the town.
public sealed partial class GameForm
{
    /// <summary>Shows the town without its menus, to take a picture of it.</summary>
    public void CaptureMode(bool fromShop, bool directly, bool sharing) => throw new NotImplementedException();
    public void FinishCapture() => throw new NotImplementedException();
}
