using ContentBuilder.Art;
using ContentBuilder.Art.Drawing;
using ContentBuilder.Art.Hud;
using SkiaSharp;
using VeltaLibrary;

namespace ContentBuilder.Pictures;

/// <summary>The sheets of widgets and soft keys, which are there before any folder is loaded. Each holds its pictures at fixed places.</summary>
sealed class SystemPictures(Studio studio)
{
    const int Scale = 4;

    readonly ShapeStyle style_ = new(studio.Palette);

    public byte[] Pack() => Build.ContentKey.Scramble(new JarWriter()
        .Add("buttoneffect.png", Sheet(128, 114, Widgets))
        .Add("notes.png", Sheet(63, 22, canvas => Plate(canvas, 0, 0, 63, 22, 6, "cream.4")))
        .Add("touch_effect.png", Sheet(80, 80, Ripple))
        .Add("keypad_mini.png", Sheet(291, 57, Keys))
        .Add("keypad01.png", Sheet(480, 208, canvas => Plate(canvas, 0, 0, 480, 208, 0, "teal.1"), 1))
        .Add("keypad02.png", Sheet(320, 208, canvas => Plate(canvas, 0, 0, 320, 208, 0, "teal.1"), 1)));

    static byte[] Sheet(int width, int height, Action<SKCanvas> draw, int scale = Scale) => new PixelImage(width * scale, height * scale).PaintOver(canvas =>
    {
        canvas.Scale(scale);
        draw(canvas);
    }).ToPng();

    void Widgets(SKCanvas canvas)
    {
        Marker(canvas);
        Arrow(canvas, 0, 57, 15, 20, true, "orange");
        Arrow(canvas, 15, 57, 15, 20, false, "orange");
        Arrow(canvas, 31, 57, 20, 26, true, "orange.5");
        Arrow(canvas, 52, 57, 20, 26, false, "orange.5");
        Plate(canvas, 73, 57, 9, 23, 3, "orange");
        Round(canvas, 1, 85, 22, 21, false, "blue");
        Round(canvas, 24, 85, 22, 21, true, "red");
        Round(canvas, 47, 85, 28, 28, false, "blue.5");
        Round(canvas, 76, 85, 28, 28, true, "red.5");
    }

    /// <summary>
    /// The frame of a marked row: a left end, a middle that is stretched, a right end. High rows stretch it upwards too, so that its level lines are thin.
    /// </summary>
    void Marker(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = style_.Color("orange.3") };
        canvas.DrawRect(70, 1, 24, 1.1f, paint);
        canvas.DrawRect(70, 25.9f, 24, 1.1f, paint);
        canvas.DrawRect(70, 1, 2.6f, 26, paint);
        canvas.DrawRect(91.4f, 1, 2.6f, 26, paint);
    }

    void Arrow(SKCanvas canvas, float x, float y, float w, float h, bool left, string color)
    {
        using var path = new SKPath();
        float tip = left ? x + 2 : x + w - 2, back = left ? x + w - 2.5f : x + 2.5f;
        path.MoveTo(tip, y + (h / 2));
        path.LineTo(back, y + 2.5f);
        path.LineTo(back, y + h - 2.5f);
        path.Close();
        style_.Draw(canvas, path, color, 1.2f, 0.8f);
    }

    void Round(SKCanvas canvas, float x, float y, float w, float h, bool plus, string color)
    {
        float size = Math.Min(w, h) - 3, middleX = x + (w / 2), middleY = y + (h / 2), arm = size * 0.3f;
        using var circle = new SKPath();
        circle.AddCircle(middleX, middleY, size / 2);
        style_.Draw(canvas, circle, color, 1.2f, 0.9f);
        using var paint = new SKPaint
        {
            Style = SKPaintStyle.Stroke,
            StrokeWidth = size * 0.16f,
            StrokeCap = SKStrokeCap.Round,
            IsAntialias = true,
            Color = style_.Color("white.5"),
        };
        canvas.DrawLine(middleX - arm, middleY, middleX + arm, middleY, paint);
        if (plus)
            canvas.DrawLine(middleX, middleY - arm, middleX, middleY + arm, paint);
    }

    static void Ripple(SKCanvas canvas)
    {
        using var paint = new SKPaint { Style = SKPaintStyle.Stroke, IsAntialias = true };
        for (int ring = 0; ring < 3; ring++)
        {
            paint.StrokeWidth = 5 - ring;
            paint.Color = new SKColor(255, 255, 255, (byte)(200 - (ring * 60)));
            canvas.DrawCircle(40, 40, 36 - (ring * 9), paint);
        }
    }

    void Keys(SKCanvas canvas)
    {
        // Room at both sides: the outer keys begin beyond the window's edge.
        Plate(canvas, 7, 0, 66, 30, 8, "ink.4");
        Plate(canvas, 87, 0, 66, 30, 8, "teal");
        Plate(canvas, 167, 0, 66, 30, 8, "teal.5");
        Plate(canvas, 240, 26, 51, 15, 4, "teal");
        Plate(canvas, 240, 41, 51, 15, 4, "ink.4");
        Notice(canvas, 0, 32, "white.5");
        Notice(canvas, 54, 32, "cream.4");
        Plate(canvas, 108, 32, 22, 12, 4, "green");
        Plate(canvas, 132, 32, 22, 12, 4, "red");
        Globe(canvas, 243, 1, "white.5");
        Globe(canvas, 268, 1, "cream.4");
    }

    /// <summary>The sign that a work has an author. Whoever draws it writes the name beside it.</summary>
    void Notice(SKCanvas canvas, float x, float y, string color)
    {
        using var paint = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = 1.2f, IsAntialias = true, Color = style_.Color(color) };
        canvas.DrawCircle(x + 6, y + 6, 5, paint);
        canvas.DrawArc(SKRect.Create(x + 3.6f, y + 3.6f, 4.8f, 4.8f), 45, 270, false, paint);
    }

    void Globe(SKCanvas canvas, float x, float y, string color)
    {
        using var paint = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = 1.5f, IsAntialias = true, Color = style_.Color(color) };
        canvas.DrawCircle(x + 10, y + 9.5f, 8, paint);
        canvas.DrawOval(x + 10, y + 9.5f, 3.5f, 8, paint);
        canvas.DrawLine(x + 2, y + 9.5f, x + 18, y + 9.5f, paint);
    }

    void Plate(SKCanvas canvas, float x, float y, float w, float h, float round, string color)
    {
        using var path = new SKPath();
        float inset = round > 0 ? 2 : 0;
        path.AddRoundRect(SKRect.Create(x + inset, y + inset, w - (2 * inset), h - (2 * inset)), round, round);
        style_.Draw(canvas, path, color, round > 0 ? 1.2f : 0, round > 0 ? 1 : 0);
    }
}
