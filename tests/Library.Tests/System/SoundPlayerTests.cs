/*
 * Checks how SoundPlayer shares its voices between music and effects, mutes them and brings music
 * back after a jingle. The player is a single static instance, set up anew for each test once
 * settings and host exist, and disposed before them. Sound time and clock stand still until a test
 * moves them.
 */
using Support;
using VeltaLibrary;

namespace Library.Tests;

public sealed class SoundPlayerTests : IDisposable
{
    readonly ConfigScope config_ = new();
    readonly TestHost host_ = new();
    readonly SoundPlayer player_;

    public SoundPlayerTests()
    {
        Config.NEXA_EDITOR = false;
        SoundPlayer.Init(true);
        player_ = SoundPlayer.GetInstance();
    }

    public void Dispose()
    {
        player_.Dispose();
        host_.Dispose();
        config_.Dispose();
    }

    static SoundOGG Sound(int type, int loop = 0) => new(new HeadlessClip("", 1), type, loop);
    static SoundOGG Effect() => Sound(SoundBase.TYPE_SE);
    static SoundOGG Music() => Sound(SoundBase.TYPE_BGM, SoundBase.LOOP_INFINITY);

    [Fact]
    public void EffectsGiveWayToMusicButNotTheOtherWayRound()
    {
        // Four effects take up the voices. The first music pauses the oldest effect only; after
        // three more, an effect finds no room and stays paused.
        var effects = Enumerable.Range(0, 4).Select(_ => Effect()).ToArray();
        Array.ForEach(effects, player_.Play);
        var music = Enumerable.Range(0, 4).Select(_ => Music()).ToArray();
        player_.Play(music[0]);
        Assert.Equal([SoundBase.PAUSED, SoundBase.PLAYING], effects.Take(2).Select(e => e.GetState()));
        foreach (var one in music.Skip(1))
            player_.Play(one);
        player_.Play(effects[0]);
        Assert.Equal(SoundBase.PAUSED, effects[0].GetState());
        Assert.All(music, one => Assert.Equal(SoundBase.PLAYING, one.GetState()));
        player_.StopAll();
        Assert.Empty(player_.GetPlayingList());
        // A sound without a clip reports NO_DATA instead of failing.
        Assert.Equal(SoundBase.NO_DATA, new SoundOGG(null, 0, 0).GetState());
    }

    [Fact]
    public void MutedMusicRunsAndMutedEffectsDoNot()
    {
        var (music, effect) = (Music(), Effect());
        player_.SetMute(SoundBase.TYPE_BGM, true);
        player_.SetMute(SoundBase.TYPE_SE, true);
        player_.Play(music);
        player_.Play(effect);
        // Muted music runs on at volume 0, so it can be heard again at once, at its volume of 127
        // out of 255. A muted effect isn't started.
        Assert.Equal((SoundBase.PLAYING, SoundBase.PAUSED, 0f), (music.GetState(), effect.GetState(), host_.Audio.Sources[0].Volume));
        player_.SetMute(SoundBase.TYPE_BGM, false);
        Assert.Equal(127 / 255f, host_.Audio.Sources[0].Volume, 3);
    }

    [Fact]
    public void MusicGoesOnWhereAJingleSilencedIt()
    {
        var (music, jingle) = (Music(), Effect());
        player_.Play(music);
        host_.Audio.Advance(0.25f);
        // The music stays silent until the 500 ms have passed on the clock as well, not just sound
        // time. It then goes on at 0.25, where it was silenced, although sound time has moved by
        // 1.1 since.
        player_.PlayJingle(jingle, 500);
        Assert.Equal(0, player_.GetVolume(SoundBase.TYPE_BGM));
        host_.Audio.Advance(1);
        player_.UpdateJingle();
        Assert.Equal(0, player_.GetVolume(SoundBase.TYPE_BGM));
        host_.Clock.UtcMilliseconds += 500;
        host_.Audio.Advance(0.1f);
        player_.UpdateJingle();
        Assert.Equal((127, 0.25f), (player_.GetVolume(SoundBase.TYPE_BGM), music.GetTime()));
    }
}
