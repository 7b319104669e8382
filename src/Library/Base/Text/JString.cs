/*
 * Turns bytes and values into strings, with a Shift_JIS reader of its own beside the runtime's
 * encodings. The New overloads send Shift_JIS to GetSJIS and other names to a runtime encoding.
 * GetSJIS joins bytes into codes and asks GetUnicode for each, which searches a table that is
 * built from code page 932 at first use and then shared. The ValueOf overloads format numbers by
 * the invariant culture, so the device's language does not change them.
 */
using System.Globalization;
using System.Text;

namespace VeltaLibrary;

/// <summary>Makes texts from bytes and values.</summary>
public static class JString
{
    static readonly byte[] byteOrderMark_ = [0xEF, 0xBB, 0xBF];

    /// <summary>
    /// The Shift_JIS characters, in ranges by ascending code: first code, last code, then a character for every code between.
    /// </summary>
    static readonly Lazy<ushort[][]> SJIS_UNICODE = new(CreateShiftJisTable);

    internal static ushort[][] ShiftJisRanges => SJIS_UNICODE.Value;

    public static string New() => string.Empty;

    /// <summary>Reads UTF-8 and skips a byte-order mark.</summary>
    public static string New(byte[] bytes) => Decode(bytes, Encoding.UTF8);

    /// <summary>Reads a part as UTF-8. A byte-order mark stays.</summary>
    public static string New(byte[] bytes, int off, int len) => Encoding.UTF8.GetString(bytes, off, len);

    /// <summary>
    /// A byte-order mark is skipped only on the Decode path; GetSJIS reads every byte as text.
    /// </summary>
    public static string New(byte[] bytes, string enc) =>
        IsShiftJis(enc) ? GetSJIS(bytes, 0, bytes.Length) : Decode(bytes, GetEncoding(enc));

    public static string New(byte[] bytes, int off, int len, string enc) =>
        IsShiftJis(enc) ? GetSJIS(bytes, off, len) : GetEncoding(enc).GetString(bytes, off, len);

    public static string New(string value) => new(value.AsSpan());

    public static string ValueOf(int i) => i.ToString(CultureInfo.InvariantCulture);

    public static string ValueOf(long l) => l.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Gives the .NET spelling with a capital, not "true" and "false" as Java does.
    /// </summary>
    public static string ValueOf(bool b) => b ? "True" : "False";

    public static string ValueOf(char c) => c.ToString();

    public static string ValueOf(char[] data) => new(data, 0, data.Length);

    public static string ValueOf(char[] data, int offset, int count) => new(data, offset, count);

    public static string ValueOf(double d) => d.ToString(CultureInfo.InvariantCulture);

    public static string ValueOf(float f) => f.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// A null reference becomes the word "null", but an object whose ToString returns null becomes
    /// an empty text.
    /// </summary>
    public static string ValueOf(object? obj) => obj is null ? "null" : obj.ToString() ?? string.Empty;

    /// <summary>Reads Shift_JIS. Codes without a character become U+0000.</summary>
    public static string GetSJIS(byte[] sjis_bytes, int offset, int length)
    {
        // Subtracting instead of adding offset and length keeps the test from overflowing. An
        // offset beyond the array makes the difference negative, so even length 0 is refused.
        if (offset < 0 || length < 0 || length > sjis_bytes.Length - offset)
            throw new ArgumentOutOfRangeException(nameof(length), length, "The range leaves the array.");

        var text = new StringBuilder(length);
        int end = offset + length;
        for (int i = offset; i < end; i++)
        {
            int code = sjis_bytes[i];
            // These lead bytes take a second byte: 0x82 0xA0 becomes code 0x82A0, あ. Other bytes
            // are codes by themselves, among them the half-width katakana from 0xA1 to 0xDF.
            if (code is (>= 0x81 and <= 0x9F) or (>= 0xE0 and <= 0xEA))
            {
                // A caller that reads in pieces must cut between characters: a lead byte at the
                // end of the range throws, even if the array goes on.
                if (++i >= end)
                    throw new ArgumentOutOfRangeException(nameof(length), length, "The text ends in the middle of a character.");

                code = (code << 8) | sjis_bytes[i];
            }

            text.Append(GetUnicode(code));
        }

        return text.ToString();
    }

    /// <summary>The character of one Shift_JIS code, U+0000 when it has none.</summary>
    public static char GetUnicode(int sjis)
    {
        // A binary search, which needs the ranges ascending and without overlap. The characters
        // start at index 2, after the two bounds: in the range from 0x01 to 0x7F, code 0x41 is
        // found at 0x41 - 1 + 2 = 66, which holds 'A'.
        ushort[][] ranges = SJIS_UNICODE.Value;
        int low = 0;
        int high = ranges.Length - 1;
        while (low <= high)
        {
            int middle = (low + high) / 2;
            ushort[] range = ranges[middle];
            if (sjis < range[0])
                high = middle - 1;
            else if (sjis > range[1])
                low = middle + 1;
            else
                return (char)range[sjis - range[0] + 2];
        }

        return '\0';
    }

    /// <summary>
    /// Only this exact spelling takes the short way; others are looked up by name, and a name that
    /// nobody knows throws.
    /// </summary>
    internal static Encoding GetEncoding(string enc) =>
        enc == "UTF-8" ? Encoding.UTF8 : FindEncoding(enc);

    // Apart from its caller, which would load all code pages to read plain texts.
    [MethodImpl(MethodImplOptions.NoInlining)]
    static Encoding FindEncoding(string enc) => CodePagesEncodingProvider.Instance.GetEncoding(enc) ?? Encoding.GetEncoding(enc);

    static bool IsShiftJis(string enc) => enc.Equals("Shift_JIS", StringComparison.OrdinalIgnoreCase);

    static string Decode(byte[] bytes, Encoding encoding)
    {
        // The UTF-8 mark is looked for whatever the encoding is; with bytes of another encoding,
        // the same three at the start are dropped too.
        int skipped = bytes.AsSpan().StartsWith(byteOrderMark_) ? byteOrderMark_.Length : 0;
        return encoding.GetString(bytes, skipped, bytes.Length - skipped);
    }

    // The runtime carries code page 932: reading it once is cheaper than seven thousand numbers in the source.
    static ushort[][] CreateShiftJisTable()
    {
        // The replacement is U+0000, which the loop takes for "no character"; a visible substitute
        // such as '?' would enter the table as if it were real.
        Encoding codePage = CodePagesEncodingProvider.Instance.GetEncoding(932, EncoderFallback.ExceptionFallback, new DecoderReplacementFallback("\0"))!;
        var ranges = new List<ushort[]>();
        var characters = new List<ushort>();
        Span<byte> bytes = stackalloc byte[2];
        Span<char> decoded = stackalloc char[4];
        int first = 0;
        // Goes one code past the last row: 0xEB00 is no character code, so that step closes a
        // range still open at 0xEAFF.
        for (int code = 1; code <= 0xEAFF + 1; code++)
        {
            int character = 0;
            if (IsCharacterCode(code))
            {
                bytes[0] = (byte)(code >> 8);
                bytes[1] = (byte)code;
                // A single-byte code is decoded from the second byte alone; a leading zero would
                // count as a character of its own.
                int count = codePage.GetChars(code > 0xFF ? bytes : bytes[1..], decoded);
                character = count == 1 ? decoded[0] : GetSecondCode(code);
            }

            if (character != 0)
            {
                if (characters.Count == 0)
                    first = code;

                characters.Add((ushort)character);
            }
            else if (characters.Count > 0)
            {
                // The current code has no character, so the range ended one before it. At 0x80
                // this stores 0x01, 0x7F and 127 characters. The spread copies the list, which can
                // then be cleared for the next range.
                ranges.Add([(ushort)first, (ushort)(code - 1), .. characters]);
                characters.Clear();
            }
        }

        return [.. ranges];
    }

    // Nine signs of mathematics have two codes; the runtime reads only the first.
    static int GetSecondCode(int code) => code switch
    {
        0x8790 => '≒',
        0x8791 => '≡',
        0x8792 => '∫',
        0x8795 => '√',
        0x8796 => '⊥',
        0x8797 => '∠',
        0x879A => '∵',
        0x879B => '∩',
        0x879C => '∪',
        _ => 0,
    };

    /// <summary>
    /// Keeps the table to single bytes and to rows whose lead byte GetSJIS accepts. Rows 0x85 and
    /// 0x86 are left out, so GetSJIS still consumes both bytes of such a code but yields U+0000.
    /// </summary>
    static bool IsCharacterCode(int code) =>
        code <= 0xFF
            ? code is <= 0x7F or (>= 0xA1 and <= 0xDF)
            : (code >> 8) is (>= 0x81 and <= 0x84) or (>= 0x87 and <= 0x9F) or (>= 0xE0 and <= 0xEA);
}
