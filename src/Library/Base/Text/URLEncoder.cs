using System.Text;

namespace VeltaLibrary;

/// <summary>Writes the values of server queries: every character but five becomes its escaped bytes, letters and digits included.</summary>
public static class URLEncoder
{
    public static string Encode(string s) => Encode(s, "UTF-8");

    public static string Encode(string s, string enc)
    {
        Encoding encoding = JString.GetEncoding(enc);
        var text = new StringBuilder(s.Length * 3);
        Span<byte> bytes = stackalloc byte[16];
        for (int i = 0; i < s.Length; i++)
        {
            char ch = s[i];
            if (ch is '*' or '-' or '.' or '_')
            {
                text.Append(ch);
                continue;
            }

            if (ch == ' ')
            {
                text.Append('+');
                continue;
            }

            // Two halves of one character belong together, else a server reads two replacement characters.
            int units = char.IsHighSurrogate(ch) && i + 1 < s.Length && char.IsLowSurrogate(s[i + 1]) ? 2 : 1;
            int count = encoding.GetBytes(s.AsSpan(i, units), bytes);
            i += units - 1;
            foreach (byte each in bytes[..count])
                text.Append('%').Append(each.ToString("X2"));
        }

        return text.ToString();
    }
}
