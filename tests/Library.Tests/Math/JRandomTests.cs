using VeltaLibrary;

namespace Library.Tests.Math;

public class JRandomTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(12345)]
    [InlineData(-7)]
    [InlineData(int.MinValue)]
    public void The_default_engine_gives_the_platforms_numbers_for_a_seed(int seed)
    {
        var expected = new Random(seed);
        var random = new JRandom(seed);
        for (int i = 0; i < 200; i++)
            Assert.Equal(expected.Next(), random.NextInt());
    }

    [Fact]
    public void Engines_differ_and_keep_their_own_place()
    {
        try
        {
            var random = new JRandom(0);
            int first = new JRandom(0).NextInt();
            JRandom.Logic = JRandom.Logics.Xorshift128;
            Assert.Equal(88675226, random.NextInt());
            JRandom.Logic = JRandom.Logics.Nexa2018;
            Assert.NotEqual(first, random.NextInt());
            JRandom.Logic = JRandom.Logics.Default;
            Assert.Equal(first, random.NextInt());
            Assert.Equal(0, random.NextInt(-1));
            Assert.InRange(random.NextInt(10), 0, 9);
        }
        finally
        {
            JRandom.Logic = JRandom.Logics.Default;
        }
    }

    [Fact]
    public void A_replay_meets_the_same_numbers_whatever_the_seed()
    {
        try
        {
            JRandom.fix_ = true;
            Assert.Equal(new JRandom(1).NextInt(), new JRandom(2).NextInt());
        }
        finally
        {
            JRandom.fix_ = false;
        }

        Assert.Throws<ArgumentException>(() => new JRandom.Xorshift128(0).SetSeed(0, 0, 0, 0));
    }
}
