namespace VeltaLibrary;

/// <summary>One large texture that holds the pixels of many images.</summary>
public sealed partial class ImageAtlas
{
    public enum Types
    {
        Create = 0,
        Load = 1,
    }

    public int id_;
    public Types type_;
    public Image? imgAtlas_;

    public Image? GetImage() => imgAtlas_;
}
