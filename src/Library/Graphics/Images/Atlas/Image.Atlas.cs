namespace VeltaLibrary;

// An image whose pixels lie in an atlas has no texture of its own.
public sealed partial class Image
{
    public enum Result
    {
        Success = 0,
        Failure = 1,

        /// <summary>No place was left.</summary>
        Over = 2,
    }

    /// <summary>The atlas that holds this image or is to hold it, or -1.</summary>
    public int imageAtlasId_ = -1;

    public ImageAtlas.AtlasRegion? atlasRegion_;

    /// <summary>Moves the image into another atlas, or for -1 out of any.</summary>
    public Result SetImageAtlasId(int id)
    {
        var manager = ImageAtlasManager.GetInstance();
        if (!manager.IsEnabled)
            return Result.Failure;

        // Loading would put the image into its atlas on its own, only to be taken out again.
        if (!HasPixels)
            imageAtlasId_ = -1;
        CheckUse();
        manager.AtlasToImage(this);
        imageAtlasId_ = id;
        if (id == -1)
            return Result.Success;
        return image_ == null ? Result.Failure : manager.ImageToAtlas(id, this);
    }

    /// <summary>Gives the image a texture of its own again.</summary>
    internal void TakeBack(int width, int height, ReadOnlySpan<Rgba32> pixels)
    {
        var texture = GameHost.Current.Graphics.CreateTexture(width, height, HostPixelFormat.Argb32);
        texture.Filter = TextureFilter.Point;
        texture.Wrap = TextureWrap.Clamp;
        texture.SetPixels(0, 0, width, height, pixels);
        image_ = texture;
    }
}
