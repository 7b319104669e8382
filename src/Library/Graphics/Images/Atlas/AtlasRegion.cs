namespace VeltaLibrary;

public sealed partial class ImageAtlas
{
    /// <summary>A rectangle of an atlas: an image's place, or one that a removed image has left free.</summary>
    public sealed class AtlasRegion : IDisposable
    {
        public ImageAtlas? Atlas;
        public Image? Image;
        public int X;
        public int Y;
        public int Width;
        public int Height;

        /// <summary>The image's pixels while they are being moved, the bottom row first.</summary>
        public Rgba32[]? Pixels;

        /// <summary>The pixels lie in the atlas at this place.</summary>
        public bool Valid;

        /// <summary>The place comes from a saved layout.</summary>
        public bool Hint;

        public int AlphaType = -1;

        public bool IsValid() => Valid;

        /// <summary>Takes the image and the atlas apart.</summary>
        public void Dispose()
        {
            if (Image != null)
                Image.atlasRegion_ = null;
            Pixels = null;
            Valid = Hint = false;
            Atlas = null;
            Image = null;
        }
    }
}
