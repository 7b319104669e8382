/*
 * Plays a controller through the test host and checks the keys, button states and pointer that the
 * canvas makes of it. Frame sets the held buttons, lets KInput read them, has the canvas decide
 * its key state and only then moves the host to its next frame. The canvas is a single shared
 * instance, so it is reset before a test takes it and again at the end.
 */
using Support;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Library.Tests;

public sealed class ControllerTests : IDisposable
{
    readonly TestHost host_ = new();
    readonly Canvas canvas_;

    public ControllerTests()
    {
        IApplication.ResetForTests();
        Canvas.ResetForTests();
        canvas_ = Canvas.GetInstance();
        // The first frames of a run ignore the controller.
        canvas_.inputGuardJoystickAppFrame_ = -10;
        host_.Input.HasController = true;
    }

    /// <summary>
    /// The arguments are the whole set of held buttons: whatever a call leaves out is let go, and a
    /// call without arguments lets go of everything.
    /// </summary>
    void Frame(params PadButton[] held)
    {
        host_.Input.ControllerButtons.Clear();
        host_.Input.ControllerButtons.UnionWith(held);
        KInput.Update();
        canvas_.DecideKeyState();
        host_.Input.NextFrame();
    }

    [Fact]
    public void Directions_are_held_and_shoulders_act_when_let_go()
    {
        Frame(PadButton.Up, PadButton.LeftShoulder);
        Assert.Equal(Canvas.KEY_UP, canvas_.GetKeyState());
        Frame();
        // The shoulder gives its key only in the frame after it was held, and for that one frame.
        Assert.Equal(Canvas.KEY_SOFT1, canvas_.GetKeyState());
        Frame();
        Assert.Equal(0, canvas_.GetKeyState());
    }

    [Fact]
    public void A_held_button_repeats_after_ten_frames()
    {
        var downs = new List<int>();
        for (int frame = 1; frame <= 12; frame++)
        {
            Frame(PadButton.South);
            if (canvas_.GetJoystickDown(Canvas.JOYSTICK_INDEX_A))
                downs.Add(frame);
        }
        Frame();
        // Down is told in frame 1, then after ten frames in each further one: 11 and 12.
        Assert.Equal([1, 11, 12], downs);
        Assert.True(canvas_.GetJoystickUp(Canvas.JOYSTICK_INDEX_A));
    }

    [Fact]
    public void The_pointer_clicks_where_the_stick_led_it()
    {
        // Pushing the stick brings the pointer out; the axes are cleared next so that it stays
        // where it is put.
        host_.Input.ControllerAxes[PadAxis.LeftX] = -1;
        Frame();
        host_.Input.ControllerAxes.Clear();
        canvas_.SetScreenPointer(2, 5000);
        // The pointer is kept 8 away from the edges: x 2 becomes 8, and y 5000 becomes the height
        // less 8.
        Assert.Equal([8, canvas_.GetHeight() - 8], canvas_.GetScreenCursor()!);
        Frame(PadButton.South);
        // The mouse counts y from the bottom, so height - 8 on the canvas is 8 here.
        Assert.Equal((8, 8, true), (host_.Input.MousePosition.X, host_.Input.MousePosition.Y, host_.Input.GetMouseButton(0)));
        Frame();
        Assert.False(host_.Input.GetMouseButton(0));
        Assert.Equal(0, canvas_.GetKeyState());

        Frame(PadButton.Left);
        // A direction button sends the pointer away and acts as a key in the same frame.
        Assert.Equal((null, Canvas.KEY_LEFT), (canvas_.GetScreenCursor(), canvas_.GetKeyState()));
    }

    [Fact]
    public void A_screen_that_sends_the_pointer_away_lets_its_button_go()
    {
        host_.Input.ControllerAxes[PadAxis.LeftX] = -1;
        Frame();
        host_.Input.ControllerAxes.Clear();
        Frame(PadButton.South);
        Assert.True(host_.Input.GetMouseButton(0));
        canvas_.SetControllerType(Canvas.CONTROLLER_TYPE_JOYSTICK);
        // No frame runs in between: the change of type itself must release the mouse button.
        Assert.False(host_.Input.GetMouseButton(0));
    }

    [Fact]
    public void Without_a_controller_nothing_is_pressed()
    {
        host_.Input.HasController = false;
        // The buttons are in the held set all the same, so it is the missing controller that
        // silences them.
        Frame(PadButton.South, PadButton.Up);
        Assert.Equal((0, false), (canvas_.GetJoystickPressCount(Canvas.JOYSTICK_INDEX_A), canvas_.GetJoystickPress(Canvas.JOYSTICK_INDEX_A)));
        Assert.Equal(0, canvas_.GetKeyState());
    }

    public void Dispose()
    {
        Canvas.ResetForTests();
        host_.Dispose();
    }
}
