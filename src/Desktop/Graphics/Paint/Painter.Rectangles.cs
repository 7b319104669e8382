using System.Numerics;
using System.Runtime.CompilerServices;

namespace Desktop;

// Nearly all that the game draws are upright rectangles of one depth and one colour: whole rows are read, coloured and laid down.
static unsafe partial class Painter
{
    /// <summary>Corners may miss each other by so much of a pixel.</summary>
    const float Slack = 1 / 512f;

    /// <summary>A rectangle, ready for the target.</summary>
    struct Patch
    {
        public Area Area;
        public uint Nearness;
        public Tint Tint;
        public Sheet Texture;
        public TextureLayout Layout;
        public TextureWrap Wrap;
    }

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
        var patch = new Patch { Area = area, Nearness = ToNearness(depth), Tint = new(rule, a.Color, stroke.BlendColor, stroke.BlendAlpha) };
        if (!rule.Texture || stroke.Texture == null)
        {
            Fill(blender, patch);
            return true;
        }
        (patch.Texture, patch.Layout, patch.Wrap) = (stroke.Texture, new(a.TexCoord, b.TexCoord, c.TexCoord, placeA, placeC, beginsFlat), stroke.Wrap);
        if (!patch.Layout.IsUpright || rule.Spreads && stroke.Filter == TextureFilter.Point)
            return false;
        if (rule.Spreads)
            DrawSpread(blender, patch, new(stroke.Reach.X, stroke.Reach.Y));
        else if (stroke.Filter == TextureFilter.Point)
            DrawPoints(blender, patch);
        else if (stroke.Filter == TextureFilter.Bilinear)
            DrawSmooth(blender, patch);
        else
            DrawBetweenSizes(blender, patch);
        return true;

        static bool IsSmall(Vector2 difference) => Math.Abs(difference.X) < Slack && Math.Abs(difference.Y) < Slack;
    }

    [SkipLocalsInit]
    static void Fill(in Blender blender, in Patch patch)
    {
        uint* row = stackalloc uint[ITextureRows.Room];
        new Span<uint>(row, ITextureRows.Room).Fill(patch.Tint.Apply(new Vector<uint>(Colors.White))[0]);
        for (int left = patch.Area.Left; left < patch.Area.Right; left += ITextureRows.MostPixels)
            blender.Lay(row, 0, patch.Area with { Left = left, Right = Math.Min(left + ITextureRows.MostPixels, patch.Area.Right) }, patch.Nearness);
    }

    [SkipLocalsInit]
    static void DrawPoints(in Blender blender, in Patch patch)
    {
        var texture = patch.Texture;
        var area = patch.Area;
        var (across, up) = patch.Layout.GetWays(texture, patch.Wrap);
        if (patch.Tint.IsPlain && across.Stride == 1 && across.IsStraight(area.Left, area.Right) && up.IsStraight(area.Bottom, area.Top))
        {
            // All of it lies in the texture as it will lie on the target.
            blender.Lay(texture.Pixels + across.Find(area.Left) + up.GetOffset(up.Find(area.Bottom)), up.Stride, area, patch.Nearness);
            return;
        }
        int* columns = stackalloc int[ITextureRows.Room];
        var rows = new PointRows(texture, across, up, columns);
        LayRows(blender, patch, ref rows);
    }

    [SkipLocalsInit]
    static void DrawSmooth(in Blender blender, in Patch patch)
    {
        uint* rooms = stackalloc uint[LinearRows.Rooms * ITextureRows.Room];
        var rows = new LinearRows(patch.Texture, patch.Layout, patch.Wrap, ref rooms);
        LayRows(blender, patch, ref rows);
    }

    [SkipLocalsInit]
    static void DrawBetweenSizes(in Blender blender, Patch patch)
    {
        patch.Texture = patch.Texture.FindSmaller(patch.Layout.GetShrinking(patch.Texture), out uint weight);
        if (weight == 0)
        {
            DrawSmooth(blender, patch);
            return;
        }
        uint* rooms = stackalloc uint[MixedRows.Rooms * ITextureRows.Room];
        var rows = new MixedRows(patch.Texture, patch.Layout, patch.Wrap, weight, ref rooms);
        LayRows(blender, patch, ref rows);
    }

    [SkipLocalsInit]
    static void DrawSpread(in Blender blender, in Patch patch, Vector2 reach)
    {
        uint* rooms = stackalloc uint[SpreadRows.Rooms * ITextureRows.Room];
        var rows = new SpreadRows(patch.Texture, patch.Layout, patch.Wrap, reach, ref rooms);
        LayRows(blender, patch, ref rows);
    }

    [SkipLocalsInit]
    static void LayRows<T>(in Blender blender, in Patch patch, ref T rows) where T : struct, ITextureRows
    {
        uint* room = stackalloc uint[ITextureRows.Room];
        var area = patch.Area;
        for (int left = area.Left; left < area.Right; left += ITextureRows.MostPixels)
        {
            int right = Math.Min(left + ITextureRows.MostPixels, area.Right);
            rows.SetColumns(left, right);
            for (int y = area.Bottom, next; y < area.Top; y = next)
            {
                uint* colors = rows.Read(y, room);
                if (!patch.Tint.IsPlain)
                {
                    patch.Tint.Apply(colors, room, right - left);
                    colors = room;
                }
                next = rows.FindNext(y, area.Top);
                blender.Lay(colors, 0, new(left, y, right, next), patch.Nearness);
            }
        }
    }
}
