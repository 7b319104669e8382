using System.Globalization;

namespace Town;

/// <summary>Hands out the fields of one table row from left to right. The order of the calls is the layout of the table.</summary>
public sealed class StringArrayStream
{
    const NumberStyles Decimal = NumberStyles.AllowLeadingSign | NumberStyles.AllowLeadingWhite | NumberStyles.AllowTrailingWhite;

    string[] stream_ = [];
    int pos_;

    public StringArrayStream(string text) => Init(text, "\t");

    public StringArrayStream(string text, string separator) => Init(text, separator);

    public void Init(string text, string separator)
    {
        stream_ = text.Length == 0 ? [] : text.Split(separator);
        pos_ = 0;
    }

    public void Close()
    {
        stream_ = [];
        pos_ = 0;
    }

    public void skip() => pos_++;

    public string GetString()
    {
        int column = pos_++;
        if (column >= stream_.Length)
            throw new FormatException($"column {column + 1} is missing, the row has {stream_.Length}");
        return stream_[column];
    }

    public int GetInt()
    {
        string field = GetString();
        return int.TryParse(field, Decimal, CultureInfo.InvariantCulture, out int value) ? value : throw NoNumber(field, 32);
    }

    public short GetShort()
    {
        string field = GetString();
        return short.TryParse(field, Decimal, CultureInfo.InvariantCulture, out short value) ? value : throw NoNumber(field, 16);
    }

    public long GetLong()
    {
        string field = GetString();
        return long.TryParse(field, Decimal, CultureInfo.InvariantCulture, out long value) ? value : throw NoNumber(field, 64);
    }

    /// <summary>The low eight bits of an integer field.</summary>
    public sbyte GetByte() => (sbyte)GetInt();

    /// <summary>Tables write yes as 0 and no as any other number.</summary>
    public bool GetBool() => GetByte() == 0;

    public sbyte[]? GetByteArray() => GetArray(GetByte);
    public int[]? GetIntArray() => GetArray(GetInt);
    public short[]? GetShortArray() => GetArray(GetShort);
    public string[]? GetStringArray() => GetArray(GetString);
    public int[][]? GetIntDoubleArray() => GetArray(() => GetInner(GetInt));
    public short[][]? GetShortDoubleArray() => GetArray(() => GetInner(GetShort));
    public long[][]? GetLongDoubleArray() => GetArray(() => GetInner(GetLong));
    public int[][][]? GetIntTripleArray() => GetArray(() => GetInner(() => GetInner(GetInt)));

    /// <summary>A count, then that many elements; a count below zero stands for no array.</summary>
    T[]? GetArray<T>(Func<T> element)
    {
        int count = GetInt();
        return count < 0 ? null : Fill(count, element);
    }

    T[] GetInner<T>(Func<T> element)
    {
        int count = GetInt();
        return count >= 0 ? Fill(count, element) : throw new FormatException($"column {pos_}: an inner array cannot have {count} elements");
    }

    T[] Fill<T>(int count, Func<T> element)
    {
        if (count == 0)
            return [];
        // Every element takes a field, so a slip in the count fails here instead of asking for gigabytes.
        if (count > stream_.Length - pos_)
            throw new FormatException($"column {pos_}: {count} elements are counted, {stream_.Length - pos_} columns follow");

        var array = new T[count];
        for (int i = 0; i < count; i++)
            array[i] = element();
        return array;
    }

    FormatException NoNumber(string field, int bits) => new($"column {pos_}: \"{field}\" is no {bits}-bit number");
}
