using System.Text;

namespace VeltaLibrary;

/// <summary>
/// A record of a save: numbered child records, integers, longs, texts and byte arrays. Loading fills the lists that are already there,
/// so an older save leaves newer slots at their defaults.
/// </summary>
public class Property : PropertyBase
{
    /// <summary>Records nest a few levels; damaged data must not nest until the stack ends.</summary>
    const int MaxDepth = 64;

    public Property?[]? pros;
    public int[]? ints;
    public long[]? lngs;
    public string?[]? strs;

    public Property() { }

    public Property(Property?[]? pros, int[]? ints, long[]? lngs, string?[]? strs, byte[]?[]? bins)
    {
        SetData(ints);
        SetData(lngs);
        SetData(strs);
        SetData(bins);
        SetData(pros);
    }

    public Property(Property? property)
        : this(property?.pros, property?.ints, property?.lngs, property?.strs, property?.bins) { }

    public void SetData(Property?[]? list) => pros = list == null ? null : Array.ConvertAll(list, p => p == null ? null : new Property(p));
    public void SetData(int[]? list) => ints = (int[]?)list?.Clone();
    public void SetData(long[]? list) => lngs = (long[]?)list?.Clone();
    public void SetData(string?[]? list) => strs = (string?[]?)list?.Clone();
    public void SetData(byte[]?[]? list) => bins = list == null ? null : Array.ConvertAll(list, b => (byte[]?)b?.Clone());

    public override byte[] ToByteArray()
    {
        var os = new ByteArrayOutputStream((int)Math.Min(GetLength(), Array.MaxLength));
        ToByteArray(os);
        return os.TakeByteArray();
    }

    /// <summary>The bytes of the whole record.</summary>
    long GetLength()
    {
        long length = 4 + TYPE_END * 8 + 4L * Size(TYPE_INT) + 8L * Size(TYPE_LNG);
        foreach (var child in pros ?? [])
            length += 4 + child!.GetLength();
        foreach (string? text in strs ?? [])
            length += 4 + Encoding.UTF8.GetByteCount(text ?? "");
        foreach (byte[]? data in bins ?? [])
            length += 4 + (data?.Length ?? 0);
        return length;
    }

    public void ToByteArray(OutputStream os) => Write(os, () => Write(os, TYPE_BIN));

    /// <summary>The whole record with byte arrays that are made in their place: a large one is nowhere else in memory.</summary>
    /// <param name="pack">Writes the byte array of a number. It changes none of the record's other values.</param>
    public void ToByteArray(ByteArrayOutputStream os, Action<int, ByteArrayOutputStream> pack) => Write(os, () =>
    {
        for (int id = 0; id < Size(TYPE_BIN); id++)
        {
            long start = os.Size();
            StreamUtil.WriteInt(os, 0);
            pack(id, os);
            // The length is known only now.
            os.PutInt(start, (int)(os.Size() - start) - sizeof(int));
        }
    });

    void Write(OutputStream os, Action writeBins)
    {
        StreamUtil.WriteInt(os, GetTypeNum());
        for (int type = 0; type < TYPE_END; type++)
        {
            StreamUtil.WriteInt(os, type);
            StreamUtil.WriteInt(os, Size(type));
            if (type == TYPE_BIN)
                writeBins();
            else
                Write(os, type);
        }
    }

    /// <summary>The number of values of one section.</summary>
    public int Size(int type) => type switch
    {
        TYPE_PRO => pros?.Length ?? 0,
        TYPE_INT => ints?.Length ?? 0,
        TYPE_LNG => lngs?.Length ?? 0,
        TYPE_STR => strs?.Length ?? 0,
        TYPE_BIN => bins?.Length ?? 0,
        _ => 0,
    };

    /// <summary>The values of one section, without its head.</summary>
    public void Write(OutputStream os, int type)
    {
        if (Size(type) == 0)
            return;
        switch (type)
        {
            case TYPE_PRO:
                foreach (var child in pros!)
                    StreamUtil.Write(os, child!.ToByteArray(), true);
                break;
            case TYPE_INT:
                foreach (int value in ints!)
                    StreamUtil.WriteInt(os, value);
                break;
            case TYPE_LNG:
                foreach (long value in lngs!)
                    StreamUtil.WriteLong(os, value);
                break;
            case TYPE_STR:
                // One absent text must not cost the player the whole save: it is kept as an empty one.
                foreach (string? text in strs!)
                    StreamUtil.Write(os, Encoding.UTF8.GetBytes(text ?? ""), true);
                break;
            case TYPE_BIN:
                foreach (byte[]? data in bins!)
                    StreamUtil.Write(os, data, true);
                break;
        }
    }

    public void Load(byte[] data)
    {
        ArgumentNullException.ThrowIfNull(data);
        using var stream = new ByteArrayInputStream(data);
        Load(stream);
    }

    public void Load(InputStream stream) => Load(stream, false, 0);

    /// <summary>As <see cref="Load(byte[])"/>, but data may end before any section.</summary>
    public void Load_iOS_OLD(byte[] data)
    {
        ArgumentNullException.ThrowIfNull(data);
        using var stream = new ByteArrayInputStream(data);
        Load_iOS_OLD(stream);
    }

    public void Load_iOS_OLD(InputStream stream) => Load(stream, true, 0);

    public void DisposeBin()
    {
        if (bins != null)
            Array.Fill(bins, []);
    }

    public override Property ToProperty() => new(this);

    void Load(InputStream stream, bool mayEnd, int depth)
    {
        if (depth > MaxDepth)
            throw new InvalidDataException($"records nest deeper than {MaxDepth}");
        int sections = StreamUtil.ReadInt(stream);
        for (int i = 0; i < sections; i++)
        {
            if (mayEnd && stream.Available() <= 0)
                return;
            int type = StreamUtil.ReadInt(stream);
            int count = StreamUtil.ReadInt(stream);
            switch (type)
            {
                case TYPE_PRO: LoadChildren(stream, count, mayEnd, depth); break;
                case TYPE_INT: Fill(stream, ref ints, count, 4, StreamUtil.ReadInt); break;
                case TYPE_LNG: Fill(stream, ref lngs, count, 8, StreamUtil.ReadLong); break;
                case TYPE_STR: LoadTexts(stream, count); break;
                case TYPE_BIN: Fill(stream, ref bins, count, 4, s => StreamUtil.Read(s, true)); break;
            }
        }
    }

    void LoadChildren(InputStream stream, int count, bool mayEnd, int depth)
    {
        pros ??= NewList<Property?>(stream, count, 4);
        for (int i = 0; i < count; i++)
        {
            byte[] data = StreamUtil.Read(stream, true) ?? throw new InvalidDataException("an absent child record");
            bool wanted = i < pros.Length;
            var child = wanted ? new Property(pros[i]) : new Property();
            using var inner = new ByteArrayInputStream(data);
            child.Load(inner, mayEnd, depth + 1);
            if (wanted)
                pros[i] = child;
        }
    }

    void LoadTexts(InputStream stream, int count)
    {
        strs ??= NewList<string?>(stream, count, 4);
        for (int i = 0; i < count; i++)
        {
            byte[]? data = StreamUtil.Read(stream, true);
            if (i < strs.Length)
                strs[i] = StringUtil.GetString(data!);
        }
    }

    static void Fill<T>(InputStream stream, [NotNull] ref T[]? list, int count, int width, Func<InputStream, T> read)
    {
        list ??= NewList<T>(stream, count, width);
        for (int i = 0; i < count; i++)
        {
            T value = read(stream);
            if (i < list.Length)
                list[i] = value;
        }
    }

    /// <summary>Refuses a count that the data cannot hold before taking memory for it.</summary>
    static T[] NewList<T>(InputStream stream, int count, int width)
    {
        long left = stream.Remaining;
        if (left >= 0 && (long)count * width > left)
            throw EOFException.Short((long)count * width, left);
        return new T[count];
    }
}
