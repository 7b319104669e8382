namespace VeltaLibrary;

/// <summary>One large texture that holds the pixels of many images, so that they are drawn from one texture. UI thread only.</summary>
public sealed partial class ImageAtlas : IDisposable
{
    public enum Types
    {
        /// <summary>Made empty and filled by packing.</summary>
        Create = 0,

        /// <summary>Loaded as a finished picture.</summary>
        Load = 1,
    }

    public readonly int id_;
    public Types type_;
    public Image? imgAtlas_;

    readonly Dictionary<Image, AtlasRegion> regions_ = [];
    bool change_;

    ImageAtlas(int id, int width, int height)
    {
        id_ = id;
        (width_, height_) = (width, height);
        heightMap_ = new HeightPoint[width];
        for (int x = 0; x < width; x++)
            heightMap_[x] = new(x, 0);
        bspMap_ = new List<AtlasRegion>[height / BSP_HEIGHT][];
        for (int row = 0; row < bspMap_.Length; row++)
        {
            bspMap_[row] = new List<AtlasRegion>[width / BSP_WIDTH];
            for (int column = 0; column < bspMap_[row].Length; column++)
                bspMap_[row][column] = [];
        }
    }

    public int Count => regions_.Count;

    public Image? GetImage() => imgAtlas_;

    /// <summary>Sizes grow to powers of two.</summary>
    public static ImageAtlas CreateImageAtlas(int id, int width, int height, Image.Format format, Image.Filter filterMode)
    {
        var atlas = MakeEmpty(id, width, height);
        var texture = GameHost.Current.Graphics.CreateTexture(atlas.width_, atlas.height_, Image.GetRenderTextureFormat(format));
        texture.Wrap = TextureWrap.Clamp;
        atlas.imgAtlas_ = new Image(texture) { name_ = "ImageAtlas" + id };
        atlas.imgAtlas_.SetFilterMode(filterMode);
        atlas.imgAtlas_.EraseColor(0);
        return atlas;
    }

    /// <summary>Without a texture, which a picture is to bring.</summary>
    internal static ImageAtlas MakeEmpty(int id, int width, int height) => new(id, Image.GetPowerOf2Value(width), Image.GetPowerOf2Value(height));

    internal bool HasSize(int width, int height) => width_ == width && height_ == height;

    /// <summary>Places an image, if it has no place here yet.</summary>
    public AtlasRegion ImageToAtlas(Image image) => regions_.TryGetValue(image, out var region) ? region : Pack(image, 0, 0);

    /// <summary>Takes an image out. Its place is free, and its pixels are gone.</summary>
    public void RemoveAtlas(Image image)
    {
        if (!regions_.Remove(image, out var region))
            return;
        if (region.Valid)
        {
            // A place from a saved layout stays kept for its image.
            if (!region.Hint)
            {
                UnregistBSP(region);
                var space = new AtlasRegion { X = region.X, Y = region.Y, Width = region.Width, Height = region.Height, Valid = true };
                spaces_.Add(space);
                RegistBSP(space);
            }

            // A finished picture is kept whole: its images can be cut from it again.
            if (type_ == Types.Create)
                imgAtlas_?.Clear(region.X, region.Y, region.Width, region.Height, 0);
            change_ = true;
        }
        region.Dispose();
        image.imageAtlasId_ = -1;
    }

    /// <summary>Takes an image out and gives it a texture of its own again.</summary>
    public void AtlasToImage(Image image)
    {
        if (image.IsDisposed || !regions_.TryGetValue(image, out var region))
            return;
        if (region.Valid && image.GetImage() == null && ReadRegion(region) is { } pixels)
            image.TakeBack(region.Width, region.Height, pixels);
        RemoveAtlas(image);
    }

    public void AtlasToImages()
    {
        foreach (var image in regions_.Keys.ToArray())
            AtlasToImage(image);
    }

    /// <summary>Forgets all images; a saved layout stays.</summary>
    public void Reset()
    {
        foreach (var region in regions_.Values)
            region.Dispose();
        regions_.Clear();
        ClearPlaces();
        ApplyHint();
        change_ = false;
    }

    public void Dispose()
    {
        (hintRegions_, hintHeightMap_) = (null, null);
        if (type_ == Types.Create && IApplication.GetCurrentApp()?.IsTermination() != true)
            AtlasToImages();
        Reset();
        imgAtlas_?.Dispose();
        imgAtlas_ = null;
        type_ = Types.Create;
    }

    /// <summary>Packs all images anew, the largest first, if anything has changed.</summary>
    public void Compaction()
    {
        if (!change_ || imgAtlas_ == null)
            return;
        var regions = regions_.Values.OrderByDescending(r => r.Width + (100 * r.Height)).ToArray();
        try
        {
            foreach (var region in regions)
                region.Pixels = region.Valid ? ReadRegion(region) : region.Image!.GetNativePixels(0, 0, region.Width, region.Height);
            foreach (var region in regions)
                region.Valid = false;
            ClearPlaces();
            ApplyHint();
            imgAtlas_.EraseColor(0);
            foreach (var region in regions)
                Pack(region, false);
            if (regions.Any(r => !r.Valid))
            {
                RaiseHeightMap();
                foreach (var region in regions)
                    if (!region.Valid)
                        Pack(region, true);
            }
            change_ = false;
        }
        catch (OutOfMemoryException)
        {
            if (Config.PRINT)
                Log.Info("ImageAtlas.Compaction : OutOfMemory");
        }
        finally
        {
            foreach (var region in regions)
                KeepPixels(region);
        }
    }

    public void GetAtlasInfo(out int totalPixels, out int usedPixels, out int fragmentPixels, out int totalImages, out int atlasImages)
    {
        totalPixels = width_ * height_;
        usedPixels = regions_.Values.Where(r => r.Valid).Sum(r => r.Width * r.Height);
        fragmentPixels = spaces_.Sum(s => s.Width * s.Height);
        totalImages = regions_.Count;
        atlasImages = regions_.Values.Count(r => r.Valid);
    }

    /// <summary>Orders images for packing: high ones first, then wide ones.</summary>
    public static void SortForAtlas(Image?[] images)
    {
        static int GetKey(Image? image) => image == null || image.imageAtlasId_ == -1 ? 0 : image.GetWidth() + (100 * image.GetHeight());
        images.OrderByDescending(GetKey).ToArray().CopyTo(images, 0);
    }

    public byte[] GetPng() => GetPng(false);

    /// <param name="trim">Only the part that is in use.</param>
    public byte[] GetPng(bool trim)
    {
        var used = regions_.Values.Where(r => r.Valid).ToArray();
        if (trim && used.Length > 0)
        {
            int width = used.Max(r => r.X + r.Width), height = used.Max(r => r.Y + r.Height);
            if (imgAtlas_!.GetNativePixels(0, 0, width, height) is { } pixels)
                return GameHost.Current.Images.EncodePng(width, height, pixels);
        }
        return NexaUtil.EncodeToPNG(imgAtlas_!.GetImage()!);
    }

    internal IEnumerable<AtlasRegion> Regions => regions_.Values;

    Rgba32[]? ReadRegion(AtlasRegion region) => imgAtlas_?.GetNativePixels(region.X, region.Y, region.Width, region.Height);

    /// <summary>An image that found no place gets its pixels back.</summary>
    static void KeepPixels(AtlasRegion region)
    {
        if (!region.Valid && region is { Pixels: { } pixels, Image: { } image } && image.GetImage() == null)
            image.TakeBack(region.Width, region.Height, pixels);
        region.Pixels = null;
    }
}
