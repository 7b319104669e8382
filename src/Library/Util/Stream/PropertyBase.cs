/*
 * Numbers the sections of a record and holds its byte arrays. Property writes these numbers into
 * the data and picks sections by them on loading, so changing one makes existing data read
 * wrongly.
 */
namespace VeltaLibrary;

public abstract class PropertyBase
{
    public const int TYPE_PRO = 0;
    public const int TYPE_INT = 1;
    public const int TYPE_LNG = 2;
    public const int TYPE_STR = 3;
    public const int TYPE_BIN = 4;
    /// <summary>
    /// One above the last section number, so it also serves as their count.
    /// </summary>
    public const int TYPE_END = 5;

    public byte[]?[]? bins;

    public abstract byte[] ToByteArray();
    public abstract PropertyBase ToProperty();

    public int GetTypeNum() => TYPE_END;

    public string? GetTypeTag(int type) => type switch
    {
        TYPE_PRO => "pro",
        TYPE_INT => "int",
        TYPE_LNG => "lng",
        TYPE_STR => "str",
        TYPE_BIN => "bin",
        _ => null,
    };
}
