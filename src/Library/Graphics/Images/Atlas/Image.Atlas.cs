namespace VeltaLibrary;

public partial class Image
{
    public enum Result
    {
        Success = 0,
        Failure = 1,

        /// <summary>No place was left.</summary>
        Over = 2,
    }

    /// <summary>The atlas that holds this image, or -1.</summary>
    public int imageAtlasId_ = -1;

    public ImageAtlas.AtlasRegion? atlasRegion_;

    /// <summary>Moves the image into another atlas, or for -1 out of any.</summary>
    public Result SetImageAtlasId(int id) => throw new NotImplementedException();
}
