/*
 * Turns URL query text back into plain text. Escaped and plain stretches are gathered as bytes and
 * decoded together at the end, because one character may be spread over several escapes, as in
 * %E3%81%82.
 */
using System.Globalization;
using System.Text;

namespace VeltaLibrary;

public static class URLDecoder
{
    public static string Decode(string s) => Decode(s, "UTF-8");

    public static string Decode(string s, string enc)
    {
        Encoding encoding = JString.GetEncoding(enc);
        var bytes = new MemoryStream(s.Length);
        for (int i = 0; i < s.Length; i++)
        {
            if (s[i] == '%')
            {
                if (i + 2 >= s.Length)
                    throw new ArgumentOutOfRangeException(nameof(s), "The text ends in the middle of an escaped byte.");

                bytes.WriteByte(byte.Parse(s.AsSpan(i + 1, 2), NumberStyles.HexNumber, CultureInfo.InvariantCulture));
                i += 2;
                continue;
            }

            // Takes the whole run up to the next escape, so that both halves of a surrogate pair
            // reach GetBytes together.
            int plain = i;
            while (i + 1 < s.Length && s[i + 1] != '%')
                i++;

            bytes.Write(encoding.GetBytes(s[plain..(i + 1)].Replace('+', ' ')));
        }

        return encoding.GetString(bytes.GetBuffer(), 0, (int)bytes.Length);
    }
}
