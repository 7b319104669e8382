using System.Collections.Concurrent;
using System.Globalization;

namespace VeltaLibrary;

/// <summary>Pictures to files and back, and the generation of the host's interfaces.</summary>
public static class NexaUtil
{
    /// <summary>The generation of interfaces that this host offers.</summary>
    public const string HostVersion = "2022.3.0";

    static readonly ConcurrentDictionary<string, bool> checkNexaVersionCache_ = new();

    /// <summary>Whether the host is at least of that version. Parts that one of both lacks do not count.</summary>
    public static bool CheckNexaVersion(string version) =>
        checkNexaVersionCache_.GetOrAdd(version, v => IsAtLeast(HostVersion, v));

    public static byte[] EncodeToPNG(ITexture texture)
    {
        var pixels = new Rgba32[texture.Width * texture.Height];
        texture.GetPixels(pixels);
        return GameHost.Current.Images.EncodePng(texture.Width, texture.Height, pixels);
    }

    /// <summary>Puts a PNG or JPEG picture in the place of the texture's own; false, and nothing changed, when it is damaged.</summary>
    public static bool LoadImage(ref ITexture texture, byte[] data)
    {
        if (GameHost.Current.Images.Decode(data) is not { } image)
            return false;
        if (texture.Width != image.Width || texture.Height != image.Height)
            Resize(ref texture, image.Width, image.Height);
        texture.SetPixels(0, 0, image.Width, image.Height, image.Pixels);
        return true;
    }

    /// <summary>Another size; the picture is lost.</summary>
    public static bool Resize(ref ITexture texture, int width, int height)
    {
        var resized = GameHost.Current.Graphics.CreateTexture(width, height, texture.Format);
        resized.Filter = texture.Filter;
        resized.Wrap = texture.Wrap;
        texture.Dispose();
        texture = resized;
        return true;
    }

    /// <summary>Writes what the window shows.</summary>
    public static void CaptureScreenshot(string path)
    {
        int width = GameHost.Current.Window.Width;
        int height = GameHost.Current.Window.Height;
        var pixels = new Rgba32[width * height];
        GameHost.Current.Graphics.ReadPixels(0, 0, width, height, pixels);
        AtomicFile.Write(path, GameHost.Current.Images.EncodePng(width, height, pixels));
        Log.Info("ReadPixels");
    }

    public static long GetMonoHeapSize() => 0;
    public static long GetMonoUsedSize() => 0;

    internal static bool IsAtLeast(string running, string wanted)
    {
        foreach (var (has, needs) in PartsOf(running).Zip(PartsOf(wanted)))
            if (has != needs)
                return has > needs;
        return true;
    }

    static int[] PartsOf(string version)
    {
        string text = version.Trim();
        int end = text.AsSpan().IndexOfAnyExcept("0123456789.");
        return Array.ConvertAll((end < 0 ? text : text[..end]).Split('.'), part => int.Parse(part, CultureInfo.InvariantCulture));
    }
}
