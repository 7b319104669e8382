namespace VeltaLibrary;

public abstract partial class IApplication
{
    ResourceManager? resource_;

    /// <summary>The program's own pictures and sounds.</summary>
    public ResourceManager? GetResource() => resource_;

    public void SetResource(ResourceManager? resource) => resource_ = resource;
}
