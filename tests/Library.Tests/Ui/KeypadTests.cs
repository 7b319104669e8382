/*
 * Checks how a keypad turns presses and releases into held keys, pulses, repeats and double
 * presses. What Press, Hold and Release do takes effect when DecideKeyState latches a frame, and
 * the questions are then answered from the latched state. Run plays a string of frames this way
 * and returns one answer for each letter, so input and result can be read side by side.
 */
using VeltaLibrary;

namespace Library.Tests;

public sealed class KeypadTests
{
    readonly Keypad pad_ = new();

    /// <summary>Latches one frame for each letter: the key of that letter is held, '.' is none.</summary>
    string Run(string frames, Func<bool> test)
    {
        string answers = "";
        foreach (char frame in frames)
        {
            // All keys are released first and the wanted ones held again before the latch, so
            // equal letters in a row count as one long press.
            pad_.Release(-1);
            pad_.Hold(frame switch { 'u' => Canvas.KEY_UP, 'd' => Canvas.KEY_DOWN, 'b' => Canvas.KEY_UP | Canvas.KEY_DOWN, _ => 0 }, true);
            pad_.DecideKeyState();
            answers += test() ? 'x' : '.';
        }
        return answers;
    }

    /// <summary>
    /// With interval 10 the answer is yes in frame 1 and again from frame 11 on. A second key
    /// joining in stops the repeat for good, and letting go starts the count anew.
    /// </summary>
    [Theory]
    [InlineData("uuuuuuuuuuuuu", 10, "x.........xxx")]
    [InlineData("uubbbbbbbbbbbbbb", 10, "x...............")]
    [InlineData("uuu.uu", 1, "xxx.xx")]
    [InlineData("uuu", 0, "xxx")]
    [InlineData("uuuuuu", 3, "x..xxx")]
    public void A_key_held_alone_repeats_after_the_interval(string frames, int interval, string answers) =>
        Assert.Equal(answers, Run(frames, () => pad_.CheckKeyRepeat(Canvas.KEY_UP, interval)));

    /// <summary>
    /// With interval 4, four empty frames between the presses still make a double and five do not.
    /// Another key in between spoils it, and a first press is never one.
    /// </summary>
    [Theory]
    [InlineData("u..uu", 4, "...x.")]
    [InlineData("u....u", 4, ".....x")]
    [InlineData("u.....u", 4, ".......")]
    [InlineData("ud.u", 4, "....")]
    [InlineData("u.u", 0, "...")]
    [InlineData("..u", 4, "...")]
    public void A_second_press_soon_after_the_first_is_a_double(string frames, int interval, string answers) =>
        Assert.Equal(answers, Run(frames, () => pad_.CheckKeyDouble(Canvas.KEY_UP, interval)));

    [Fact]
    public void A_press_is_told_once_and_seen_by_all_who_only_look()
    {
        pad_.Press(Canvas.KEY_SELECT);
        pad_.DecideKeyState();
        // GetKeyPulse leaves the pulse in place, while CheckKeyPulse uses it up.
        Assert.True(pad_.GetKeyPulse(Canvas.KEY_SELECT) && pad_.GetKeyPulse(Canvas.KEY_SELECT));
        Assert.True(pad_.CheckKeyPulse(Canvas.KEY_SELECT));
        Assert.False(pad_.CheckKeyPulse(Canvas.KEY_SELECT));
        pad_.DecideKeyState();
        // Nothing released the key, so it is still held, but its pulse lasted one frame.
        Assert.True(pad_.CheckKeyState(Canvas.KEY_SELECT));
        Assert.False(pad_.CheckKeyPulse(Canvas.KEY_SELECT));
    }

    [Fact]
    public void Soft_keys_let_go_by_themselves_and_short_presses_are_not_lost()
    {
        pad_.Hold(Canvas.KEY_SOFT1 | Canvas.KEY_SOFT3, true);
        pad_.Press(Canvas.KEY_5);
        // The key goes down and up before any latch, yet the next frame must show it once.
        pad_.Release(Canvas.KEY_5);
        pad_.DecideKeyState();
        Assert.Equal(Canvas.KEY_SOFT1 | Canvas.KEY_SOFT3 | Canvas.KEY_5, pad_.GetKeyState());
        pad_.DecideKeyState();
        // SOFT1 has dropped out without a Release, while SOFT3 stays held.
        Assert.Equal(Canvas.KEY_SOFT3, pad_.GetKeyState());
    }

    [Fact]
    public void A_key_pressed_without_pulse_is_held_and_never_pulses()
    {
        pad_.Press(Canvas.KEY_UP, pulse: false);
        for (int frame = 0; frame < 3; frame++)
        {
            pad_.DecideKeyState();
            Assert.True(pad_.CheckKeyState(Canvas.KEY_UP));
            Assert.False(pad_.GetKeyPulse(Canvas.KEY_UP));
        }
    }

    [Fact]
    public void Clearing_forgets_everything_and_the_next_press_counts()
    {
        Run("uuuu", () => true);
        pad_.ClearKeyBuffer();
        Assert.False(pad_.CheckKeyRepeat(Canvas.KEY_UP, 1));
        Assert.Equal("[default] 0", pad_.ToString());
        // The key was down before the clearing too, but now counts as newly pressed.
        Assert.Equal("x", Run("u", () => pad_.CheckKeyPulse(Canvas.KEY_UP)));
    }
}
