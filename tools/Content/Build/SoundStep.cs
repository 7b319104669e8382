using System.Text;
using ContentBuilder.Sound.Mixing;
using ContentBuilder.Sound.Music;
using ContentBuilder.Sound.Output;

namespace ContentBuilder.Build;

/// <summary>Renders the scores. A file's name begins with the sound's number; numbers that nothing plays sound like a tap.</summary>
static class SoundStep
{
    const int Count = Town.AppData.RESSOUND_END;
    const int Tap = 16;

    // What the title needs before the other sounds are loaded.
    static readonly int[] first_ = [1, 16];

    public static void Run(string folder, OutputFolder output)
    {
        var names = new string?[Count];
        var scores = Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal).ToArray();
        foreach (var file in scores)
        {
            var name = Path.GetFileNameWithoutExtension(file);
            if (!int.TryParse(name.Split('_')[0], out var number) || number is < 0 or >= Count)
                throw new ContentException(file, 0, $"the name does not begin with a sound's number below {Count}");
            names[number] = name + ".ogg";
        }
        Parallel.ForEach(scores, file => output.Write("sound/" + Path.GetFileNameWithoutExtension(file) + ".ogg", Render(file)));
        output.Write("sound/snd.txt", List(Enumerable.Range(0, Count)));
        output.Write("sound/snd_first.txt", List(first_));

        byte[] List(IEnumerable<int> numbers) => Encoding.UTF8.GetBytes(string.Concat(numbers.Select(number => $"{number}\t{names[number] ?? names[Tap]}\n")));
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
