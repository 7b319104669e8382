using ContentBuilder;
using ContentBuilder.Tables;

namespace Content.Tests.Tables;

/// <summary>Translations know the texts by number, over all versions of the game.</summary>
public sealed class PackNumbersTests : IDisposable
{
    readonly string file_ = Path.GetTempFileName();

    public void Dispose() => File.Delete(file_);

    [Fact]
    public void ATextKeepsItsNumberWhateverComesOrGoes()
    {
        var first = new PackNumbers(file_);
        Assert.Equal([1, 2, 1, 3], [first.Get("text", "橋"), first.Get("text", "川"), first.Get("text", "橋"), first.Get("softkey", "橋")]);
        Assert.Equal(3, first.Publish());

        var next = new PackNumbers(file_);
        Assert.Equal([4, 3, 2], [next.Get("text", "駅"), next.Get("softkey", "橋"), next.Get("text", "川")]);
        Assert.Equal(1, next.Publish());

        File.AppendAllLines(file_, File.ReadLines(file_).Take(1).ToArray());
        Assert.EndsWith(":5: a text is listed twice", Assert.Throws<ContentException>(() => new PackNumbers(file_)).Message);
    }
}
