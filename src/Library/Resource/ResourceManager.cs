namespace VeltaLibrary;

/// <summary>One loaded resource folder: images, sprite animations and sounds by number.</summary>
public partial class ResourceManager
{
}
