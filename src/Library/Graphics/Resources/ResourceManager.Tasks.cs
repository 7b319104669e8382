/*
 * Runs bulk work over the image array, keeps stored archives open for repeated reads and holds the
 * static loaders. The four bulk methods hand StartAsyncTask a step that takes an index, and
 * ForEntry ends the walk past the last image. LoadJarImages reads through OpenJarCache, whose
 * archives stay open until CloseJarCache.
 */
namespace VeltaLibrary;

// Work on all images of a folder, in pieces that leave the UI thread room to draw.
public sealed partial class ResourceManager
{
    /// <summary>Archives that images were read from in this frame.</summary>
    static readonly List<JarCache> jarCache_ = [];

    sealed record JarCache(int RsId, int RcId, JarInflater Jar);

    /// <summary>
    /// The archive still belongs to the cache: the caller must not close it, because the next call
    /// with the same ids gets the same object.
    /// </summary>
    public static JarInflater OpenJarCache(int rsId, int rcId)
    {
        foreach (var open in jarCache_)
            if (open.RsId == rsId && open.RcId == rcId)
                return open.Jar;
        var jar = OpenRecord(rsId, rcId);
        jarCache_.Add(new(rsId, rcId, jar));
        return jar;
    }

    /// <summary>At the end of every drawn frame.</summary>
    public static void CloseJarCache()
    {
        for (int i = jarCache_.Count - 1; i >= 0; i--)
            jarCache_[i].Jar.Close();
        // The closed archives have to leave the list, or OpenJarCache would hand them out again.
        jarCache_.Clear();
    }

    public void UseAllImages() => StartAsyncTask(TaskSlice, i => ForEntry(img, i, static image => image.Use()));
    public void UnuseAllImages() => StartAsyncTask(TaskSlice, i => ForEntry(img, i, static image => image.Unuse()));

    /// <summary>Keeps the images at hand: their files in memory, or their textures.</summary>
    public void LoadJarImages() => StartAsyncTask(TaskSlice, i => ForEntry(img, i, image =>
    {
        // Only a "bin" image of a stored archive has its file read into memory here. The others
        // load through Use and have lockExpiration_ set.
        if (!image.useBin_ || rsId_ == -1 || image.file_ == null)
        {
            image.Use();
            image.lockExpiration_ = true;
            return;
        }
        var jar = OpenJarCache(rsId_, rcId_);
        image.src_ = Image.OverwritePaletteData(jar.GetData(image.file_), image.paletteFile_ == null ? null : jar.GetData(image.paletteFile_));
        string options = Image.GetOptionFile(image.file_);
        if (jar.Exist(options))
            image.optSrc_ = jar.GetData(options);
    }));

    public void DisposeJarImages() => StartAsyncTask(TaskSlice, i => ForEntry(img, i, image =>
    {
        image.Unuse();
        // Data from a stored archive can be read there again, so it is dropped; for other images
        // src_ is left untouched.
        if (rsId_ != -1)
            image.src_ = image.optSrc_ = null;
        image.lockExpiration_ = true;
    }));

    /// <returns>False past the end.</returns>
    static bool ForEntry<T>(T?[] entries, int index, Action<T> action) where T : class
    {
        if (index >= entries.Length)
            return false;
        // An empty place is passed over but still returns true, as false would end the walk before
        // the images behind it.
        if (entries[index] is { } entry)
            action(entry);
        return true;
    }

    /// <param name="method">One step; false when nothing is left to do.</param>
    static void StartAsyncTask(int yieldTime, Func<int, bool> method)
    {
        // The index outlives the slices, and it moves on before the clock is checked, so no entry
        // is handled twice. The loop starts new slices until the method returns false; the caller
        // gets control back only then.
        int index = 0;
        while (UiThread.Run(() =>
        {
            long start = JSystem.CurrentTimeMillis();
            while (method(index))
            {
                index++;
                if (JSystem.CurrentTimeMillis() - start >= yieldTime)
                    return true;
            }
            return false;
        }))
        {
        }
    }

    public static Image LoadImage(byte[] src, Image.Format format, Image.Filter filterMode) => Image.Load(src, format, filterMode);
    public static Image LoadImage(InputStream stream, Image.Format format, Image.Filter filterMode) => Image.Load(stream, format, filterMode);
    public static Seb LoadSeb(byte[] src) => new(src);
    public static Seb LoadSeb(InputStream stream) => new(stream);
    /// <summary>
    /// Gives null for formats other than SOUND_OGG, which LoadSoundEntry turns into a logged
    /// failure. The overloads for bytes and streams throw for every format.
    /// </summary>
    public static SoundBase? LoadSound(string file, int format) => format == SOUND_OGG ? SoundOGG.Load(Config.ConvertExtension(file)) : null;
    public static SoundBase LoadSound(byte[] src, int format) => throw new NotSupportedException("loadSound:バイナリからのロードは対応していません。");
    public static SoundBase LoadSound(InputStream stream, int format) => throw new NotSupportedException("loadSound:ストリームからのロードは対応していません。");
}
