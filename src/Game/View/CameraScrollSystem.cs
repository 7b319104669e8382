namespace Town;

/// <summary>Glides the camera to a cell that a script or an event shows. The town stands still meanwhile.</summary>
public partial class CameraScrollSystem : BaseSystem, IInitSystem, IUpdateSystem
{
    const int PixelsPerStep = 30;
    const int ShortestScroll = 12;
    const int SoftEnd = 50;
    const int RedrawsAtEnd = 3;

    /// <summary>A scroll is running.</summary>
    public static bool duringCamera_;

    (int X, int Y) olsCameraPos_;
    (int Xi, int Yi) targetPos_;
    int scrollLength_;
    int scrollFrame_;

    /// <summary>A scroll that ended with its town must not move the camera of the next one.</summary>
    public void Init(World world) => ResetScrollCamera();

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Update(int frameCount)
    {
        if (!duringCamera_)
            return;
        scrollFrame_++;
        if (!ScrollCameraEasing(targetPos_.Xi, targetPos_.Yi, scrollFrame_, scrollLength_))
            return;
        ResetScrollCamera();
        Hold(false);
        apdat_.frmGame_?.UpdateStaticRender(RedrawsAtEnd);
    }

    /// <summary>Starts a scroll in the town on screen.</summary>
    /// <param name="scrLen">Its steps; −1 for as many as the way takes.</param>
    public static void SetScrollCamera(int targetXi, int targetYi, int scrLen)
    {
        if (world.HasSystem(typeof(CameraScrollSystem)) && apdat_.frmGame_ is { } form)
            world.GetSystem<CameraScrollSystem>().Start(form, targetXi, targetYi, scrLen);
    }

    void Start(TownView form, int targetXi, int targetYi, int scrLen)
    {
        ResetScrollCamera();
        olsCameraPos_ = (form.camX_, form.camY_);
        targetPos_ = (targetXi, targetYi);
        var (x, y) = CameraOver(form, targetXi, targetYi);
        scrollLength_ = scrLen != -1 ? scrLen : (Math.Abs(form.camX_ - x) + Math.Abs(form.camY_ - y)) / PixelsPerStep + ShortestScroll;
        duringCamera_ = true;
        Hold(true);
    }

    /// <summary>The town, its buttons and its touches wait for the scroll.</summary>
    static void Hold(bool hold)
    {
        var systems = world.systemManager;
        systems.PauseSystems(hold);
        if (world.HasSystem(typeof(ButtonSystem)))
        {
            if (hold)
                systems.DisableSystem(typeof(ButtonSystem));
            else
                systems.EnableSystem(typeof(ButtonSystem));
        }
        TownView.SetTouchEnable(!hold);
    }

    /// <summary>The camera position that shows a cell in the middle of the view, whatever the zoom is now.</summary>
    static (int X, int Y) CameraOver(TownView form, int xi, int yi)
    {
        var map = world.map!;
        var cell = Coordinate.CellLocationToIsometric(xi, yi, map.stepX, map.stepZ);
        return (cell.x - form.GetGameWidth() / 2, cell.y - form.GetGameHeight() / 2);
    }

    /// <summary>Puts the camera where it is in a step of the scroll; true when that was the last one.</summary>
    public bool ScrollCameraEasing(int xi, int yi, int frame, int length)
    {
        var form = apdat_.frmGame_!;
        var (x, y) = CameraOver(form, xi, yi);
        form.SetCameraPosition(
            Graph.Easing(olsCameraPos_.X, x, length, frame, SoftEnd),
            Graph.Easing(olsCameraPos_.Y, y, length, frame, SoftEnd));
        return scrollFrame_ >= length;
    }

    /// <summary>A step towards a cell that slows down near it; true when the camera stands there.</summary>
    public bool ScrollCamera(int xi, int yi, int speed)
    {
        var form = apdat_.frmGame_!;
        var (x, y) = CameraOver(form, xi, yi);
        int dx = x - form.camX_, dy = y - form.camY_;
        if (dx == 0 && dy == 0)
            return true;
        float step = Math.Clamp((float)(Math.Abs(dx) + Math.Abs(dy)) / speed, speed / 3f, speed);
        float share = step / MathF.Sqrt((float)dx * dx + (float)dy * dy);
        form.SetCameraPosition(Approach(form.camX_, x, dx * share, step), Approach(form.camY_, y, dy * share, step));
        return false;
    }

    static int Approach(int from, int to, float move, float step)
    {
        int next = Numeric.ToInt(from + move + 0.5f);
        return Math.Abs(to - next) <= step ? to : next;
    }

    public bool IsScrollingCamera() => duringCamera_;

    /// <summary>Forgets the scroll; what it has stopped stays so.</summary>
    public void ResetScrollCamera()
    {
        olsCameraPos_ = targetPos_ = default;
        scrollLength_ = scrollFrame_ = 0;
        duringCamera_ = false;
    }
}
