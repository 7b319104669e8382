namespace Town;

/// <summary>Common to demolishing and moving: the player points at something on the map, and everything else stands still meanwhile.</summary>
public abstract class MapEditSystem : BasePauseSystem, IInitSystem, IUpdateSystem, IDrawSystem, IDynamicDrawSystem
{
    protected const int ButtonSprite = 13;
    protected const int ConfirmFrame = 0;
    protected const int LeaveFrame = 2;

    protected const int Free = 9;
    protected const int Taken = 10;

    const int MarkSprite = 0;
    const int AlphaModeSprite = 69;
    const int AlphaModes = 3;
    const int HintFrames = 14;
    const int SteadyHand = 4;

    readonly MapMouse mouse_ = new();
    bool isClicked_;

    /// <summary>The place of the last click that did its work, and for how many frames a click there counts as its second half.</summary>
    (int X, int Y) doneAt_;
    int doubleClickFrames_;

    protected MapComponent map_ = null!;
    protected int dir_;
    protected int frame_;

    protected static TownView Form => apdat_.frmGame_!;

    /// <summary>The first cell of what is selected.</summary>
    public abstract Vector2D<int> GetEndLocation();

    /// <summary>The kind of what is selected.</summary>
    public abstract MapChipData? GetMapChipData();

    /// <summary>Whether a cell can be chosen now.</summary>
    public abstract bool CheckPlace(int xi, int yi);

    public virtual void Init(World world) => map_ = world.map!;

    /// <summary>Prepares the mode; the play screen calls it when the player begins.</summary>
    public virtual void SetUp()
    {
        apdat_.chipPlaceAlphaMode_ = 0;
        frame_ = 0;
    }

    public override void OnEnabled()
    {
        base.OnEnabled();
        dir_ = 0;
        isClicked_ = false;
        mouse_.Reset();
        world.AddEventHandler<Vector2D<int>>(EventType.CameraTouchDown, OnCameraTouch);
        world.AddEventHandler<Vector2D<int>>(EventType.CameraTouchClick, OnCameraClick);
    }

    public override void OnDisabled()
    {
        base.OnDisabled();
        world.RemoveEventHandler<Vector2D<int>>(EventType.CameraTouchDown, OnCameraTouch);
        world.RemoveEventHandler<Vector2D<int>>(EventType.CameraTouchClick, OnCameraClick);
    }

    /// <summary>Once a frame is enough, however fast the town runs.</summary>
    public bool NeedsUpdate(int frameCount) => enabled && frameCount == 0;

    public abstract void Update(int frameCount);

    public bool NeedsDraw() => enabled;
    public bool NeedsDrawDynamic() => enabled;
    public abstract void Draw(Graphics g);
    public abstract void DrawDynamic(Graphics g);

    /// <summary>A drag that begins on the selection moves the cursor, not the camera. The mouse needs no drag for that.</summary>
    void OnCameraTouch(Vector2D<int> point)
    {
        FollowMouse();
        if (mouse_.IsLeading || GetMapChipData() is not { } chip)
            return;
        var touched = Coordinate.IsometricToCellLocation(point.x, point.y, map_.stepX, map_.stepZ);
        var first = GetEndLocation();
        if (!VeltaMath.CheckHitPointRect(touched.x, touched.y, first.x - 1, first.y - 1, chip.sizeWidth * chip.unitWidth + 1, chip.sizeHeight * chip.unitHeight + 1))
            return;
        Form.DragCursor();
    }

    void OnCameraClick(Vector2D<int> point) => isClicked_ = mouse_ is { IsLeading: true, IsOverMap: true } && !IsSecondHalf();

    bool IsSecondHalf() => doubleClickFrames_ > 0 && Math.Abs(mouse_.Point.X - doneAt_.X) + Math.Abs(mouse_.Point.Y - doneAt_.Y) <= SteadyHand;

    /// <summary>The click has done its work. The second half of a double click does nothing: it would hit what stood behind.</summary>
    protected void EndClick() => (doneAt_, doubleClickFrames_) = (mouse_.Point, DialogButtons.DoubleClickFrames);

    void FollowMouse()
    {
        if (apdat_.frmGame_ is { } form)
            mouse_.Follow(form);
    }

    /// <summary>Whether the player has just chosen what is selected: by key, by its button, or with a click on it.</summary>
    protected bool TakeConfirmation()
    {
        bool clicked = isClicked_;
        isClicked_ = false;
        doubleClickFrames_ = Math.Max(0, doubleClickFrames_ - 1);
        return (clicked || canvas_.CheckKeyPulse(Canvas.KEY_SELECT)) && !Form.IsFreshOnTop;
    }

    /// <summary>The cell under the mouse or the cursor. The next conversion of a point overwrites it.</summary>
    protected Vector2D<int> CursorCell()
    {
        FollowMouse();
        var (x, y) = mouse_.IsLeading ? mouse_.Point : (apdat_.GetSaveI(AppData.SAVEI_CURSOR_X), apdat_.GetSaveI(AppData.SAVEI_CURSOR_Y));
        var cell = Coordinate.IsometricToCellLocation(x, y, map_.stepX, map_.stepZ);
        // Whoever points at the walls of a house or at the crown of a tree means it, not the ground behind.
        if (mouse_.IsLeading && MapPictures.Find(map_, x, y) is { } seen && Picks(seen))
            (cell.x, cell.y) = (seen.cell.xi, seen.cell.yi);
        return cell;
    }

    /// <summary>Whether the player can mean what stands there, and not the ground behind it.</summary>
    protected abstract bool Picks(Entity seen);

    /// <summary>Tells over a cell why nothing happens there.</summary>
    internal static void Tell(TownView form, MapComponent map, Vector2D<int> cell, string reason)
    {
        var point = Coordinate.CellLocationToIsometric(cell.x, cell.y, map.stepX, map.stepZ);
        Toast.Clear();
        Toast.Add(reason, Graphics.WHITE, form.scale_ * (point.x - form.camX_) / 100, form.scale_ * (point.y - form.camY_) / 100 - map.stepZ);
    }

    protected void Tell(string reason) => Tell(Form, map_, GetEndLocation(), reason);

    /// <summary>Lets the player see through buildings, and counts the frame.</summary>
    protected void EndUpdate()
    {
        if (canvas_.CheckKeyPulse(Canvas.KEY_USER4))
        {
            apdat_.chipPlaceAlphaMode_ = (apdat_.chipPlaceAlphaMode_ + 1) % AlphaModes;
            Form.updateStaticRenderCount_ = 1;
        }
        frame_ = (frame_ + 1) % int.MaxValue;
    }

    /// <summary>The price of a kind of work: the one in the table of chips, more for plants and ports of a high rank, and the factor of a net town.</summary>
    protected static int GetWorkCost(int workType, MapChipData? chipData, int rankRate)
    {
        if (Array.Find(Data.mapChipData, chip => chip?.type == workType) is not { } work)
            return 0;
        int price = work.setCost;
        if (chipData is { type: MapChipData.TYPE_PLANT or MapChipData.TYPE_TOURISM_PORTS } && chipData.getBuildingData() is { } building)
            price += building.rank * building.rank * rankRate;
        return NetTownSystem.GetNetTownBuildingCost(work.id, price);
    }

    /// <summary>Where a cell is on the screen of the map.</summary>
    protected (int X, int Y) MapPoint(int xi, int yi)
    {
        var point = Coordinate.CellLocationToIsometric(xi, yi, map_.stepX, map_.stepZ);
        return (point.x - Form.camX_, point.y - Form.camY_);
    }

    /// <summary>Where the buttons of the selection begin: below it on the zoomed map, or in the corner while the mouse leads, since they would flee from it.</summary>
    protected (int X, int Y) ButtonPoint(Vector2D<int> cell, MapChipData chip)
    {
        if (mouse_.IsLeading)
            return (view_.GetGameWidth() - 62, view_.GetGameHeight() - 62);
        var (x, y) = MapPoint(cell.x, cell.y);
        y += Math.Min(chip.sizeWidth - 1, chip.sizeHeight - 1) * map_.stepZ;
        return (Form.scale_ * x / 100, Form.scale_ * y / 100 + map_.stepZ);
    }

    protected static void DrawMark(Graphics g, int x, int y, int frame) => apdat_.DrawSeb(g, x, y, AppData.RSRES_GAME2, MarkSprite, frame, -1, -1);

    /// <summary>A button beside the selection; a faint one does nothing now.</summary>
    protected static void DrawKeyButton(Graphics g, int x, int y, int frame, int key, int margin, bool active)
    {
        if (!active)
            g.SetRenderMode(Graphics.OP_REPL, 128, 128);
        ButtonSystem.DrawButton(g, GameView.ID_KEYCLICK, x, y, AppData.RSRES_GAME2, ButtonSprite, frame, GameView.VALUE_KEY | key, Graphics.ANCHOR_LEFT, false,
            TouchOption.Create().Margin(margin, margin, margin, margin), 100);
        if (!active)
            g.SetRenderMode();
    }

    /// <summary>The buttons at the edge of the screen, and for a moment the hint at them.</summary>
    protected void DrawEdgeButtons(Graphics g)
    {
        apdat_.resGame_?.DrawTouchButton(g, GameView.ID_KEYCLICK, view_.GetGameWidth() - 24, 51, ButtonSprite, LeaveFrame, GameView.VALUE_KEY | Canvas.KEYID_SOFT2,
            Graphics.ANCHOR_LEFT);
        ButtonSystem.DrawButton(g, GameView.ID_KEYCLICK, 10, 10, AppData.RSRES_GAME2, AlphaModeSprite, apdat_.chipPlaceAlphaMode_,
            GameView.VALUE_KEY | Canvas.KEYID_USER4, Graphics.ANCHOR_LEFT, false, null, 100);
        if (frame_ > HintFrames || SpritePart.FindSeb(apdat_.resCom_, AppData.RESCOM_SEB_FINGER_R) is not { } hint)
            return;
        hint.Frame();
        apdat_.DrawSeb(g, 52, 26, AppData.RSRES_COM, AppData.RESCOM_SEB_FINGER_R, hint.GetCurFrame(), -1, -1);
    }

    /// <summary>What the adviser asks, and the state of the town.</summary>
    protected void DrawPanels(Graphics g, string question)
    {
        PopUpSystem.DrawComment(g, question, EventCommands.COM_CHARA_ASSIST, frame_, 0, "");
        g.PushOrigin(0, g.GetOriginY(), false);
        Form.DrawStatus(g);
        g.PopOrigin();
    }

    protected static void DrawPrice(Graphics g, int price, int x, int y)
    {
        g.SetColor(apdat_.CheckMoney(price) ? AppData.DEF_COLOR_WHITE : AppData.DEF_COLOR_RED);
        g.DrawStringBoldLite2(AppData.YEN(price), x, y, AppData.DEF_COLOR_BLACK, Graphics.ANCHOR_CENTER);
    }
}
