namespace VeltaLibrary;

/// <summary>One loaded resource folder: its images, animations and sounds.</summary>
public partial class ResourceManager
{
    public void Load(byte[] data, int m3dVer) => throw new NotImplementedException();
    public void Load(string directory, int m3dVer) => throw new NotImplementedException();
}
