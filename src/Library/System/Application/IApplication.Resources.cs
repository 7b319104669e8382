namespace VeltaLibrary;

public abstract partial class IApplication
{
    /// <summary>The library's own pictures and sounds.</summary>
    public ResourceManager? GetResource() => Veltalib.resource;
}
