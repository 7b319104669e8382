using System.Globalization;
using System.Numerics;
using System.Text;
using VeltaLibrary;

namespace Desktop;

/// <summary>
/// Records the mouse of a whole run, frame by frame, with the saves that it began with, and plays such a recording again: the same town comes of it.
/// Both work on a data folder of their own, so that the player's saves stay as they are.
/// </summary>
sealed class ActionReplay
{
    public enum Modes
    {
        Record,
        Play,
    }

    /// <summary>What the mouse did in one frame.</summary>
    readonly record struct Record(Vector2 Position, float Wheel, Button Left, Button Right);

    readonly record struct Button(bool IsHeld, bool WentDown, bool WentUp);

    const int Version = 1;
    const int Seed = 20240229;
    const string SaveFolder = "rs";
    const string Settings = "settings.json";

    /// <summary>The entry that says under which conditions the run took place.</summary>
    const string RunEntry = "run.txt";

    readonly string file_;
    readonly List<(string Name, byte[] Data)> files_ = [];
    readonly List<Record> records_ = [];
    string dataFolder_ = "";
    DateTimeOffset start_;
    int width_, height_;
    int next_;

    ActionReplay(Modes mode, string file) => (Mode, file_) = (mode, file);

    public Modes Mode { get; }
    public bool IsPlaying => Mode == Modes.Play;

    /// <summary>Prepares what the options ask for: the folder, the window's size.</summary>
    public static ActionReplay? Create(ref Options options)
    {
        if (options is { RecordFile: null, ReplayFile: null })
            return null;
        var replay = new ActionReplay(options.RecordFile != null ? Modes.Record : Modes.Play, options.RecordFile ?? options.ReplayFile!);
        if (replay.IsPlaying)
            replay.Load(File.ReadAllBytes(replay.file_));
        else
            replay.Begin(Machine.FindDataFolder(options), options.Width, options.Height);
        replay.WriteFiles();
        options = options with { DataFolder = replay.dataFolder_, Width = replay.width_, Height = replay.height_, IsSizeExact = true };
        return replay;
    }

    void Begin(string playersFolder, int width, int height)
    {
        (start_, width_, height_) = (DateTimeOffset.Now, width, height);
        string settings = Path.Combine(playersFolder, Settings), saves = Path.Combine(playersFolder, SaveFolder);
        if (File.Exists(settings))
            files_.Add((Settings, File.ReadAllBytes(settings)));
        if (Directory.Exists(saves))
            foreach (string save in Directory.GetFiles(saves).Order(StringComparer.Ordinal))
                files_.Add((Path.GetFileName(save), File.ReadAllBytes(save)));
    }

    /// <summary>A recording comes from somebody else: its files go into the folder of this run and nowhere else.</summary>
    void WriteFiles()
    {
        foreach (var (name, _) in files_)
            if (name.Length == 0 || name is "." or ".." || name.AsSpan().IndexOfAny('/', '\\', ':') >= 0)
                throw new HostException($"{file_}: \"{name}\" is no name of a save.");
        dataFolder_ = Directory.CreateTempSubdirectory("town-recording-").FullName;
        string saves = Directory.CreateDirectory(Path.Combine(dataFolder_, SaveFolder)).FullName;
        foreach (var (name, data) in files_)
            File.WriteAllBytes(Path.Combine(name == Settings ? dataFolder_ : saves, name), data);
    }

    /// <summary>Makes time and chance those of the recording.</summary>
    public void Prepare(HostClock clock)
    {
        clock.Step(start_);
        clock.SetSeed(Seed);
    }

    /// <summary>Before the input of a frame is read.</summary>
    /// <returns>False when the recording is over.</returns>
    public bool BeginFrame(InputState input)
    {
        if (!IsPlaying)
            return true;
        if (next_ == records_.Count)
            return false;
        Play(input, records_[next_++]);
        return true;
    }

    static void Play(InputState input, in Record now)
    {
        if (now is { Left: { WentDown: false, WentUp: false }, Right: { WentDown: false, WentUp: false } })
            input.Add(new(InputKind.MouseMove, 0, now.Position));
        Press(0, now.Left, now.Position);
        Press(1, now.Right, now.Position);
        if (now.Wheel != 0)
            input.Add(new(InputKind.Wheel, 0, new(0, now.Wheel)));

        void Press(int index, Button button, Vector2 at)
        {
            if (button.WentDown)
                input.Add(new(InputKind.MouseDown, index, at));
            if (button.WentUp)
                input.Add(new(InputKind.MouseUp, index, at));
        }
    }

    /// <summary>When the input of a frame is known.</summary>
    public void EndInput(InputState input)
    {
        if (Mode == Modes.Record)
            records_.Add(new(input.MousePosition, input.Wheel, Read(0), Read(1)));

        Button Read(int index) => new(input.GetMouseButton(index), input.GetMouseButtonDown(index), input.GetMouseButtonUp(index));
    }

    /// <summary>The run is over: keeps what was recorded, and tells where the saves are that came of it.</summary>
    public void End(Machine machine)
    {
        if (Mode == Modes.Record)
        {
            files_.Add((RunEntry, Encoding.UTF8.GetBytes(string.Create(CultureInfo.InvariantCulture, $"{start_:O} {width_} {height_}"))));
            File.WriteAllBytes(file_, Save());
            machine.WriteLog($"The recording of {records_.Count} frames is in {Path.GetFullPath(file_)}");
        }
        machine.WriteLog($"The town of this run is in {dataFolder_}");
    }

    byte[] Save()
    {
        var bytes = new ByteArrayOutputStream();
        var stream = new DataOutputStream(bytes);
        stream.WriteInt(Version);
        stream.WriteInt(records_.Count);
        foreach (var record in records_)
            Write(stream, record);
        stream.WriteInt(files_.Count);
        foreach (var (name, data) in files_)
        {
            StreamUtil.WriteString(bytes, name);
            StreamUtil.Write(bytes, data, true);
        }
        return bytes.ToByteArray();
    }

    static void Write(DataOutputStream stream, in Record record)
    {
        foreach (float number in (ReadOnlySpan<float>)[0, record.Wheel, record.Position.X, record.Position.Y, 0, record.Wheel])
            stream.WriteFloat(number);
        stream.WriteBoolean(false); // no picture was asked for
        foreach (var button in (ReadOnlySpan<Button>)[record.Left, record.Right])
        {
            stream.WriteBoolean(button.IsHeld);
            stream.WriteBoolean(button.WentDown);
            stream.WriteBoolean(button.WentUp);
        }
    }

    static Record ReadRecord(DataInputStream stream)
    {
        stream.ReadFloat();
        stream.ReadFloat();
        var position = new Vector2(stream.ReadFloat(), stream.ReadFloat());
        stream.ReadFloat();
        float wheel = stream.ReadFloat();
        stream.ReadBoolean();
        return new(position, wheel, ReadButton(), ReadButton());

        Button ReadButton() => new(stream.ReadBoolean(), stream.ReadBoolean(), stream.ReadBoolean());
    }

    void Load(byte[] data)
    {
        var stream = new DataInputStream(new ByteArrayInputStream(data));
        try
        {
            if (stream.ReadInt() != Version)
                throw new HostException($"{file_} is no recording of this game.");
            for (int count = stream.ReadInt(); count > 0; count--)
                records_.Add(ReadRecord(stream));
            for (int count = stream.ReadInt(); count > 0; count--)
            {
                string name = StreamUtil.ReadString(stream) ?? "";
                byte[] content = StreamUtil.Read(stream, true) ?? [];
                if (name == RunEntry)
                    ReadRun(Encoding.UTF8.GetString(content));
                else
                    files_.Add((name, content));
            }
            if (width_ == 0)
                throw new FormatException("it doesn't say how it was made.");
        }
        catch (Exception e) when (e is EOFException or FormatException)
        {
            throw new HostException($"{file_} is damaged: {e.Message}");
        }
    }

    void ReadRun(string text)
    {
        string[] words = text.Split(' ');
        if (words.Length != 3)
            throw new FormatException(text);
        start_ = DateTimeOffset.ParseExact(words[0], "O", CultureInfo.InvariantCulture);
        (width_, height_) = (int.Parse(words[1], CultureInfo.InvariantCulture), int.Parse(words[2], CultureInfo.InvariantCulture));
    }
}
