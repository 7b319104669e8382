using Town;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Desktop.Tests.Drawing;

/// <summary>
/// Builds up a corner of the home town and draws it by day, by night and in every season. With TOWN_GALLERY set to a folder, the pictures are kept there.
/// </summary>
[Collection(nameof(OffscreenHost))]
public sealed class TownPictureTests(OffscreenHost offscreen)
{
    const int Width = 1280, Height = 800;

    // Where this shows, the town has a hole.
    static readonly Rgba32 nothing_ = new(255, 0, 255, 255);

    static readonly int[] folders_ =
    [
        AppData.RSRES_COM, AppData.RSRES_GAME, AppData.RSRES_CHIP, AppData.RSRES_CHARA, AppData.RSRES_CHARA2, AppData.RSRES_NATURE,
        AppData.RSRES_NUM, AppData.RSRES_GAUGE, AppData.RSRES_ANIMAL, AppData.RSRES_BUILDING, AppData.RSRES_BUILD_NIGHT, AppData.RSRES_CHIP_NIGHT,
        AppData.RSRES_VEHICLE, AppData.RSRES_TREASURE, AppData.RSRES_EFFECT,
    ];

    [ShippedPicturesFact]
    public void TheTownFollowsTheClockAndTheSeasons() => offscreen.Run(() =>
    {
        using var config = new Support.ConfigScope();
        Config.Create(typeof(MyConfig));
        Config.PRINT = false;
        Config.NEXA_EDITOR = false;
        Encrypter.SetEncryptionKey(MyConfig.GetSaveKey());
        AssetReader.SetSecurity(null, true);
        RecordStore.SetResourceFiles(AppData.RSFILENAMESS[AppData.RS_RESOURCE]);
        offscreen.Host.Window.Resize(Width, Height);
        var game = AppData.GetInstance();
        try
        {
            new SaveRecovery(game).LoadSystem();
            VeltaService.GetInstance().Init(AppData.APPLI_VERSION, "", "", null, VeltaBase.NETLEVEL_HIGH);
            int count = 0;
            game.LoadXls(ref count);
            game.InitGameData();
            game.NewGame(0, true);
            Array.ForEach(folders_, game.LoadResource);
            game.frmGame_ = new GameForm(0, true) { view_ = GameView.GetInstance() };

            World.ResetWorld();
            var world = World.world;
            world.AddSystems(Systems.CreateSystems());
            world.CreateMap(128, 128, 48, 23, 24, 24, null);
            world.Init(ref count);
            LayOut();

            for (int i = 0; i < 100; i++)
                world.GetSystem<GarbageSystem>().Update(0);
            var spring = Draw("town-spring", 12);
            Draw("town-evening", 17);
            for (int i = 0; i < 600; i++)
                world.GetSystem<BuildingSystem>().Update(0); // windows light up one by one
            var night = Draw("town-night", 21);
            Assert.InRange(GetLight(night), GetLight(spring) / 5, GetLight(spring) / 2);

            var last = spring;
            foreach (var (season, name) in new[] { (SeasonSystem.SEASON_SUMMER, "summer"), (SeasonSystem.SEASON_AUTUMN, "autumn"), (SeasonSystem.SEASON_WINTER, "winter") })
            {
                world.GetSystem<SeasonSystem>().ChangeResourceManagerExe(season, true);
                var picture = Draw("town-" + name, 12);
                Assert.NotEqual(last, picture);
                last = picture;
            }
            Assert.True(GetLight(last) > GetLight(spring)); // snow
        }
        finally
        {
            World.ResetWorld();
            game.frmGame_ = null;
            foreach (int folder in folders_)
            {
                game.GetResourceManager(folder)?.Dispose();
                game.SetRecourceManager(folder, null);
            }
            RecordStore.SetResourceFiles(null);
            AssetReader.SetSecurity(null, false);
        }
    });

    static double GetLight(Rgba32[] pixels) => pixels.Average(pixel => pixel.R + pixel.G + pixel.B);

    static void LayOut()
    {
        // Two streets of two cells each cross; houses, shops and trees stand along them.
        for (int i = 40; i < 60; i += 2)
        {
            Place(8, i, 48);
            if (i is < 48 or > 49)
                Place(8, 50, i);
        }
        int[][] buildings =
        [
            [40, 40, 46], [41, 42, 46], [42, 44, 46], [43, 46, 46], [205, 48, 46], [206, 52, 46], [210, 54, 46], [217, 56, 46],
            [44, 41, 50], [227, 44, 50], [239, 47, 50], [241, 52, 50], [222, 55, 50], [226, 57, 50],
            [45, 47, 42], [207, 47, 44], [238, 52, 42], [240, 52, 44], [236, 55, 43], [220, 47, 53], [229, 52, 54],
        ];
        foreach (int[] building in buildings)
            Place(building[0], building[1], building[2]);
        World.world.Send(EventType.PlaceMapChips, World.world.entityManager.Entities.Where(e => e.mapChip is { data.IsRoad: true }).ToList());
        int[] plants = [201, 202, 203, 209, 223, 232, 247, 266, 273, 274, 290, 297];
        for (int i = 0; i < 60; i++)
            Place(plants[i % plants.Length], 40 + i * 7 % 20, 40 + i * 3 % 20);
        for (int i = 0; i < 14; i++)
            World.world.CreateHuman(3 + i, (41 + i) * 24, 0, (48 + i % 2) * 24, i % 4, false, false, -1);
    }

    static void Place(int id, int xi, int yi)
    {
        var data = Data.mapChipData[id];
        ChipPlaceSystem.PlaceChip(xi, yi, Direction.DOWN, data, CellUtil.GetRange(xi, yi, data.GetSizeW(Direction.DOWN), data.GetSizeH(Direction.DOWN), Direction.UP),
            false, false, false, -1, -1, false, ChipPlaceSystem.CONSUME_TYPE_INIT);
    }

    static Rgba32[] Draw(string name, int hour)
    {
        var game = AppData.GetInstance();
        var world = World.world;
        var form = game.frmGame_!;
        game.AddGameTime(hour * 3600 - game.GetGameTime());
        GameView.GetInstance().SetSize(Width, Height);
        form.scale_ = 200;
        form.camX_ = -form.GetGameWidth() / 2;
        form.camY_ = 49 * 24 - form.GetGameHeight() / 2;
        world.GetSystem<LightingSystem>().Draw(null!);
        var colors = world.GetSystem<MapChipColorSystem>();
        world.GetSystem<CellCullingSystem>().LateUpdate(); // chips around the map come into view with the next frame
        world.GetSystem<CellCullingSystem>().LateUpdate();
        colors.SetMapChipColors(true);
        world.GetSystem<RenderSystem>().LateUpdate();

        int width = form.GetGameWidth(), height = form.GetGameHeight();
        using var target = Offscreen.CreateOffscreen(
            (g, target) =>
            {
                target.RenderStatics();
                game.DrawZSortObjects(g, AppData.ZSOP_TYPE_DYNAMIC);
                return true;
            },
            (g, _) =>
            {
                game.DrawZSortObjects(g, AppData.ZSOP_TYPE_STATIC);
                return true;
            },
            (out int w, out int h, out Image.Format format, out Image.Filter filter) => (w, h, format, filter) = (width, height, Image.Format.ARGB32, default), 0, 1);
        target.Render();
        game.ClearZSortObjects();
        var device = GameHost.Current.Graphics;
        device.SetTarget(null);
        device.Clear(ClearBuffers.Color | ClearBuffers.Depth | ClearBuffers.Stencil, new(1, 0, 1, 1));
        var canvas = Canvas.GetInstance();
        canvas.BeginPaint()!.DrawScaledImage(target.Image, 0, 0, Width, Height, 0, 0, width, height);
        canvas.EndPaint();
        var pixels = new Rgba32[Width * Height];
        device.ReadPixels(0, 0, Width, Height, pixels);
        Assert.DoesNotContain(nothing_, pixels);
        if (Environment.GetEnvironmentVariable("TOWN_GALLERY") is { } folder)
            File.WriteAllBytes(Path.Combine(folder, name + ".png"), GameHost.Current.Images.EncodePng(Width, Height, pixels));
        return pixels;
    }
}
