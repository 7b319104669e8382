/*
 * Checks how Canvas turns keyboard, wheel, clicked and soft keys into the game's key bits. Frame
 * sets the held host keys and runs one input step; the tests then ask for the state (held), the
 * pulse (newly pressed) or the repeat. Other tests cover what hides keys, such as disabled bits
 * and input guards, and the soft labels that back and menu look for. Canvas is a static instance,
 * so it is reset before and after each test.
 */
using Support;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Library.Tests;

public sealed class CanvasKeyTests : IDisposable
{
    readonly TestHost host_ = new();
    readonly Canvas canvas_;

    public CanvasKeyTests()
    {
        IApplication.ResetForTests();
        // The reset has to come before GetInstance, so that the test does not work on an earlier
        // canvas.
        Canvas.ResetForTests();
        canvas_ = Canvas.GetInstance();
    }

    /// <summary>
    /// The arguments are the complete set of held keys: a key left out counts as released.
    /// </summary>
    void Frame(params HostKey[] held)
    {
        foreach (var key in Enum.GetValues<HostKey>())
            if (held.Contains(key))
                host_.Input.Press(key);
            else
                host_.Input.Release(key);
        // The order matters: KInput reads the host, DecideKeyState builds the key bits from that,
        // and NextFrame then closes the host's frame.
        KInput.Update();
        canvas_.DecideKeyState();
        host_.Input.NextFrame();
    }

    /// <summary>
    /// Z sets two bits at once, while X and Home set none and do not count as a physical key
    /// either.
    /// </summary>
    [Theory]
    [InlineData(HostKey.Alpha7, Canvas.KEY_7)]
    [InlineData(HostKey.Keypad0, Canvas.KEY_0)]
    [InlineData(HostKey.Asterisk, Canvas.KEY_ASTERISK)]
    [InlineData(HostKey.KeypadDivide, Canvas.KEY_POUND)]
    [InlineData(HostKey.W, Canvas.KEY_UP)]
    [InlineData(HostKey.A, Canvas.KEY_LEFT)]
    [InlineData(HostKey.Space, Canvas.KEY_SELECT)]
    [InlineData(HostKey.Z, Canvas.KEY_SOFT3 | Canvas.KEY_SELECT)]
    [InlineData(HostKey.C, Canvas.KEY_SOFT4)]
    [InlineData(HostKey.RightShift, Canvas.KEY_SOFT2)]
    [InlineData(HostKey.Backspace, Canvas.KEY_B_BACK)]
    [InlineData(HostKey.X, 0)]
    [InlineData(HostKey.Home, 0)]
    public void The_keyboard_presses_the_games_keys(HostKey key, int expected)
    {
        Frame(key);
        Assert.Equal(expected, canvas_.GetKeyState());
        Assert.Equal(expected != 0, canvas_.CheckPhysicalKey());
        Frame();
        Assert.Equal(0, canvas_.GetKeyState());
    }

    [Fact]
    public void Two_keys_for_one_are_one_press()
    {
        Frame(HostKey.W);
        Assert.True(canvas_.CheckKeyPulse(Canvas.KEY_UP));
        // The second host key adds no new bit, so there is no second pulse. Letting go of W while
        // the arrow is held keeps the bit set without a new press.
        Frame(HostKey.W, HostKey.UpArrow);
        Assert.False(canvas_.CheckKeyPulse(Canvas.KEY_UP));
        Frame(HostKey.UpArrow);
        Assert.True(canvas_.CheckKeyState(Keys.Up));
        Assert.False(canvas_.CheckKeyPulse(Canvas.KEY_UP));
    }

    [Fact]
    public void Shift_with_control_is_no_soft_key()
    {
        Frame(HostKey.LeftShift, HostKey.LeftControl);
        Assert.Equal(0, canvas_.GetKeyState());
        Frame(HostKey.LeftShift);
        Assert.Equal(Canvas.KEY_SOFT1, canvas_.GetKeyState());
    }

    [Fact]
    public void A_clicked_key_is_there_for_one_frame()
    {
        // The click waits for the next DecideKeyState, lasts for that frame and does not count as
        // physical; -1 is ignored.
        canvas_.KeyClick(Canvas.KEY_SOFT1);
        canvas_.KeyClick(-1);
        Frame();
        Assert.True(canvas_.CheckKeyState(Canvas.KEY_SOFT1) && canvas_.CheckKeyPulse(Canvas.KEY_SOFT1));
        Assert.False(canvas_.CheckPhysicalKey());
        Frame();
        Assert.False(canvas_.CheckKeyState(Canvas.KEY_SOFT1));
        // This variant needs no frame: the pulse can be read at once.
        canvas_.KeyClickImmediate(Keys.Num5);
        Assert.True(canvas_.CheckKeyPulse(Keys.Num5));
    }

    [Fact]
    public void Disabled_keys_can_only_be_touched()
    {
        canvas_.SetDisableKeyBits(Canvas.KEY_UP);
        Frame(HostKey.UpArrow);
        Assert.Equal(0, canvas_.GetKeyState());
        // With true as its second argument, KeyDown gets past the disabled bits that stop the
        // arrow key.
        canvas_.KeyDown(Keys.Up, true);
        Frame(HostKey.UpArrow);
        Assert.Equal(Canvas.KEY_UP, canvas_.GetKeyState());
    }

    /// <summary>
    /// A guard of 500 still hides at 499 milliseconds and is over at 500. One of 20000 does not
    /// take hold, even with no time passed.
    /// </summary>
    [Theory]
    [InlineData(500, 499, true)]
    [InlineData(500, 500, false)]
    [InlineData(20000, 0, false)]
    public void A_timed_guard_hides_all_keys(int guard, int later, bool isHidden)
    {
        Frame(HostKey.Space);
        canvas_.SetInputGuard(guard);
        host_.Clock.UtcMilliseconds += later;
        Assert.Equal(!isHidden, canvas_.CheckKeyState(Canvas.KEY_SELECT));
    }

    [Fact]
    public void A_key_guard_lasts_until_all_keys_are_up()
    {
        Frame(HostKey.Space);
        canvas_.SetInputGuardKey();
        // W is new here, but Space has been held since before the guard, so W gives no pulse. The
        // empty frame ends the guard, and W counts again.
        Frame(HostKey.Space, HostKey.W);
        Assert.False(canvas_.CheckKeyPulse(Canvas.KEY_UP));
        Frame();
        Assert.False(canvas_.CheckInputGuard());
        Frame(HostKey.W);
        Assert.True(canvas_.CheckKeyPulse(Canvas.KEY_UP));
    }

    [Fact]
    public void The_wheel_turns_up_and_down_where_a_screen_asks_for_these_and_else_sideways()
    {
        // Asking for KEY_DOWN tells the canvas that this screen uses up and down, so the wheel
        // turned by -1 becomes KEY_DOWN. The question comes before the wheel turns and again
        // before the keys are decided.
        canvas_.CheckKeyPulse(Canvas.KEY_DOWN);
        host_.Input.Wheel = -1;
        KInput.Update();
        canvas_.CheckKeyPulse(Canvas.KEY_DOWN);
        canvas_.DecideKeyState();
        Assert.Equal(Canvas.KEY_DOWN, canvas_.GetKeyState());
        Assert.True(canvas_.CheckKeyRepeat(Canvas.KEY_DOWN));
        host_.Input.NextFrame();
        Frame();
        host_.Input.Wheel = 1;
        KInput.Update();
        // Since the empty frame nobody has asked for up or down, so turning up now means left.
        canvas_.DecideKeyState();
        Assert.Equal(Canvas.KEY_LEFT, canvas_.GetKeyState());
        // Sideways it stays for this screen.
        canvas_.CheckKeyPulse(Canvas.KEY_DOWN);
        canvas_.DecideKeyState();
        Assert.Equal(Canvas.KEY_LEFT, canvas_.GetKeyState());
    }

    /// <summary>
    /// Back finds the soft key whose label means going back, in Japanese or English and in any of
    /// the four places; M finds the one labelled Menu. Without such a label no soft key is pressed.
    /// </summary>
    [Theory]
    [InlineData("戻る", "", null, null, HostKey.Escape, Canvas.KEY_SOFT1)]
    [InlineData("", "BACK", null, null, HostKey.Backspace, Canvas.KEY_SOFT2)]
    [InlineData("", "", "Menu", null, HostKey.M, Canvas.KEY_SOFT3)]
    [InlineData("", "", null, "中止", HostKey.Escape, Canvas.KEY_SOFT4)]
    [InlineData("", "", null, null, HostKey.Escape, 0)]
    public void Back_and_menu_press_the_soft_key_that_says_so(string? left, string? right, string? third, string? fourth, HostKey key, int softKey)
    {
        canvas_.SetSoftLabel(left, right, third, fourth);
        // New labels are held back until UpdateSoftLabel makes them current.
        Assert.Equal("", canvas_.GetSoftLabelL());
        canvas_.UpdateSoftLabel();
        for (int press = 0; press < 2; press++)
        {
            Frame(key);
            // Backspace also sets KEY_B_BACK itself, so that bit is masked out before comparing.
            Assert.Equal(softKey, canvas_.GetKeyState() & ~Canvas.KEY_B_BACK);
            Assert.Equal(softKey != 0, canvas_.CheckKeyPulse(softKey));
            // Asking for KEY_BACK uses the pulse up, which is why the second question in the same
            // frame is answered with false.
            Assert.Equal(key != HostKey.M, canvas_.CheckKeyPulse(Canvas.KEY_BACK));
            Assert.False(canvas_.CheckKeyPulse(Canvas.KEY_BACK));
            Frame();
            Frame();
            Assert.Equal(0, canvas_.GetKeyState());
        }
    }

    [Fact]
    public void Labels_are_known_whatever_their_case()
    {
        // A label set by index counts without UpdateSoftLabel. It is no back key until the word is
        // registered, and registering and removing both ignore case.
        canvas_.SetSoftLabel(Canvas.SOFT_KEY_1, "quit");
        Assert.Equal(-1, canvas_.GetShowBackSoftKey());
        canvas_.RegistBackSoftLabel("Quit");
        Assert.Equal(Canvas.KEY_SOFT1, canvas_.GetShowBackSoftKey());
        canvas_.UnregistBackSoftLabel("QUIT");
        Assert.Equal(-1, canvas_.GetShowBackSoftKey());
    }

    /// <summary>
    /// KEY_UP names a pad button only together with KEY_GAMEPAD1, and that bit alone names none.
    /// </summary>
    [Theory]
    [InlineData(Canvas.KEY_A, 0)]
    [InlineData(Canvas.KEY_MINUS, 11)]
    [InlineData(Canvas.KEY_RSTICK_DOWN, 23)]
    [InlineData(Canvas.KEY_UP | Canvas.KEY_GAMEPAD1, 13)]
    [InlineData(Canvas.KEY_UP, -1)]
    [InlineData(Canvas.KEY_GAMEPAD1, -1)]
    public void Pad_codes_name_buttons(int key, int index) => Assert.Equal(index, Canvas.GetJoystickIndex(key));

    [Theory]
    [InlineData("https://town.example/a#top", "https://town.example/a?_lh=ja-JP#top")]
    [InlineData("https://town.example/a?b=1", "https://town.example/a?b=1&_lh=ja-JP")]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("market://details?id=a.b", null)]
    [InlineData("nonsense", null)]
    public void Only_web_pages_are_opened(string url, string? opened)
    {
        Language.Init();
        Assert.Equal(opened != null, Canvas.OpenBrowser(url));
        // SingleOrDefault gives null when nothing was opened and throws if more than one page was.
        Assert.Equal(opened, host_.Machine.OpenedUrls.SingleOrDefault());
    }

    [Fact]
    public void The_canvas_keeps_the_shape_of_a_picture_being_taken()
    {
        // The height follows from the width: 1920 / 1080 is 16 / 9. A call without arguments
        // returns to the window's own height.
        canvas_.SetAspectRatio(1080, 1920);
        Assert.Equal(canvas_.GetWidth() * 16 / 9, canvas_.GetHeight());
        canvas_.SetAspectRatio();
        Assert.Equal(host_.Window.Height, canvas_.GetHeight());
    }

    public void Dispose()
    {
        Canvas.ResetForTests();
        host_.Dispose();
    }
}
