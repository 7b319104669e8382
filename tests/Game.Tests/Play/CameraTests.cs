namespace Town.Tests;

public sealed class CameraTests : IDisposable
{
    const int Cells = 128, Step = 24;

    readonly GameFixture fixture_ = new();
    readonly GameForm form_;

    public CameraTests()
    {
        fixture_.NewGame();
        World.world.CreateMap(Cells, Cells, 48, 23, Step, Step, null);
        form_ = new(GameForm.MODE_NORMAL, false)
        {
            apdat_ = fixture_.Game,
            canvas_ = Canvas.GetInstance(),
            formMan_ = FormManager.GetInstance(),
            view_ = GameView.GetInstance(),
            pad_ = GamePad.GetInstance(),
            scaleMin_ = 50,
            zoomOutScale_ = 20,
        };
        fixture_.Game.frmGame_ = form_;
        Show(240, 240, 100);
    }

    public void Dispose()
    {
        GameForm.enableTouchEvent_ = true;
        CameraScrollSystem.duringCamera_ = false;
        fixture_.Dispose();
    }

    void Show(int width, int height, float ratio)
    {
        form_.view_.SetScaleRatio(ratio);
        form_.view_.SetSize((int)(width * ratio / 100), (int)(height * ratio / 100));
    }

    (int X, int Y) Centre => (form_.camX_ + form_.GetGameWidth() / 2, form_.camY_ + form_.GetGameHeight() / 2);

    [Theory]
    [InlineData(100, 900, 100, 900)]
    [InlineData(-9000, -9000, -3072, 0)]
    [InlineData(9000, 9000, 3072, 3072)]
    public void TheMiddleOfTheViewStaysOverTheMap(int x, int y, int expectedX, int expectedY)
    {
        form_.SetCursor(x, y);
        Assert.Equal((expectedX, expectedY), Centre);
        Assert.Equal((expectedX, expectedY), (fixture_.Game.GetSaveI(AppData.SAVEI_CURSOR_X), fixture_.Game.GetSaveI(AppData.SAVEI_CURSOR_Y)));
        Assert.True(form_.IsUpdateStaticRender());
    }

    /// <summary>A map pixel covers whole screen pixels at every zoom, in windows of any size, and the same place stays in the middle.</summary>
    [Theory]
    [InlineData(200)]
    [InlineData(333.3333f)]
    [InlineData(320)]
    [InlineData(900)]
    public void ZoomsAreCrisp(float ratio)
    {
        Show(384, 240, ratio);
        form_.SetCursor(500, 1500);
        for (int scale = 30; scale <= 200; scale += 10)
        {
            form_.SetScale(scale);
            float pixels = form_.ExactScale * ratio / 10_000;
            Assert.Equal(MathF.Round(pixels), pixels, 3);
            Assert.InRange(form_.scale_, 30, 200);
            Assert.InRange(form_.scale_, scale / 1.5f, scale * 1.7f);
            Assert.InRange(Centre.X, 490, 510);
            Assert.InRange(Centre.Y, 1490, 1510);
        }
    }

    [Theory]
    [InlineData(200, 50)]
    [InlineData(300, 66)]
    public void TheMapCanAlwaysBeZoomedOut(float ratio, int expected)
    {
        (form_.scaleMin_, form_.zoomOutScale_) = (70, 0);
        Show(640, 400, ratio);
        form_.SetScale(70);
        Assert.Equal(expected, form_.scale_);
    }

    [Fact]
    public void AWiderViewShowsSignsAtItsEdges()
    {
        Show(240, 240, 200);
        form_.SetScale(50);
        Assert.True(fixture_.Game.IsInOffscreen(400, 400, 10, 10));
        form_.SetScale(100);
        Assert.False(fixture_.Game.IsInOffscreen(400, 400, 10, 10));
    }

    void Touch(int type, int x, int y, int dx = 0, int dy = 0) => form_.OnTouchEvent(new TouchEvent
    {
        type = type,
        x = x,
        y = y,
        dx = dx,
        dy = dy,
        component = new() { id = GameView.ID_CAMERA },
    });

    /// <summary>A figure is taller than its cell: head and load belong to it.</summary>
    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(0, -50, true)]
    [InlineData(0, -110, false)]
    [InlineData(110, 0, false)]
    public void AVisitorIsTouchedFromHeadToFoot(int right, int down, bool touched)
    {
        var visitor = World.world.CreateEntity(EntityType.Base, false).AddCell(64, 64, null, null);
        fixture_.Game.SetSaveL(AppData.SAVEL_HAPPENING_CHARA_ENT_ID, visitor.id);
        fixture_.Game.SetSaveI(AppData.SAVEI_HAPPENING_CHARA, -1);
        var (x, y) = Coordinate.CellLocationToIsometric(64, 64, Step, Step) is var feet ? (feet.x, feet.y) : default;
        form_.SetCursor(x, y);
        Touch(TouchEvent.TYPE_DOWN, 120 + right, 120 + down);
        Touch(TouchEvent.TYPE_CLICK, 120 + right, 120 + down);
        Assert.Equal(touched ? visitor : null, form_.GetCatchHuman());
    }

    [Fact]
    public void ADragMovesTheMapAndGlidesOn()
    {
        form_.SetCursor(0, 1500);
        Touch(TouchEvent.TYPE_DOWN, 100, 100);
        Touch(TouchEvent.TYPE_GRID_DRAG, 103, 100, 3);
        Assert.Equal((0, 1500), Centre);
        Touch(TouchEvent.TYPE_GRID_DRAG, 120, 100, 20);
        Assert.Equal((-20, 1500), Centre);
        Touch(TouchEvent.TYPE_UP, 120, 100);
        int last = -20;
        for (int step = 0; step < 40; step++)
        {
            form_.MoveCursor(false);
            Assert.True(Centre.X <= last);
            last = Centre.X;
        }
        Assert.InRange(last, -140, -60);
        form_.MoveCursor(false);
        Assert.Equal(last, Centre.X);
    }

    [Fact]
    public void AFingerThatRestsBeforeItLeavesDoesNotGlide()
    {
        form_.SetCursor(0, 1500);
        Touch(TouchEvent.TYPE_DOWN, 100, 100);
        Touch(TouchEvent.TYPE_GRID_DRAG, 120, 100, 20);
        Touch(TouchEvent.TYPE_ON, 120, 100);
        Touch(TouchEvent.TYPE_ON, 120, 100);
        Touch(TouchEvent.TYPE_UP, 120, 100);
        form_.MoveCursor(false);
        Assert.Equal((-20, 1500), Centre);
    }

    [Fact]
    public void AScrollEndsAtItsCellAndLetsTheTownGoOn()
    {
        form_.SetCursor(0, 1500);
        CameraScrollSystem.SetScrollCamera(60, 70, 5);
        var scroll = World.world.GetSystem<CameraScrollSystem>();
        for (int step = 0; step < 4; step++)
            scroll.Update(0);
        Assert.True(CameraScrollSystem.duringCamera_);
        Assert.False(GameForm.enableTouchEvent_);
        scroll.Update(0);
        Assert.False(CameraScrollSystem.duringCamera_);
        Assert.True(GameForm.enableTouchEvent_);
        Assert.Equal((-240, 1560), Centre);
    }
}
