/*
 * Collects key frames by layer and writes them in the version 1 layout that Seb reads. Add and
 * Move work on cells in memory; ToByteArray sorts each layer and writes it out. Coordinates and
 * sizes are checked against 16 bits only at that point, so a bad value shows up there and not in
 * Add.
 */
namespace VeltaLibrary;

/// <summary>Writes sprite animations that <see cref="Seb"/> reads.</summary>
public sealed class SebWriter(int frames)
{
    readonly List<List<SebCell>> layers_ = [];

    public int Frames => frames;

    /// <summary>Adds a key frame; key frames of a layer may come in any order.</summary>
    public SebWriter Add(int layer, SebCell cell)
    {
        if (layer is < 0 or > short.MaxValue || cell.Frame < 0 || cell.Frame >= frames)
            throw new ArgumentOutOfRangeException(nameof(cell), $"layer {layer}, frame {cell.Frame} of {frames}");
        // Adding to layer 2 first creates layers 0 and 1 empty, and they are written with a count
        // of 0.
        while (layers_.Count <= layer)
            layers_.Add([]);
        layers_[layer].Add(cell);
        return this;
    }

    /// <summary>Moves what has been added.</summary>
    public void Move(int x, int y)
    {
        foreach (var layer in layers_)
            for (int i = 0; i < layer.Count; i++)
                layer[i] = layer[i] with { X = layer[i].X + x, Y = layer[i].Y + y };
    }

    public byte[] ToByteArray()
    {
        var os = new ByteArrayOutputStream();
        StreamUtil.WriteByte(os, 0xFF);
        StreamUtil.WriteShort(os, layers_.Count);
        StreamUtil.WriteShort(os, frames);
        foreach (var layer in layers_)
        {
            StreamUtil.WriteShort(os, layer.Count);
            // Fill needs ascending frames. OrderBy is stable, so two cells on one frame keep the
            // order of adding, which decides where a jump starts and lands.
            foreach (var cell in layer.OrderBy(cell => cell.Frame))
                Write(os, cell);
        }
        return os.ToByteArray();
    }

    static void Write(OutputStream os, in SebCell cell)
    {
        Short(os, cell.Frame);
        Short(os, cell.TexId);
        Short(os, cell.X);
        Short(os, cell.Y);
        StreamUtil.WriteByte(os, cell.Blend);
        // These tests must match Seb.ReadCell, or the bytes after them would be misread. The
        // colour of an unblended picture is not stored and comes back as 0.
        if (cell.TexId is >= -6 and <= -2 || (cell.TexId >= 0 && cell.Blend != 0))
            StreamUtil.WriteInt(os, cell.Color);
        if (cell.TexId is >= 0 or Seb.TEXID_HIDELINE)
        {
            Short(os, cell.U);
            Short(os, cell.V);
        }
        Short(os, cell.W);
        Short(os, cell.H);
        if (cell.TexId >= 0)
            StreamUtil.WriteByte(os, (cell.ReverseU ? 1 : 0) | (cell.ReverseV ? 2 : 0));
    }

    static void Short(OutputStream os, int value)
    {
        // Throws instead of wrapping: 40000 would be read back as -25536.
        if (value != (short)value)
            throw new ArgumentOutOfRangeException(nameof(value), value, "A sprite animation holds 16-bit numbers.");
        StreamUtil.WriteShort(os, value);
    }
}
