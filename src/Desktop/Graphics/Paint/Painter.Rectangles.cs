using System.Numerics;
using System.Runtime.CompilerServices;

namespace Desktop;

// Nearly all that the game draws are upright rectangles of one depth and one colour: whole rows are read, coloured and laid down.
static unsafe partial class Painter
{
    /// <summary>Corners may miss each other by so much of a pixel.</summary>
    const float Slack = 1 / 512f;

    /// <returns>False when it is none of that kind.</returns>
    static bool DrawRectangle(in Stroke stroke, in Blender blender, in MeshVertex a, in MeshVertex b, in MeshVertex c, in MeshVertex d, in Area limit)
    {
        if (a.Color != b.Color || a.Color != c.Color || a.Color != d.Color || a.Position.Z != b.Position.Z || a.Position.Z != c.Position.Z || a.Position.Z != d.Position.Z)
            return false;
        Vector2 placeA = GetPlace(stroke, a), placeB = GetPlace(stroke, b), placeC = GetPlace(stroke, c);
        bool beginsFlat = IsSmall(new(placeB.X - placeC.X, placeB.Y - placeA.Y));
        if (!beginsFlat && !IsSmall(new(placeB.X - placeA.X, placeB.Y - placeC.Y)) || !IsSmall(placeA + placeC - placeB - GetPlace(stroke, d)))
            return false;

        var area = Round(Vector2.Min(placeA, placeC), Vector2.Max(placeA, placeC)).Cut(limit);
        double depth = a.Position.Z * stroke.DepthScale + stroke.DepthShift;
        if (area.IsEmpty || depth is < 0 or > 1)
            return true;
        var rule = stroke.State.Pixels;
        var tint = new Tint(rule, a.Color, stroke.BlendColor, stroke.BlendAlpha);
        if (!rule.Texture || stroke.Texture is not { } texture)
        {
            Fill(blender, tint, area, ToNearness(depth));
            return true;
        }
        var layout = new TextureLayout(a.TexCoord, b.TexCoord, c.TexCoord, placeA, placeC, beginsFlat);
        if (!layout.IsUpright || rule.Spreads && stroke.Filter == TextureFilter.Point)
            return false;
        DrawTexture(stroke, blender, tint, texture, layout, area, ToNearness(depth));
        return true;

        static bool IsSmall(Vector2 difference) => Math.Abs(difference.X) < Slack && Math.Abs(difference.Y) < Slack;
    }

    [SkipLocalsInit]
    static void Fill(in Blender blender, in Tint tint, in Area area, uint nearness)
    {
        uint* row = stackalloc uint[ITextureRows.Room];
        new Span<uint>(row, ITextureRows.Room).Fill(tint.Apply(new Vector<uint>(Colors.White))[0]);
        for (int left = area.Left; left < area.Right; left += ITextureRows.MostPixels)
            blender.Lay(row, 0, area with { Left = left, Right = Math.Min(left + ITextureRows.MostPixels, area.Right) }, nearness);
    }

    static void DrawTexture(in Stroke stroke, in Blender blender, in Tint tint, Sheet texture, in TextureLayout layout, in Area area, uint nearness)
    {
        if (stroke.State.Pixels.Spreads)
            DrawSpread(stroke, blender, tint, texture, layout, area, nearness);
        else if (stroke.Filter == TextureFilter.Point)
            DrawPoints(stroke, blender, tint, texture, layout, area, nearness);
        else
            DrawSmooth(stroke, blender, tint, texture, layout, area, nearness);
    }

    [SkipLocalsInit]
    static void DrawPoints(in Stroke stroke, in Blender blender, in Tint tint, Sheet texture, in TextureLayout layout, in Area area, uint nearness)
    {
        var (across, up) = layout.GetWays(texture, stroke.Wrap);
        if (tint.IsPlain && across.Stride == 1 && across.IsStraight(area.Left, area.Right) && up.IsStraight(area.Bottom, area.Top))
        {
            blender.Lay(texture.Pixels + across.GetOffset(across.Find(area.Left)) + up.GetOffset(up.Find(area.Bottom)), up.Stride, area, nearness);
            return;
        }
        int* columns = stackalloc int[ITextureRows.Room];
        var rows = new PointRows(texture, across, up, columns);
        LayRows(blender, tint, ref rows, area, nearness);
    }

    [SkipLocalsInit]
    static void DrawSmooth(in Stroke stroke, in Blender blender, in Tint tint, Sheet texture, in TextureLayout layout, in Area area, uint nearness)
    {
        uint* rooms = stackalloc uint[(2 * LinearRows.Rooms + MixedRows.Rooms) * ITextureRows.Room];
        uint weight = 0;
        if (stroke.Filter == TextureFilter.Trilinear)
            texture = texture.FindSmaller(layout.GetShrinking(texture), out weight);
        var rows = new LinearRows(texture, layout, stroke.Wrap, ref rooms);
        if (weight == 0)
        {
            LayRows(blender, tint, ref rows, area, nearness);
            return;
        }
        var mixed = new MixedRows<LinearRows, LinearRows>(rows, new(texture.Half!, layout, stroke.Wrap, ref rooms), weight, ref rooms);
        LayRows(blender, tint, ref mixed, area, nearness);
    }

    /// <summary>Takes the mean of four places around each one.</summary>
    [SkipLocalsInit]
    static void DrawSpread(in Stroke stroke, in Blender blender, in Tint tint, Sheet texture, in TextureLayout layout, in Area area, uint nearness)
    {
        const uint Half = 128;
        uint* rooms = stackalloc uint[(4 * LinearRows.Rooms + 3 * MixedRows.Rooms) * ITextureRows.Room];
        Vector2 reach = new(stroke.Reach.X, stroke.Reach.Y), across = new(reach.X, -reach.Y);
        var first = new MixedRows<LinearRows, LinearRows>(
            new(texture, layout.Shift(reach), stroke.Wrap, ref rooms), new(texture, layout.Shift(-reach), stroke.Wrap, ref rooms), Half, ref rooms);
        var second = new MixedRows<LinearRows, LinearRows>(
            new(texture, layout.Shift(across), stroke.Wrap, ref rooms), new(texture, layout.Shift(-across), stroke.Wrap, ref rooms), Half, ref rooms);
        var rows = new MixedRows<MixedRows<LinearRows, LinearRows>, MixedRows<LinearRows, LinearRows>>(first, second, Half, ref rooms);
        LayRows(blender, tint, ref rows, area, nearness);
    }

    [SkipLocalsInit]
    static void LayRows<T>(in Blender blender, in Tint tint, ref T rows, in Area area, uint nearness) where T : struct, ITextureRows
    {
        uint* room = stackalloc uint[ITextureRows.Room];
        for (int left = area.Left; left < area.Right; left += ITextureRows.MostPixels)
        {
            int right = Math.Min(left + ITextureRows.MostPixels, area.Right);
            rows.SetColumns(left, right);
            for (int y = area.Bottom, next; y < area.Top; y = next)
            {
                uint* colors = rows.Read(y, room);
                if (!tint.IsPlain)
                {
                    tint.Apply(colors, room, right - left);
                    colors = room;
                }
                next = rows.FindNext(y, area.Top);
                blender.Lay(colors, 0, new(left, y, right, next), nearness);
            }
        }
    }
}
