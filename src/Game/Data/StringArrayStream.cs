using System.Globalization;

namespace Town;

/// <summary>Hands out the fields of one table row from left to right. The order of the calls is the layout of the table.</summary>
public sealed class StringArrayStream
{
    const NumberStyles Decimal = NumberStyles.AllowLeadingSign | NumberStyles.AllowLeadingWhite | NumberStyles.AllowTrailingWhite;

    /// <summary>Where each field of the text begins, and after them where one more would. Only fields that stay texts become texts of their own.</summary>
    int[] stream_ = new int[64];
    string text_ = "";
    int separatorLength_;
    int count_;
    int pos_;

    /// <summary>An empty row; <see cref="Init"/> fills it.</summary>
    public StringArrayStream() { }

    public StringArrayStream(string text) => Init(text, "\t");

    public StringArrayStream(string text, string separator) => Init(text, separator);

    public void Init(string text, string separator)
    {
        ArgumentException.ThrowIfNullOrEmpty(separator);
        (text_, separatorLength_, count_, pos_) = (text, separator.Length, 0, 0);
        for (int start = 0; text.Length > 0 && start <= text.Length;)
        {
            if (count_ + 1 == stream_.Length)
                Array.Resize(ref stream_, 2 * stream_.Length);
            stream_[count_++] = start;
            int end = separator.Length == 1 ? text.IndexOf(separator[0], start) : text.IndexOf(separator, start, StringComparison.Ordinal);
            stream_[count_] = start = (end < 0 ? text.Length : end) + separator.Length;
        }
    }

    public void Close()
    {
        text_ = "";
        count_ = pos_ = 0;
    }

    public void skip() => pos_++;

    public string GetString() => GetField().ToString();

    ReadOnlySpan<char> GetField()
    {
        int column = pos_++;
        return column < count_
            ? text_.AsSpan(stream_[column]..(stream_[column + 1] - separatorLength_))
            : throw new FormatException($"column {column + 1} is missing, the row has {count_}");
    }

    public int GetInt()
    {
        var field = GetField();
        return int.TryParse(field, Decimal, CultureInfo.InvariantCulture, out int value) ? value : throw NoNumber(field, 32);
    }

    public short GetShort()
    {
        var field = GetField();
        return short.TryParse(field, Decimal, CultureInfo.InvariantCulture, out short value) ? value : throw NoNumber(field, 16);
    }

    public long GetLong()
    {
        var field = GetField();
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
        if (count > count_ - pos_)
            throw new FormatException($"column {pos_}: {count} elements are counted, {count_ - pos_} columns follow");

        var array = new T[count];
        for (int i = 0; i < count; i++)
            array[i] = element();
        return array;
    }

    FormatException NoNumber(ReadOnlySpan<char> field, int bits) => new($"column {pos_}: \"{field}\" is no {bits}-bit number");
}
