/*
 * Turns bytes or text into Base64 and back, reporting malformed text as null instead of throwing.
 */
using System.Text;

namespace VeltaLibrary;

public static class Base64
{
    public static string Encode(byte[] bytes) => Convert.ToBase64String(bytes);
    public static string Encode(string str) => Encode(Encoding.UTF8.GetBytes(str));

    /// <summary>Null for a text that is not valid Base64.</summary>
    public static byte[]? Decode(string? str)
    {
        if (str == null)
            return null;
        try
        {
            return Convert.FromBase64String(str);
        }
        catch (FormatException)
        {
            return null;
        }
    }

    /// <summary>
    /// The bytes are the Base64 text itself in UTF-8, not the data to be encoded.
    /// </summary>
    public static byte[]? Decode(byte[] bytes) => Decode(Encoding.UTF8.GetString(bytes));
}
