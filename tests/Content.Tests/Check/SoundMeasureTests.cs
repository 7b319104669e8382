using ContentBuilder.Sound.Checks;
using ContentBuilder.Sound.Music;

namespace Content.Tests.Check;

public sealed class SoundMeasureTests : IDisposable
{
    readonly string score_ = Path.GetTempFileName();

    public void Dispose() => File.Delete(score_);

    /// <summary>The tunes take too long here: "Content sounds content" measures them, too.</summary>
    [Fact]
    public void EffectsAndJinglesSoundAsTheyShould()
    {
        var scores = Directory.GetFiles(ContentFolder.Find("sound"), "*.txt").Where(file => ScoreReader.Read(file).Kind != Kind.Music).ToArray();
        Assert.True(scores.Length >= 29);
        Assert.Empty(scores.AsParallel().SelectMany(file => SoundReport.Measure(file).Complaints.Select(complaint => $"{Path.GetFileName(file)}: {complaint}")));
    }

    [Fact]
    public void AWeakEffectIsNamed()
    {
        File.WriteAllText(score_, "title Late\nkind effect\nkey F\nloudness -14\nend 0.3\n\nvoice wood marimba octave=5 level=0\n\npart A\nwood .*3 e b .*15\n\norder A\n");
        string[] complaints = SoundReport.Measure(score_).Complaints;
        Assert.Contains(complaints, complaint => complaint.EndsWith("does not fit every tune", StringComparison.Ordinal));
        Assert.Contains(complaints, complaint => complaint.StartsWith("starts after", StringComparison.Ordinal));
    }
}
