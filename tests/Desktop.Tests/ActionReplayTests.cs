using System.Numerics;
using VeltaLibrary;

namespace Desktop.Tests;

/// <summary>Recordings of the mouse, with the saves that the run began with.</summary>
public sealed class ActionReplayTests : IDisposable
{
    readonly string folder_ = Directory.CreateTempSubdirectory("town-test-").FullName;

    string RecordingFile => Path.Combine(folder_, "run.bin");

    public void Dispose() => Directory.Delete(folder_, true);

    [Fact]
    public void A_recording_plays_the_same_mouse_on_the_same_saves()
    {
        string saves = Directory.CreateDirectory(Path.Combine(folder_, "rs")).FullName;
        File.WriteAllText(Path.Combine(saves, "0000"), "town");
        var options = Options.Parse(["--offscreen", "--size", "800x600", "--data", folder_, "--record", RecordingFile]);
        var recording = ActionReplay.Create(ref options)!;
        Assert.NotEqual(folder_, options.DataFolder);
        var input = new InputState();
        InputEvent[] events =
        [
            new(InputKind.MouseMove, 0, new Vector2(10, 20)), new(InputKind.MouseDown, 0, new Vector2(11, 21)),
            new(InputKind.MouseMove, 0, new Vector2(30, 40)), new(InputKind.MouseUp, 0, new Vector2(31, 41)), new(InputKind.Wheel, 0, new Vector2(0, 2)),
        ];
        var recorded = new List<string>();
        foreach (var e in events)
        {
            input.Add(e);
            recorded.Add(Frame(input));
            recording.EndInput(input);
        }
        File.WriteAllText(Path.Combine(options.DataFolder!, "rs", "0000"), "another town");
        recording.End(new Machine(options));

        var replayOptions = Options.Parse(["--offscreen", "--replay", RecordingFile]);
        var replay = ActionReplay.Create(ref replayOptions)!;
        Assert.Equal((800, 600), (replayOptions.Width, replayOptions.Height));
        Assert.Equal("town", File.ReadAllText(Path.Combine(replayOptions.DataFolder!, "rs", "0000")));
        var played = new List<string>();
        for (input = new(); replay.BeginFrame(input);)
            played.Add(Frame(input));
        Assert.Equal(recorded, played);

        Directory.Delete(options.DataFolder!, true);
        Directory.Delete(replayOptions.DataFolder!, true);
    }

    static string Frame(InputState input)
    {
        input.NextFrame(0);
        return $"{input.MousePosition} {input.Wheel} {input.GetMouseButtonDown(0)} {input.GetMouseButton(0)} {input.GetMouseButtonUp(0)}";
    }

    [Theory]
    [InlineData("../settings")]
    [InlineData("..")]
    [InlineData("a\\b")]
    public void Files_of_a_recording_stay_in_its_folder(string name)
    {
        var bytes = new ByteArrayOutputStream();
        foreach (int number in (ReadOnlySpan<int>)[1, 0, 2])
            StreamUtil.WriteInt(bytes, number);
        foreach (var (entry, content) in new[] { ("run.txt", "2026-12-24T00:00:00.0000000+00:00 800 600"), (name, "x") })
        {
            StreamUtil.WriteString(bytes, entry);
            StreamUtil.Write(bytes, System.Text.Encoding.UTF8.GetBytes(content), true);
        }
        File.WriteAllBytes(RecordingFile, bytes.ToByteArray());
        var options = Options.Parse(["--replay", RecordingFile]);
        Assert.Throws<HostException>(() => ActionReplay.Create(ref options));
    }

    [Fact]
    public void What_is_no_recording_is_told()
    {
        File.WriteAllText(RecordingFile, "something else");
        var options = Options.Parse(["--replay", RecordingFile]);
        Assert.Contains(RecordingFile, Assert.Throws<HostException>(() => ActionReplay.Create(ref options)).Message);
    }
}
