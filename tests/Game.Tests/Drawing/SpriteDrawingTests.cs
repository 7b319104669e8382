namespace Town.Tests;

public sealed class SpriteDrawingTests : IDisposable
{
    readonly Sketch sketch_ = new();

    AppData Game => sketch_.Game;

    public void Dispose() => sketch_.Dispose();

    static ResourceManager FolderOf(params (int Layer, SebCell Cell)[] cells)
    {
        var folder = new ResourceManager { img = [Sketch.MakeImage(64, 64), Sketch.MakeImage(64, 64)] };
        var writer = new SebWriter(cells.Max(c => c.Cell.Frame) + 1);
        foreach (var (layer, cell) in cells)
            writer.Add(layer, cell);
        folder.seb = [new(writer.ToByteArray()) { Resource = folder }];
        return folder;
    }

    static SebCell Cell(int u, int frame = 0, int tex = 0, int x = 0) => new() { Frame = frame, TexId = tex, U = u, X = x, W = 8, H = 8 };

    [Fact]
    public void SortedSpritesAreDrawnByDepthAndLeaveNoStateBehind()
    {
        Game.resChip_ = FolderOf((0, Cell(16, x: 2)));
        Insert(depth: 300_001, x: 50, alpha: 128, color: Lib.WHITE);
        Insert(depth: -5, x: 10, alpha: 255, color: Lib.WHITE);
        Game.InsertZSortObject(-1, AppData.RSRES_NATURE, 7, 0, 0, 0, 0, 0, 255, -1);
        Game.Zsort();
        int layer = -1;
        sketch_.Draw(g =>
        {
            Game.DrawZSortObjects(g, AppData.ZSOP_TYPE_DYNAMIC);
            layer = g.GetMeshManager().CurrentDepthLayer;
        });
        var g = sketch_.G;
        Assert.Equal(2, layer);
        Assert.Equal((2, Graphics.OP_REPL, Graphics.BLEND_NONE, Graphics.FLIP_NONE), (Game.maxDepthLayer_, g.GetRenderModeOperator(), g.GetBlendMode(), g.flipmode_));

        void Insert(int depth, int x, int alpha, int color) => Game.InsertZSortObject(-1, AppData.RSRES_CHIP, depth, 0, 0, x, 0, 0, alpha, color);
    }

    [Fact]
    public void SpritesOfMissingFoldersAreLeftOut()
    {
        Assert.Empty(sketch_.Draw(g => Game.DrawSeb(g, 0, 0, AppData.RSRES_EFFECT, 0, 0, -1, -1)));
        Game.resEffect_ = FolderOf((0, Cell(0)), (0, Cell(8, 1)), (0, Cell(16, 2)));
        Assert.Equal([8], sketch_.Draw(g => Game.DrawSeb(g, 0, 0, AppData.RSRES_EFFECT, 0, 7, -1, -1)).Select(box => box.U));
    }

    [Theory]
    [InlineData(AppData.EMOTION_TYPE_NORMAL, new[] { 0 })]
    [InlineData(AppData.EMOTION_TYPE_SURPRISE, new[] { 0, 16 })]
    public void AResidentShowsOneMood(int emotion, int[] parts)
    {
        Game.resChara_ = FolderOf((0, Cell(0)), (1, Cell(8)), (2, Cell(16)), (3, Cell(24)));
        Assert.Equal(parts, sketch_.Draw(g => Game.DrawHuman(g, 0, 0, 0, 0, new CharaData(), emotion, 100, -1, -1, -1, true)).Select(box => box.U));
    }

    [Fact]
    public void FoldersAreFoundByNumberAndName()
    {
        var folder = new ResourceManager();
        Game.SetRecourceManager(AppData.RSRES_GAME, folder);
        Game.SetRecourceManager(AppData.RSRES_TOWN_BATTLE, folder);
        Game.SetRecourceManager(14, folder);
        Assert.Same(folder, Game.GetResourceManager("game"));
        Assert.Same(folder, Game.GetResourceManager(AppData.RSRES_GAME2));
        Assert.Null(Game.GetResourceManager(AppData.RSRES_TOWN_BATTLE));
        Assert.Null(Game.GetResourceManager(14));
        Assert.Null(Game.GetResourceManager("nope"));
        Assert.Equal(28, Game.GetResourceManagerID("chara_2"));
    }

    [Theory]
    [InlineData("a.png", 0)]
    [InlineData("a.png,A1", 1)]
    [InlineData("x.png, b2 , a2", 2)]
    [InlineData("x.png,a", 0)]
    [InlineData(null, 0)]
    public void TheListTellsHowAnImageMoves(string? entry, int kind) => Assert.Equal(kind, ResourceManagerExtension.ReadAnimation(entry));

    [Theory]
    [InlineData(0, 60)]
    [InlineData(5, 60)]
    [InlineData(10, 110)]
    [InlineData(12, 95)]
    [InlineData(14, 106)]
    [InlineData(21, 100)]
    [InlineData(500, 100)]
    public void ImagesJumpOut(int frame, int scale) => Assert.Equal(scale, ResourceManagerExtension.PopOut(frame).scaleX);

    [Fact]
    public void AnimatedImagesGrowAboutTheirMiddle()
    {
        var folder = Game.resGauge_ = FolderOf((0, Cell(0)));
        Game.imageAnimationInfos_ = new() { [folder] = [[1, 0], [0, 0]] };
        Assert.Equal([new(12, 12, 4, 4)], sketch_.Draw(g => folder.DrawSebEx(g, 10, 10, 0, 0)));
        for (int i = 0; i < 30; i++)
            Game.UpdateImageAnimations();
        Assert.Equal([new(10, 10, 8, 8)], sketch_.Draw(g => folder.DrawSebEx(g, 10, 10, 0, 0)));
        Game.ResetImageAnimation();
        Game.RemoveImageAnimation(AppData.RSRES_GAUGE);
        Assert.Empty(Game.imageAnimationInfos_);
    }

    [Fact]
    public void ImagesAreTiledAndCut()
    {
        var image = Sketch.MakeImage(30, 20);
        var tiles = sketch_.Draw(g => Lib.DrawRepeatImage(g, image, 10, 0, 70, 50));
        Assert.Equal([(10, 0, 30, 20), (40, 0, 30, 20), (70, 0, 10, 20), (10, 20, 30, 20), (40, 20, 30, 20), (70, 20, 10, 20), (10, 40, 30, 10), (40, 40, 30, 10), (70, 40, 10, 10)],
            tiles.Select(t => (t.X, t.Y, t.Width, t.Height)));
    }

    [Theory]
    [InlineData(20, new[] { 0, 4, 11, 15 })]
    [InlineData(5, new[] { 0, 4 })]
    public void CapsKeepTheirSizeAndTheMiddleIsRepeated(int width, int[] lefts)
    {
        var folder = Sketch.MakeFolder(Sketch.MakeImage(32, 8), (0, [Part(0, 0, 4), Part(1, 4, 7), Part(2, 16, 5)]));
        var pieces = sketch_.Draw(g => Lib.DrawWide(g, folder, 0, 0, 0, width));
        Assert.Equal(lefts, pieces.Select(piece => piece.X));
        Assert.Equal(Math.Max(width, 9), pieces[^1].X + pieces[^1].Width);

        static SebCell Part(int frame, int u, int w) => new() { Frame = frame, TexId = 0, U = u, W = w, H = 8 };
    }
}
