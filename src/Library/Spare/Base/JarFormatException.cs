namespace VeltaLibrary;

/// <summary>An archive is malformed.</summary>
public class JarFormatException : Exception
{
}
