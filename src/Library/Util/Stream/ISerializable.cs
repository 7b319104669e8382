namespace VeltaLibrary;

/// <summary>An object that writes and reads itself in the binary stream format.</summary>
public interface ISerializable
{
    void Serialize(OutputStream stream);

    /// <summary>Reads the object back into this existing one.</summary>
    void Deserialize(InputStream stream);
}
