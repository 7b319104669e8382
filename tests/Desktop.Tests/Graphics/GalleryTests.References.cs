/*
 * Draws one sheet of shapes, sprites, texts, balloons and a blurred picture in two languages and
 * at two scales, shrinks it and compares it pixel by pixel with stored PNG files. CheckSheet picks
 * the language first, because Sheet already sets some of its texts in the constructor, then paints
 * the sheet and averages it with Reduce. Both scales shrink to the same 80 by 60 pixels, so one
 * set of tolerances serves them. Language, text cache, pictographs and rubies are global, which is
 * why Speak and Sheet.Dispose clean up after themselves.
 */
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Desktop.Tests.Drawing;

// Everything that can be drawn on one sheet, held against the pictures in References. After a wanted change, look at the new pictures
// (TOWN_GALLERY) and let the test keep them: TOWN_KEEP_REFERENCES=1.
public sealed partial class GalleryTests
{
    /// <summary>References are this much smaller than the sheet. Small shifts of a letter or an edge vanish with it.</summary>
    const int Reduction = 4;

    /// <summary>How far a reduced pixel may be off: texts, balloons and the blur differ a little between machines.</summary>
    const int ShapeTolerance = 24, TextTolerance = 90;

    /// <summary>
    /// Sheet y from which the wider text tolerance counts. The polygons and the blurred picture end
    /// at 162, and the first text starts at 168.
    /// </summary>
    const int TextTop = 164;

    static string ReferenceFolder
    {
        get
        {
            var folder = new DirectoryInfo(AppContext.BaseDirectory);
            // Climbs from the output folder to the one with the solution file, so the pictures are
            // read and written in the source tree. If no folder above holds that file, Parent ends
            // as null and the next round throws.
            while (!File.Exists(Path.Combine(folder.FullName, "Town.slnx")))
                folder = folder.Parent!;
            return Path.Combine(folder.FullName, "tests", "Desktop.Tests", "Graphics", "References");
        }
    }

    [ShippedPicturesFact]
    public void TheSheetOfEverythingLooksAsItDid() => offscreen.Run(() =>
    {
        using var config = new Support.ConfigScope();
        Config.LANG_EN_ENABLE = true;
        Config.NEXA_EDITOR = false;
        Encrypter.SetEncryptionKey(Town.MyConfig.GetSaveKey());
        AssetReader.SetSecurity(null, true);
        try
        {
            CheckSheet("sheet-small-ja", 100, Language.JAPANESE);
            CheckSheet("sheet-small-en", 100, Language.ENGLISH);
            CheckSheet("sheet-large-ja", 300, Language.JAPANESE);
            CheckSheet("sheet-large-en", 300, Language.ENGLISH);
        }
        finally
        {
            AssetReader.SetSecurity(null, false);
            // Runs before the config scope ends, and leaves no layout of the last sheet in the
            // text cache.
            Speak(-1);
        }
    });

    void CheckSheet(string name, int scale, int language)
    {
        Speak(language);
        // At scale 300 the window is 960 by 720, while the drawing code keeps its 320 by 240 units
        // through g.Scale.
        int width = Width * scale / 100, height = Height * scale / 100;
        // Made outside Paint, so that its offscreen picture and typed text are ready before the
        // frame begins.
        using var sheet = new Sheet(offscreen.Host);
        var pixels = Paint(name, width, height, g =>
        {
            g.Scale(scale);
            DrawShapes(g);
            sheet.Draw(g);
        });

        int columns = Width / Reduction, rows = Height / Reduction;
        // A block is 4 pixels wide at scale 100 and 12 at scale 300.
        var reduced = Reduce(pixels, width, Reduction * scale / 100, columns, rows);
        string file = Path.Combine(ReferenceFolder, name + ".png");
        // Comes before the reading below, so a run that keeps the pictures compares the sheet with
        // what it has just written.
        if (Environment.GetEnvironmentVariable("TOWN_KEEP_REFERENCES") == "1")
            File.WriteAllBytes(file, GameHost.Current.Images.EncodePng(columns, rows, reduced));
        var reference = GameHost.Current.Images.Decode(File.ReadAllBytes(file))!;
        Assert.Equal((columns, rows), (reference.Width, reference.Height));
        for (int i = 0; i < reduced.Length; i++)
        {
            // Index 0 is the lower left block: i = 0 gives y = 236, and i = 4720, the start of the
            // last row, gives y = 0.
            int x = i % columns * Reduction, y = (rows - 1 - (i / columns)) * Reduction;
            var (a, b) = (reduced[i], reference.Pixels[i]);
            // The channel that is furthest off decides. Alpha is left out, as Reduce sets it to
            // 255.
            int off = Math.Max(Math.Abs(a.R - b.R), Math.Max(Math.Abs(a.G - b.G), Math.Abs(a.B - b.B)));
            Assert.True(off <= (y < TextTop ? ShapeTolerance : TextTolerance), $"{name}: {a} instead of {b} at {x}, {y}");
        }
    }

    /// <summary>
    /// The language is chosen first, then the static texts are set up again, and layouts made in
    /// the former language are dropped.
    /// </summary>
    static void Speak(int language)
    {
        Config.LANGUAGE = language;
        Language.InitStaticFields();
        TextLayout.ClearCache();
    }

    /// <summary>
    /// Averages square blocks of size by size pixels and keeps the order of the rows. The division
    /// cuts off fractions.
    /// </summary>
    static Rgba32[] Reduce(Rgba32[] pixels, int width, int size, int columns, int rows)
    {
        var reduced = new Rgba32[columns * rows];
        for (int i = 0; i < reduced.Length; i++)
        {
            int r = 0, g = 0, b = 0;
            for (int n = 0; n < size * size; n++)
            {
                // Start of the block plus the place within it: with width 320, size 4 and 80
                // columns, i = 81 and n = 5 read (4 + 1) * 320 + 4 + 1 = 1605.
                var pixel = pixels[(((i / columns * size) + (n / size)) * width) + (i % columns * size) + (n % size)];
                (r, g, b) = (r + pixel.R, g + pixel.G, b + pixel.B);
            }
            int count = size * size;
            reduced[i] = new((byte)(r / count), (byte)(g / count), (byte)(b / count), 255);
        }
        return reduced;
    }

    /// <summary>What the sheet shows below its shapes: sprites, polygons, texts, balloons and a blurred picture.</summary>
    sealed class Sheet : IDisposable
    {
        readonly Image house_ = ImageDrawingTests.MakeImage("--rr--", "-rrrr-", "rrrrrr", "-wwww-", "-wbwg-", "-wbww-");
        readonly Image packed_ = ImageDrawingTests.MakeImage("rrgg", "rrgg", "bbww", "bbww");
        readonly Seb seb_;
        readonly Offscreen blurred_;
        readonly TextLayout typed_ = new();
        readonly TextLayout ruby_ = new();

        public Sheet(DesktopHost host)
        {
            packed_.SetImageAtlasId(0);
            seb_ = SpritePixelTests.MakeSeb(house_, 1, SpritePixelTests.Picture(-3, -6, 0, 0, 6, 6));
            // The name is registered globally, and lets the text in Draw show this sprite in the
            // middle of a line.
            TextLayout.AddPictograph("house", seb_, 0, 0, 4, 8, 10, 100, false);
            // The resource is static and stays loaded, so later sheets skip this.
            if (Veltalib.resource == null)
            {
                Veltalib.resource = new ResourceManager();
                Veltalib.resource.Load(typeof(IApplication).Assembly, "veltalib.dat");
            }

            blurred_ = Offscreen.CreateOffscreen(
                (g, target) =>
                {
                    if (!target.IsEmpty)
                        return false;
                    target.Clear(Graphics.BLACK);
                    g.FillRect(8, 8, 48, 16, Graphics.YELLOW);
                    g.FillRect(24, 4, 16, 24, Graphics.RED);
                    return true;
                },
                null,
                (out int width, out int height, out Image.Format format, out Image.Filter filter) =>
                    (width, height, format, filter) = (64, 32, Image.Format.ARGB32, Image.Filter.Point),
                0, 1);
            blurred_.Blur = true;
            for (int i = 0; i < 4; i++)
                blurred_.Render();

            TextLayout.AddRuby("街", "まち");
            ruby_.SetRubyEnable(true);
            ruby_.SetFontSize(16);
            ruby_.SetColor(Graphics.WHITE);
            ruby_.SetText("街の人口");
            ruby_.Flush();
            typed_.SetFontSize(12);
            typed_.SetColor(Graphics.WHITE);
            typed_.SetText(Language.LT("セーブデータを削除しました"));
            // On a busy machine the real time would write further letters meanwhile.
            host.Clock.Step(DateTimeOffset.UtcNow);
            // The six frames see 0 to 250 ms of the test's clock, so the text is typed equally far
            // in every run.
            for (int i = 0; i < 6; i++)
            {
                typed_.Frame();
                host.Clock.Skip(TimeSpan.FromMilliseconds(50));
            }
            host.Clock.Step(default);
        }

        public void Draw(Graphics g)
        {
            g.PushMatrix(Matrix.ScaleTemporary(4, 4, 0, 0));
            seb_.Draw(g, 22, 156, 0, -1);
            seb_.Draw(g, 52, 156, 10000, -1); // mirrored
            g.DrawImage(packed_, 74, 134);
            g.DrawImageArc(house_, 100, 132, 30, 260);
            g.PopMatrix();
            // Two triangles, 0-1-2 and 0-2-3, form an uneven quadrilateral with the 6 by 6 picture
            // stretched over it.
            g.DrawPolygons(house_, [140, 130, 0, 190, 136, 0, 180, 162, 0, 146, 158, 0], [0, 0, 6, 0, 6, 6, 0, 6], null, [0, 1, 2, 0, 2, 3], null);
            g.DrawImage(blurred_.Image, 200, 130);

            g.SetColor(Graphics.WHITE);
            // The pictograph is added after the lookup, so Language.LT gets the bare text and both
            // languages show the same picture.
            TextLayout.Draw(g, Language.LT("おめでとうございます!<br>新しい<co=60,100,200>フレンド</co>が登録されボーナスが入りました!") + "<pic=house>", 8, 168, 150, 40,
                Graphics.WHITE, 2, Graphics.ANCHOR_LEFT | Graphics.ANCHOR_TOP, false);
            typed_.Draw(g, 8, 216);
            ruby_.Draw(g, 170, 176);
            new Balloon(Language.LT("フレンドを削除しますか？"), Balloon.COLOR_BLUE).Draw(g, 240, 226);
        }

        public void Dispose()
        {
            // The pictograph draws from house_, so its name is withdrawn before that picture is
            // disposed.
            TextLayout.RemovePictograph("house");
            TextLayout.ClearRuby();
            TextLayout.ClearCache();
            blurred_.Dispose();
            // packed_ was assigned to an atlas, and the manager is shared, so its atlases must not
            // outlive this sheet.
            ImageAtlasManager.GetInstance().Dispose();
            house_.Dispose();
            packed_.Dispose();
        }
    }
}
