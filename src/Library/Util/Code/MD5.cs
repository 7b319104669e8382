namespace VeltaLibrary;

public static class MD5
{
    /// <summary>The digest as 32 lower-case hexadecimal digits.</summary>
    public static string GetValue(byte[] buf) => Convert.ToHexStringLower(System.Security.Cryptography.MD5.HashData(buf));
}
