using System.Text;
using ContentBuilder.Sound.Mixing;
using ContentBuilder.Sound.Music;
using ContentBuilder.Sound.Output;

namespace ContentBuilder.Build;

/// <summary>Renders the scores. A file's name begins with the sound's number; numbers without a score share a short silence.</summary>
static class SoundStep
{
    const int Count = 42;
    const string Silence = "00_silence.ogg";

    // What the title needs before the other sounds are loaded.
    static readonly int[] first_ = [1, 16];

    public static void Run(string folder, OutputFolder output)
    {
        var names = Enumerable.Repeat(Silence, Count).ToArray();
        var scores = Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal).ToArray();
        foreach (var file in scores)
        {
            var name = Path.GetFileNameWithoutExtension(file);
            if (!int.TryParse(name.Split('_')[0], out var number) || number is < 0 or >= Count)
                throw new ContentException(file, 0, $"the name does not begin with a sound's number below {Count}");
            names[number] = name + ".ogg";
        }
        Parallel.ForEach(scores, file => output.Write("sound/" + Path.GetFileNameWithoutExtension(file) + ".ogg", Render(file)));
        output.Write("sound/" + Silence, Encode(new Recording([new float[4410], new float[4410]]), false));
        output.Write("sound/snd.txt", List(Enumerable.Range(0, Count)));
        output.Write("sound/snd_first.txt", List(first_));

        byte[] List(IEnumerable<int> numbers) => Encoding.UTF8.GetBytes(string.Concat(numbers.Select(number => $"{number}\t{names[number]}\n")));
    }

    static byte[] Render(string file)
    {
        var score = ScoreReader.Read(file);
        var (sound, _) = Mixer.Mix(Arranger.Arrange(score));
        return Encode(sound, score.Kind == Kind.Music, score.Kind == Kind.Effect ? 0.2f : 0.3f);
    }

    static byte[] Encode(Recording sound, bool loop, float quality = 0.1f)
    {
        var path = Path.GetTempFileName();
        try
        {
            OggFile.Write(path, sound, quality, loop);
            return File.ReadAllBytes(path);
        }
        finally
        {
            File.Delete(path);
        }
    }
}
