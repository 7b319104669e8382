/*
 * Parses the big-endian data of an animation, in either of two layouts, when a constructor calls
 * Read. Read takes the header, gathers the cells of all layers into one flat array, has
 * MeasureFrames work out a rectangle for each frame, and then hands the remaining chunks to
 * ReadChunk. That order matters: measuring looks cells up through GetSpriteLocal, and a chunk
 * falls back on the measured rectangles.
 */
using System.Buffers.Binary;

namespace VeltaLibrary;

public sealed partial class Seb
{
    static ReadOnlySpan<byte> PixelRectTag => "RECT"u8;

    /// <summary>Reads big-endian numbers and tells when they run out.</summary>
    ref struct Reader(ReadOnlySpan<byte> data)
    {
        ReadOnlySpan<byte> data_ = data;

        public readonly int Left => data_.Length;

        public ReadOnlySpan<byte> Bytes(int count)
        {
            // The unsigned comparison also catches a negative count, such as a bad chunk length:
            // -1 turns into 4294967295.
            if ((uint)count > (uint)data_.Length)
                throw new EOFException($"request[{count}] read[{data_.Length}]");
            var bytes = data_[..count];
            data_ = data_[count..];
            return bytes;
        }

        public int Byte() => Bytes(1)[0];
        public int Short() => BinaryPrimitives.ReadInt16BigEndian(Bytes(2));
        public int Int() => BinaryPrimitives.ReadInt32BigEndian(Bytes(4));
    }

    void Read(ReadOnlySpan<byte> data)
    {
        var reader = new Reader(data);
        var first = reader.Byte();
        // A first byte of 0xFF means version 1. Below 0x80 there is no version byte, and this one
        // is the upper half of the layer count: 0x00 then 0x03 are three layers.
        var version = first >= 0x80 ? 256 - first : 0;
        if (version > 1)
            throw new VeltaException($"Seb: version {version} is not known");
        var layers = version == 0 ? first << 8 | reader.Byte() : reader.Short();
        maxFrame_ = reader.Short();
        if (layers < 0 || maxFrame_ < 0)
            throw new VeltaException($"Seb: {layers} layers, {maxFrame_} frames");

        var cells = new List<SebCell>();
        // A layer takes at least two bytes, so the bytes left cap the size. When the header
        // promises more layers than that, Short throws before the index passes the end.
        layerHeads_ = new int[Math.Min(layers, reader.Left / 2 + 1)];
        for (var layer = 0; layer < layers; layer++)
        {
            var count = reader.Short();
            if (version == 0)
                reader.Short();
            // A layer ends where the next one begins. Cells stay in file order, and the search in
            // Fill relies on ascending frames.
            layerHeads_[layer] = cells.Count;
            for (var i = 0; i < count; i++)
                cells.Add(version == 0 ? ReadOldCell(ref reader) : ReadCell(ref reader));
        }
        cells_ = [.. cells];
        records_ = MakeRecords(layerHeads_.Length);
        MeasureFrames();
        while (reader.Left > 0)
            ReadChunk(reader.Bytes(reader.Int()));
    }

    static SebCell ReadCell(ref Reader reader)
    {
        var (frame, tex, x, y, blend) = (reader.Short(), reader.Short(), reader.Short(), reader.Short(), reader.Byte());
        // Fields are present by kind, so these tests must match SebWriter.Write. A TEXID_NONE cell
        // takes 13 bytes, a TEXID_FRECT cell 17 and an unblended picture 18.
        var color = tex is >= -6 and <= -2 || (tex >= 0 && blend != 0) ? reader.Int() : 0;
        var (u, v) = tex is >= 0 or TEXID_HIDELINE ? (reader.Short(), reader.Short()) : (0, 0);
        var (w, h) = (reader.Short(), reader.Short());
        var flags = tex >= 0 ? reader.Byte() : 0;
        return new SebCell
        {
            Frame = frame,
            TexId = tex,
            X = x,
            Y = y,
            U = u,
            V = v,
            W = w,
            H = h,
            Color = color,
            Blend = KeepBlend(blend, color),
            ReverseU = (flags & 1) != 0,
            ReverseV = (flags & 2) != 0,
        };
    }

    static SebCell ReadOldCell(ref Reader reader)
    {
        var (frame, tex, u, v, w) = (reader.Short(), reader.Short(), reader.Short(), reader.Short(), reader.Short());
        var (h, x, y, reverseU, reverseV) = (reader.Short(), reader.Short(), reader.Short(), reader.Short(), reader.Short());
        var (blend, color) = (0, -1);
        if (tex < 0)
        {
            // Shapes keep blend and colour where pictures keep their mirroring.
            blend = (reverseU >> 8 & 0xFF) switch { 0x20 => 1, 0x40 => 2, 0x80 => 3, _ => 0 };
            // With reverseU 0x2012 and reverseV 0x3456 the blend is 1 and the colour 0x80123456.
            // The mask on reverseV drops the sign bits that Short extends.
            color = (blend != 0 ? 0x80 : 0xFF) << 24 | (reverseU & 0xFF) << 16 | reverseV & 0xFFFF;
        }
        return new SebCell
        {
            Frame = frame,
            TexId = tex,
            X = x,
            Y = y,
            U = u,
            V = v,
            W = w,
            H = h,
            Color = color,
            Blend = KeepBlend(blend, color),
            ReverseU = tex >= 0 && reverseU != 0,
            ReverseV = tex >= 0 && reverseV != 0,
        };
    }

    /// <summary>Mixing with full opacity is no mixing.</summary>
    static int KeepBlend(int blend, int color) => blend == 1 && color >>> 24 == 0xFF ? 0 : blend;

    void MeasureFrames()
    {
        // flip_ is still 0 here, so Reverse has no part in the stored rectangles; Mirror applies
        // it when they are asked for.
        bounds_ = new Rect[maxFrame_];
        for (var frame = 0; frame < maxFrame_; frame++)
        {
            var (left, top, right, bottom) = (int.MaxValue, int.MaxValue, int.MinValue, int.MinValue);
            for (var layer = 0; layer < layerHeads_.Length; layer++)
            {
                if (GetSpriteLocal(frame, layer) is not { } cell || cell[SP_TEX_ID] is TEXID_NONE or TEXID_HIDELINE or TEXID_HIDERECT)
                    continue;
                left = Math.Min(left, cell[SP_TRANS_X]);
                top = Math.Min(top, cell[SP_TRANS_Y]);
                right = Math.Max(right, cell[SP_TRANS_X] + cell[SP_W]);
                bottom = Math.Max(bottom, cell[SP_TRANS_Y] + cell[SP_H]);
            }
            bounds_[frame] = left == int.MaxValue ? new Rect(0, 0, 0, 0) : new Rect(left, top, right - left, bottom - top);
        }
        bound_ = maxFrame_ == 0 ? new Rect(0, 0, 0, 0) : Union(bounds_);
    }

    void ReadChunk(ReadOnlySpan<byte> chunk)
    {
        // Chunks with another tag are passed over; Read has already stepped past them by their
        // length.
        if (!chunk.StartsWith(PixelRectTag))
            return;
        var reader = new Reader(chunk[PixelRectTag.Length..]);
        var count = reader.Short();
        var rects = new Rect[maxFrame_];
        // With a count of 2 and five frames, frames 0 and 1 come from the chunk and 2 to 4 keep
        // their measured rectangles.
        for (var frame = 0; frame < maxFrame_; frame++)
            rects[frame] = frame < count ? new Rect(reader.Short(), reader.Short(), reader.Short(), reader.Short()) : bounds_[frame];
        pixelBounds_ = rects;
    }
}
