namespace VeltaLibrary;

/// <summary>Keeps the atlases by their number.</summary>
public sealed class ImageAtlasManager
{
    static ImageAtlasManager? instance_;

    bool enable_ = true;

    /// <summary>While set, pixels are gathered and sent to the card once at the end.</summary>
    public bool LockApply { get; set; }

    public bool IsEnabled => enable_;

    /// <summary>Atlases were loaded as finished pictures.</summary>
    public bool IsLoadAtlas { get; private set; }

    public static ImageAtlasManager GetInstance() => instance_ ??= new();

    public void SetEnable(bool enable) => enable_ = enable;

    public void CreateImageAtlas(int id, int width, int height, Image.Format format, Image.Filter filterMode) => throw new NotImplementedException();
    public void CheckAtlas(int id, int size) => throw new NotImplementedException();
    public int GetAtlasCount() => throw new NotImplementedException();
    public ImageAtlas? GetAtlas(int id) => throw new NotImplementedException();
    public Image.Result ImageToAtlas(int id, Image image) => throw new NotImplementedException();
    public void ImageToAtlas(int id, int size, Image[] images, string? hint) => ImageToAtlas(id, 1, size, images, hint);
    public void ImageToAtlas(int id, int max, int size, Image[] images, string? hint) => throw new NotImplementedException();
    public void AtlasToImage(Image image) => throw new NotImplementedException();
    public void RemoveAtlas(Image image) => throw new NotImplementedException();
    public void Compaction(int id) => throw new NotImplementedException();
    public void Dispose() => throw new NotImplementedException();
    public void Dispose(int id) => throw new NotImplementedException();
    public void LoadImageAtlas(int id, Image image, string hint, string[]? excludeFiles) => throw new NotImplementedException();
    public Image? LoadImageFromAtlas(string file, byte[] data) => throw new NotImplementedException();
    public void SavePng() => throw new NotImplementedException();
    public void SavePng(int id) => throw new NotImplementedException();
    public void SavePng(ImageAtlas atlas) => throw new NotImplementedException();
}
