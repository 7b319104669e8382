using System.Collections.Concurrent;
using VeltaLibrary.Host;

namespace Support;

/// <summary>
/// A host without window, sound or graphics card, with folders of its own that go with it.
/// Its devices do their work in memory; a test sets what the player would do and reads what would be seen.
/// </summary>
public sealed class TestHost : IGameHost, IDisposable
{
    readonly string root_ = Directory.CreateTempSubdirectory("town-test-").FullName;

    public TestHost()
    {
        Machine = new TestMachine(root_);
        GameHost.Current = this;
    }

    public TestMachine Machine { get; }
    public TestClock Clock { get; } = new();
    public TestSettings Settings { get; } = new();

    public HeadlessGraphics Graphics { get; } = new();
    public HeadlessAudio Audio { get; } = new();
    public HeadlessInput Input { get; } = new();
    public HeadlessWindow Window { get; } = new();
    public IImageCodec Images { get; set; } = new HeadlessImages();
    public IFontSource Fonts { get; set; } = new HeadlessFonts();

    IMachine IGameHost.Machine => Machine;
    IHostClock IGameHost.Clock => Clock;
    ISettingsStore IGameHost.Settings => Settings;
    IGraphicsDevice IGameHost.Graphics => Graphics;
    IAudioDevice IGameHost.Audio => Audio;
    IInputDevice IGameHost.Input => Input;
    IWindow IGameHost.Window => Window;

    /// <summary>Puts a file among the game's read-only resources.</summary>
    public void AddContent(string name, byte[] data)
    {
        string path = Path.Combine(Machine.ContentFolder, "Data", name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, data);
        VeltaLibrary.ContentFiles.Forget(); // somebody may have listed the folder already
    }

    public void Dispose() => Directory.Delete(root_, recursive: true);
}

public sealed class TestMachine : IMachine
{
    public TestMachine(string root)
    {
        DataFolder = Directory.CreateDirectory(Path.Combine(root, "data")).FullName;
        ContentFolder = Directory.CreateDirectory(Path.Combine(root, "content")).FullName;
    }

    public string DataFolder { get; }
    public string ContentFolder { get; }
    public string Locale { get; set; } = "ja-JP";
    public string TimeZone { get; set; } = "Asia/Tokyo";
    public string? ServerAddress { get; set; }
    public bool IsDeveloper { get; set; }
    public bool IsInputRecorded { get; set; }
    public TimeSpan UtcOffset { get; set; } = TimeSpan.FromHours(9);
    public string Model { get; set; } = "Test";
    public string SystemName => "Test";
    public int ProcessorCount => 2;
    public int MemoryMegabytes => 4096;
    public (int Level, bool IsCharging) Battery { get; set; }
    public ConcurrentQueue<string> OpenedUrls { get; } = new();
    public ConcurrentQueue<string> LogLines { get; } = new();

    /// <summary>No file that is there can be written again until the result is disposed.</summary>
    public IDisposable FillDisk() => new FullDisk(DataFolder);

    public ConcurrentQueue<string> ShownFolders { get; } = new();

    public bool ShowFolder(string path)
    {
        ShownFolders.Enqueue(path);
        return true;
    }

    public ConcurrentQueue<(string Subject, string Text)> Mails { get; } = new();

    public bool WriteMail(string subject, string text)
    {
        Mails.Enqueue((subject, text));
        return true;
    }

    public bool OpenUrl(string url)
    {
        OpenedUrls.Enqueue(url);
        return true;
    }

    public void WriteLog(string line) => LogLines.Enqueue(line);
}

/// <summary>Folders stand where the game would write its temporary files. A disk that is really full fails at the same moment.</summary>
sealed class FullDisk : IDisposable
{
    readonly List<string> obstacles_ = [];

    public FullDisk(string folder)
    {
        foreach (string file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
            obstacles_.Add(Directory.CreateDirectory(Path.Combine(Path.GetDirectoryName(file)!, "~writing." + Path.GetFileName(file))).FullName);
    }

    public void Dispose() => obstacles_.ForEach(Directory.Delete);
}

/// <summary>Stands still until the test moves it.</summary>
public sealed class TestClock : IHostClock
{
    long now_ = 1_700_000_000_000;

    public long UtcMilliseconds { get => Volatile.Read(ref now_); set => Volatile.Write(ref now_, value); }
    public long MonotonicTicks => UtcMilliseconds * 10_000;
    public long MonotonicFrequency => 10_000_000;
    public int Seed { get; set; } = 1;
    public bool IsStepped => false;
    public int NextSeed() => Seed;
}

public sealed class TestSettings : ISettingsStore
{
    readonly ConcurrentDictionary<string, string> values_ = new();

    public string? GetString(string key) => values_.GetValueOrDefault(key);
    public void SetString(string key, string value) => values_[key] = value;
    public void Delete(string key) => values_.TryRemove(key, out _);
    public void DeleteAll() => values_.Clear();
}
