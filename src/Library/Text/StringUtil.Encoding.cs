/*
 * Guesses how text bytes are encoded and decodes them. GetCode tries strict decodings through
 * IsClean, then looks for telling bytes, and at last orders the two candidates by ScoreUtf8 and
 * ScoreShiftJis. GetString turns that answer into text and falls back to DecodeUtf8. Nothing is
 * kept between calls.
 */
using System.Text;

namespace VeltaLibrary;

public static partial class StringUtil
{
    const char Undecodable = '\uFFFD';

    static readonly byte[][] jisEscapes_ =
    [
        [0x1B, (byte)'$', (byte)'@'], [0x1B, (byte)'$', (byte)'B'], [0x1B, (byte)'(', (byte)'B'], [0x1B, (byte)'(', (byte)'I'],
        [0x1B, (byte)'(', (byte)'J'], [0x1B, (byte)'$', (byte)'(', (byte)'D'], [0x1B, (byte)'&', (byte)'@', 0x1B, (byte)'$', (byte)'B'],
    ];

    /// <summary>Guesses the encoding of text bytes; null for binary data.</summary>
    public static string? GetCode(byte[] bytes)
    {
        if (bytes.Length == 0)
            return "UTF-8";
        if (IsClean(bytes, "UTF-8", false))
            return "UTF-8";
        if (IsClean(bytes, "Shift_JIS", false))
            return "Shift_JIS";

        // Reached when neither decoding was clean. A zero followed by a byte below 0x80, as in 00
        // 41, is taken for a 16-bit unit. This has to run before the next loop, where a zero means
        // binary data.
        for (var i = 0; i + 1 < bytes.Length; i++)
            if (bytes[i] == 0 && bytes[i + 1] < 0x80)
                return "UTF-16";
        var plain = true;
        foreach (var value in bytes)
        {
            if (value is <= 0x06 or 0x7F or 0xFF)
                return null;
            plain &= value is not 0x1B and < 0x80;
        }
        if (plain)
            return "ASCII";
        foreach (var escape in jisEscapes_)
            if (bytes.AsSpan().IndexOf(escape) >= 0)
                return "JIS";

        // Scores become multiples of 10, so the extra 1 decides only a tie: 4 against 4 turns into
        // 40 against 41.
        var (utf8, shiftJis) = (ScoreUtf8(bytes) * 10, ScoreShiftJis(bytes) * 10);
        if (Config.APPLI_TYPE is 2 or 3 or 4)
            utf8++;
        else
            shiftJis++;
        string[] order = utf8 >= shiftJis ? ["UTF-8", "Shift_JIS"] : ["Shift_JIS", "UTF-8"];
        // Unlike the two calls at the top, this one also accepts bytes that decode to an empty
        // text. Null when neither encoding passes.
        return Array.Find(order, code => IsClean(bytes, code, true));
    }

    static bool IsClean(byte[] bytes, string encoding, bool emptyCounts)
    {
        try
        {
            var text = JString.New(bytes, encoding);
            if (text.Length == 0)
                return emptyCounts;
            // Shift_JIS codes without a character come out as zeros.
            return !text.Contains(Undecodable) && (!text.Contains('\0') || Array.IndexOf(bytes, (byte)0) >= 0);
        }
        catch (ArgumentOutOfRangeException)
        {
            return false;   // The bytes end in the middle of a character.
        }
    }

    /// <summary>
    /// Adds 2 for a lead byte with a fitting trail byte and steps over the trail, so that it is not
    /// read as the next lead.
    /// </summary>
    static int ScoreShiftJis(byte[] bytes)
    {
        var score = 0;
        for (var i = 0; i + 1 < bytes.Length; i++)
        {
            if (bytes[i] is (>= 0x81 and <= 0x9F) or (>= 0xE0 and <= 0xFC) && bytes[i + 1] is (>= 0x40 and <= 0x7E) or (>= 0x80 and <= 0xFC))
            {
                score += 2;
                i++;
            }
        }
        return score;
    }

    /// <summary>
    /// E3 81 82 scores 3 here but 2 as Shift_JIS, where E3 81 is a pair and 82 is left alone.
    /// </summary>
    static int ScoreUtf8(byte[] bytes)
    {
        var score = 0;
        for (var i = 0; i + 1 < bytes.Length; i++)
        {
            if (bytes[i] is >= 0xC0 and <= 0xDF && IsTail(i + 1))
            {
                score += 2;
                i++;
            }
            else if (bytes[i] is >= 0xE0 and <= 0xEF && IsTail(i + 1) && IsTail(i + 2))
            {
                score += 3;
                i += 2;
            }
        }
        return score;

        bool IsTail(int index) => index < bytes.Length && bytes[index] is >= 0x80 and <= 0xBF;
    }

    /// <summary>Decodes text of unknown encoding; what cannot be told is read as UTF-8.</summary>
    public static string GetString(byte[] bytes)
    {
        var code = GetCode(bytes);
        if (code is not null and not "UTF-8")
        {
            // ArgumentOutOfRangeException is an ArgumentException too, so bytes that break off
            // inside a character also end up in DecodeUtf8.
            try
            {
                return JString.New(bytes, code);
            }
            catch (ArgumentException)
            {
                // An encoding that this machine does not know.
            }
        }
        return DecodeUtf8(bytes);
    }
}
