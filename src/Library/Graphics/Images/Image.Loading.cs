namespace VeltaLibrary;

// Textures exist while they are drawn: an image with a source builds its texture on the first draw
// and gives it up when it has not been drawn for a while.
public sealed partial class Image
{
    const int DecodeTries = 3;

    static readonly List<Image> sourceImageList_ = [];

    /// <summary>Pixels for which the room is kept. What fills the screen comes once and stays for long.</summary>
    const int KeptPixels = 512 * 1024;

    /// <summary>The pixels of the picture that is being decoded, on the UI thread.</summary>
    static Rgba32[] decoded_ = [];

    const int KeptBytes = 64 * 1024;

    /// <summary>The encoded picture, as it was read from the archive.</summary>
    static byte[] encoded_ = [];

    static int sourceImagePixels_;
    static int sourceImageMaxCount_;
    static int sourceImageMaxPixels_;
    static bool copeOutOfMemoryEnable_ = true;

    /// <summary>Frames after which an image that was not drawn gives its texture up; 0: never.</summary>
    public static int sourceImageValidateFrames_;

    internal bool lockExpiration_;
    int localSourceImageValidateFrames_ = -1;
    bool isCreateImage_;
    bool isForceExpiration_;

    /// <summary>Loading failed, and it would fail in every frame.</summary>
    bool isFailed_;

    /// <summary>An empty picture of its own, which nothing can build again.</summary>
    public static Image CreateImage(int width, int height, Format format, Filter filterMode)
    {
        var image = new Image();
        image.CreateTexture(width, height, format, filterMode);
        return image;
    }

    void CreateTexture(int width, int height, Format format, Filter filterMode) => UiThread.Run(() =>
    {
        var texture = GameHost.Current.Graphics.CreateTexture(width, height, ToHost(format == Format.Default ? Format.RGB24 : format));
        texture.Filter = ToHost(filterMode);
        image_ = texture;
        (width_, height_) = (width, height);
        isCreateImage_ = lockExpiration_ = true;
        checkCount_ = Config.checkCount_;
        AddSource();
    });

    static TextureFilter ToHost(Filter filter) => (TextureFilter)(filter == Filter.Default ? DEFAULT_FILTER : filter);

    public static Image Load(byte[] data, Format format, Filter filterMode) => UiThread.Run(() =>
    {
        var texture = DecodeOrMakeRoom(data, format, filterMode, out var looks);
        return new Image(texture) { alphaType_ = GetAlphaType(data), looks_ = looks };
    });

    public static Image Load(InputStream stream, Format format, Filter filterMode) => Load(StreamUtil.Read(stream) ?? [], format, filterMode);

    public static Image Load(string path, Format format, Filter filterMode) => Load(
        Storage.Read(Storage.MEDIA_RESOURCE, false, path) ?? throw new FileNotFoundException(path), format, filterMode);

    /// <summary>Makes a texture of PNG, JPEG or GIF bytes. On the UI thread only.</summary>
    public static ITexture DecodeByteArray(byte[] data, Format format, Filter filter) => Decode(data, format, filter, out _);

    static ITexture Decode(ReadOnlySpan<byte> data, Format format, Filter filter, out Looks looks)
    {
        var (width, height) = GameHost.Current.Images.DecodeInto(data, ref decoded_)
            ?? throw new InvalidDataException($"{data.Length} bytes are no picture that can be read.");
        var pixels = decoded_.AsSpan(0, width * height);
        var texture = GameHost.Current.Graphics.CreateTexture(width, height, ToHost(format == Format.Default ? DEFAULT_FORMAT : format));
        texture.Filter = ToHost(filter);
        texture.Wrap = TextureWrap.Clamp;
        texture.SetPixels(0, 0, width, height, pixels);
        looks = new(FindAlphaType(pixels, texture.Format), CountClearRows(pixels, width));
        if (decoded_.Length > KeptPixels)
            decoded_ = [];
        return texture;
    }

    static ITexture DecodeOrMakeRoom(ReadOnlySpan<byte> data, Format format, Filter filter, out Looks looks)
    {
        for (int tries = 1; ; tries++)
        {
            try
            {
                return Decode(data, format, filter, out looks);
            }
            catch (OutOfMemoryException e) when (tries < DecodeTries)
            {
                CopeOutOfMemory(tries, e);
                for (int i = sourceImageList_.Count - 1; i >= 0; i--)
                    if (!sourceImageList_[i].isCreateImage_ && sourceImageList_[i].checkCount_ != Config.checkCount_)
                        sourceImageList_[i].Unuse();
            }
        }
    }

    public static void DisposeBrightnessImages() { }
    public static void CopeOutOfMemory(int tryCount, Exception error) { }
    public static void SetCopeOutOfMemoryEnable(bool enable) => copeOutOfMemoryEnable_ = enable;
    public static bool IsCopeOutOfMemoryEnable() => copeOutOfMemoryEnable_;
    public static void SetSourceImageMaxCount(int max) => sourceImageMaxCount_ = max;
    public static void SetSourceImageMaxPixels(int max) => sourceImageMaxPixels_ = max;
    public static void SetSourceImageValidateFrames(int frames) => sourceImageValidateFrames_ = frames;

    /// <summary>The name of the file with an image's table of cut blocks.</summary>
    [return: NotNullIfNotNull(nameof(file))]
    public static string? GetOptionFile(string? file)
    {
        if (file == null)
            return null;
        string name = file.Split(',')[0];
        int dot = name.LastIndexOf('.');
        return dot < 0 ? throw new ArgumentException($"\"{name}\" has no extension.", nameof(file)) : name[..dot] + ".opt";
    }

    /// <summary>Makes sure that the image can be drawn; one that can't be loaded draws nothing.</summary>
    public void CheckUse()
    {
        if (image_ != null || isFailed_ || atlasRegion_ is { Valid: true })
            return;
        try
        {
            Use();
        }
        catch (Exception e)
        {
            isFailed_ = true;
            if (Config.PRINT)
                Log.Info("imageCheckUse", e);
        }
    }

    /// <summary>Builds the texture from the image's source, if there is none.</summary>
    public void Use()
    {
        if (image_ == null && HasSource)
            UiThread.Run(LoadSource);
    }

    void LoadSource()
    {
        if (image_ != null)
            return;
        ReadOnlySpan<byte> data = src_ != null ? src_ : part_ is { } part ? part.Read(ref encoded_) : default;
        bool isRead = src_ != null || part_ != null;
        byte[]? options = optSrc_;
        if (!isRead || (options == null && file_ != null && !HasOptimize))
        {
            var archive = rsId_ == -1 ? null : ResourceManager.OpenJarCache(rsId_, rcId_);
            if (!isRead)
            {
                byte[]? file = OverwritePaletteData(ReadFile(archive, file_!), paletteFile_ == null ? null : ReadFile(archive, paletteFile_));
                data = file;
                isRead = file != null;
            }
            if (options == null && file_ != null && !HasOptimize)
            {
                string name = GetOptionFile(file_);
                if (archive?.Exist(name) ?? Storage.Exists(Storage.MEDIA_RESOURCE, name))
                    options = ReadFile(archive, name);
            }
        }
        if (!isRead)
        {
            isFailed_ = true;
            if (Config.PRINT)
                Log.Info($"Image.use() 失敗 [{name_}]{(file_ == null ? "" : " file=" + file_)}");
            return;
        }
        image_ = DecodeOrMakeRoom(data, requestFormat_, requestFilter_, out looks_);
        isFailed_ = false;
        if (options != null)
            LoadOptimize(options, null);
        if (alphaType_ == -1)
            alphaType_ = GetAlphaType(data);
        if (encoded_.Length > KeptBytes)
            encoded_ = [];
        (width_, height_) = (image_.Width, image_.Height);
        checkCount_ = Config.checkCount_;
        AddSource();
        if (Config.COUNT_ENABLE)
            Config.createImageArea_ += width_ * height_;
        Evict();
        if (imageAtlasId_ != -1 && atlasMan_!.IsEnabled)
            atlasMan_.ImageToAtlas(imageAtlasId_, this);
    }

    static byte[]? ReadFile(JarInflater? archive, string name) =>
        archive != null ? archive.GetData(name) : Storage.Read(Storage.MEDIA_RESOURCE, false, name);

    void AddSource()
    {
        sourceImageList_.Add(this);
        sourceImagePixels_ += width_ * height_;
    }

    /// <summary>Keeps to the limits by giving up what was not drawn for the longest time, but never the image added last.</summary>
    static void Evict()
    {
        while (sourceImageList_.Count > 1
            && ((sourceImageMaxCount_ > 0 && sourceImageList_.Count > sourceImageMaxCount_)
                || (sourceImageMaxPixels_ > 0 && sourceImagePixels_ > sourceImageMaxPixels_)))
        {
            Image? oldest = null;
            long highest = 0;
            for (int i = 0; i < sourceImageList_.Count - 1; i++)
            {
                var image = sourceImageList_[i];

                // Nothing is won with one whose pixels lie in an atlas.
                if (image.image_ == null)
                    continue;
                long score = ((long)Config.checkCount_ - image.checkCount_) * 1000 - (long)image.width_ * image.height_ / 100;
                if (oldest == null || score > highest)
                    (oldest, highest) = (image, score);
            }
            if (oldest == null)
                return;
            if (Config.USE_UNUSE_CHECK && Config.checkCount_ - oldest.checkCount_ == 1)
                Log.Info($"[{oldest.name_}] use-unuse");
            oldest.Expire();
        }
    }

    void Expire()
    {
        if (isCreateImage_ || isForceExpiration_)
            Dispose();
        else
            Unuse();
    }

    /// <summary>Gives a texture up that can be built again.</summary>
    public void Unuse()
    {
        if (image_ != null && (isCreateImage_ || HasSource))
            UiThread.Run(() =>
            {
                Release();
                if (sourceImageList_.Remove(this))
                {
                    sourceImagePixels_ -= width_ * height_;
                    if (Config.COUNT_ENABLE)
                        Config.createImageArea_ -= width_ * height_;
                }
                if (imageAtlasId_ != -1 && atlasMan_!.IsEnabled)
                    atlasMan_.RemoveAtlas(this);
            });
    }

    /// <summary>Frees the texture.</summary>
    public void Release()
    {
        if (image_ != null)
            UiThread.Run(() =>
            {
                // The texture of a loaded atlas belongs to the atlas.
                if (atlasRegion_?.Atlas is not { type_: ImageAtlas.Types.Load })
                    image_?.Dispose();
                image_ = null;
            });
    }

    public void Dispose()
    {
        if (isDisposed_)
            return;
        Unuse();
        if (Config.COUNT_ENABLE && image_ != null)
            Config.createImageArea_ -= width_ * height_;
        Release();
        if (imageAtlasId_ != -1 && atlasMan_!.IsEnabled)
            atlasMan_.RemoveAtlas(this);
        sourceImageList_.Remove(this);
        images_ = null;
        optimize_ = null;
        image_ = null;
        src_ = optSrc_ = null;
        part_ = null;
        file_ = paletteFile_ = null;
        ReleaseTouchTasks();
        width_ = height_ = 0;
        isDisposed_ = true;
        lock (allLock_)
            all_.Remove(this);
    }

    public bool IsExpiration() => !lockExpiration_;

    /// <summary>Lets the texture go when the image was not drawn for some frames, or keeps it.</summary>
    /// <param name="validateFrames">-1 for the general limit.</param>
    public void SetExpiration(bool yes, int validateFrames)
    {
        if (!HasSource && !isCreateImage_)
        {
            isForceExpiration_ = true;
            if (!yes)
            {
                if (sourceImageList_.Remove(this))
                    sourceImagePixels_ -= width_ * height_;
            }
            else if (image_ != null && !sourceImageList_.Contains(this))
            {
                AddSource();
                checkCount_ = Config.checkCount_;
            }
        }
        lockExpiration_ = !yes;
        localSourceImageValidateFrames_ = validateFrames;
    }

    /// <summary>Once for each painted frame.</summary>
    public static void UnuseExpirationImages()
    {
        for (int i = sourceImageList_.Count - 1; i >= 0; i--)
        {
            // Disposing one may take others along.
            if (i >= sourceImageList_.Count)
                continue;
            var image = sourceImageList_[i];
            int limit = image.localSourceImageValidateFrames_ == -1 ? sourceImageValidateFrames_ : image.localSourceImageValidateFrames_;
            if (limit > 0 && !image.lockExpiration_ && Config.checkCount_ - image.checkCount_ > limit)
                image.Expire();
        }
    }
}
