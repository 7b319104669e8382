using System.Text;

namespace VeltaLibrary;

/// <summary>Keeps the atlases by their number, and moves images in and out of them.</summary>
public sealed class ImageAtlasManager
{
    const int DefaultSize = 512;

    static ImageAtlasManager? instance_;

    readonly List<ImageAtlas?> imageAtlas_ = [];

    bool enable_ = true;
    bool isAtlasLoading_;

    /// <summary>While off, images keep their own textures.</summary>
    public bool IsEnabled => enable_;

    /// <summary>Atlases were loaded as finished pictures: images may be cut from them.</summary>
    public bool IsLoadAtlas { get; private set; }

    public static ImageAtlasManager GetInstance() => instance_ ??= new();

    public void SetEnable(bool enable) => enable_ = enable;

    public int GetAtlasCount() => imageAtlas_.Count;

    public ImageAtlas? GetAtlas(int id) => (uint)id < (uint)imageAtlas_.Count ? imageAtlas_[id] : null;

    /// <summary>Makes an empty atlas. The images of an older one of this number get their own textures back.</summary>
    public void CreateImageAtlas(int id, int width, int height, Image.Format format, Image.Filter filterMode)
    {
        if (!enable_)
            return;
        UiThread.Run(() =>
        {
            while (imageAtlas_.Count <= id)
                imageAtlas_.Add(null);
            if (imageAtlas_[id] is { } old)
            {
                if (old.type_ == ImageAtlas.Types.Create)
                {
                    old.AtlasToImages();
                    if (!isAtlasLoading_ && old.HasSize(Image.GetPowerOf2Value(width), Image.GetPowerOf2Value(height))
                        && old.imgAtlas_?.GetImage()?.Format == Image.GetRenderTextureFormat(format))
                    {
                        old.Reset();
                        old.imgAtlas_.SetFilterMode(filterMode);
                        return;
                    }
                }
                old.Dispose();
            }
            imageAtlas_[id] = isAtlasLoading_
                ? ImageAtlas.MakeEmpty(id, width, height)
                : ImageAtlas.CreateImageAtlas(id, width, height, format, filterMode);
        });
    }

    /// <summary>Makes sure that there is an atlas of that size; below 1 any size will do.</summary>
    public void CheckAtlas(int id, int size)
    {
        if (GetAtlas(id) is { } atlas && (size < 1 || atlas.HasSize(size, size)))
            return;
        int length = size < 1 ? DefaultSize : size;
        CreateImageAtlas(id, length, length, Image.Format.ARGB32, Image.Filter.Default);
    }

    public Image.Result ImageToAtlas(int id, Image image)
    {
        try
        {
            return UiThread.Run(() =>
            {
                if (GetAtlas(id) == null)
                    CreateImageAtlas(id, DefaultSize, DefaultSize, Image.Format.ARGB32, Image.Filter.Default);
                if (GetAtlas(id)?.ImageToAtlas(image) is not { } region)
                    return Image.Result.Failure;
                return region.Valid || region.Hint ? Image.Result.Success : Image.Result.Over;
            });
        }
        catch (Exception e)
        {
            if (Config.PRINT)
                Log.Info("ImageToAtlas", e);
            return Image.Result.Failure;
        }
    }

    public void ImageToAtlas(int id, int size, Image?[] images, string? hint) => ImageToAtlas(id, 1, size, images, hint);

    /// <summary>Places many images, and goes on to the next atlas when one is full.</summary>
    /// <param name="max">How many atlases may be filled.</param>
    /// <param name="size">Of each atlas; below 1 for the usual one.</param>
    /// <param name="hint">A saved layout to follow, or null.</param>
    public void ImageToAtlas(int id, int max, int size, Image?[] images, string? hint)
    {
        CheckAtlas(id, size);
        if (hint != null)
            UiThread.Run(() => GetAtlas(id)?.SetHint(hint));

        // The caller's array may be in an order of its own.
        images = [.. images];
        ImageAtlas.SortForAtlas(images);
        var over = PlaceAll(id, images);
        for (int current = id; over.Length > 0;)
        {
            UiThread.Run(() => GetAtlas(current)?.RaiseHeightMap());
            over = PlaceAll(current, over);
            if (over.Length == 0 || ++current > id + max - 1)
                return;
            CheckAtlas(current, size);
            over = PlaceAll(current, over);
        }
    }

    /// <summary>Takes an image out of its atlas; it has its own texture again.</summary>
    public void AtlasToImage(Image image)
    {
        if (image.atlasRegion_ != null)
            UiThread.Run(() => image.atlasRegion_?.Atlas?.AtlasToImage(image));
    }

    public void RemoveAtlas(Image image)
    {
        if (image.atlasRegion_ != null)
            UiThread.Run(() => image.atlasRegion_?.Atlas?.RemoveAtlas(image));
    }

    /// <summary>Packs an atlas anew, or for -1 all of them.</summary>
    public void Compaction(int id)
    {
        if (!enable_)
            return;
        UiThread.Run(() =>
        {
            for (int i = 0; i < imageAtlas_.Count; i++)
                if (id == -1 || i == id)
                    imageAtlas_[i]?.Compaction();
        });
    }

    public void Dispose()
    {
        for (int id = imageAtlas_.Count - 1; id >= 0; id--)
            Dispose(id);
    }

    public void Dispose(int id)
    {
        if (GetAtlas(id) is { } atlas)
            UiThread.Run(() =>
            {
                imageAtlas_[id] = null;
                atlas.Dispose();
            });
    }

    /// <summary>Takes a finished picture as an atlas: the images of its layout are cut from it.</summary>
    public void LoadImageAtlas(int id, Image image, string hint, string[]? excludeFiles)
    {
        if (!enable_)
            return;
        isAtlasLoading_ = true;
        try
        {
            CheckAtlas(id, Image.GetPowerOf2Value(Math.Max(image.GetWidth(), image.GetHeight())));
            UiThread.Run(() => GetAtlas(id)!.Load(image, hint, excludeFiles));
            IsLoadAtlas = true;
        }
        finally
        {
            isAtlasLoading_ = false;
        }
    }

    /// <summary>An image that a loaded atlas holds, or null.</summary>
    public Image? LoadImageFromAtlas(string file, byte[] data)
    {
        foreach (var atlas in imageAtlas_)
            if (atlas is { type_: ImageAtlas.Types.Load } && atlas.LoadImageFromAtlas(file, data) is { } image)
                return image;
        return null;
    }

    /// <summary>Writes all atlases with their layouts into the data folder, to be looked at.</summary>
    public void SavePng()
    {
        string folder = Path.Combine(Storage.GetFolder(Storage.MEDIA_DATAFOLDER)!, "atlas");
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
        foreach (var atlas in imageAtlas_)
            if (atlas is { Count: > 0 })
                SavePng(atlas);
    }

    public void SavePng(int id)
    {
        if (GetAtlas(id) is { Count: > 0 } atlas)
            SavePng(atlas);
    }

    public void SavePng(ImageAtlas atlas) => UiThread.Run(() =>
    {
        string name = "atlas/" + atlas.imgAtlas_!.GetName();
        static void Write(string file, byte[] data) => Storage.Write(Storage.MEDIA_DATAFOLDER, false, file, data);
        Write(name + ".png", atlas.GetPng(true));
        Write(name + "_check.png", atlas.GetPng(false));
        Write(name + ".txt", Encoding.UTF8.GetBytes(atlas.GetHint()));
        string over = string.Join('\n', atlas.Regions.Where(r => !r.Valid).Select(r => r.Image!.GetFullName()));
        if (over.Length > 0)
            Write(name + "_over.txt", Encoding.UTF8.GetBytes(over));
        string twice = string.Join('\n', atlas.Regions.GroupBy(r => $"{r.Image!.GetFullName()} ({r.Width}x{r.Height})").Where(g => g.Count() > 1).Select(g => g.Key));
        if (twice.Length > 0)
            Write(name + "_重複.txt", Encoding.UTF8.GetBytes(twice));
    });

    internal static void ResetForTests() => instance_ = null;

    static Image[] PlaceAll(int id, Image?[] images) =>
        [.. images.OfType<Image>().Where(image => image.SetImageAtlasId(id) == Image.Result.Over)];
}
