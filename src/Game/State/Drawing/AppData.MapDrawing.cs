namespace Town;

/// <summary>What of the map is in view, and the drawing of its sorted sprites.</summary>
public sealed partial class AppData
{
    public long PositionComponentToScreenPos(PositionComponent? position, bool offsetsByCamera) =>
        position == null ? 0 : TopViewToScreenPos(position.x, position.y, position.z, offsetsByCamera);

    public bool CheckHitRect(int x, int y, int w, int h) => throw new NotImplementedException();
    public bool IsInOffscreen(int x, int y, int width, int height) => throw new NotImplementedException();
    public int[] GetBRectSeb(Seb seb, int x, int y, int frame) => throw new NotImplementedException();
    public void DrawZSortObjects(Graphics g, int type) => throw new NotImplementedException();
}
