/*
 * Checks how Canvas turns the host's mouse, fingers, wheel and zoom keys into touch events for a
 * surface. The constructor starts an application and gives the canvas a recording surface. Frame
 * runs one input step and returns what that surface received, as the action's number followed by
 * each pointer's id and place. Tests set the host's input, call Frame and compare the text; an
 * empty text means that no event was sent.
 */
using Support;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Library.Tests;

public sealed class CanvasTouchTests : IDisposable
{
    readonly TestHost host_ = new();
    readonly Application app_ = new();
    readonly Surface surface_ = new();
    readonly Canvas canvas_;

    public CanvasTouchTests()
    {
        // Threads and application are static and have to be cleared before this test's own
        // application is installed and started.
        JThread.ResetForTests();
        IApplication.ResetForTests();
        IApplication.Init(app_);
        IApplication.TerminateCheckEnable = false;
        IApplicationRoot root = app_;
        root.Awake();
        root.Start();
        for (int frame = 0; frame < 11; frame++)
            root.Update();
        canvas_ = Canvas.GetInstance();
        // Events reach the surface through the manager's list, so it is registered and sized like
        // the window before any input.
        canvas_.SetSurfaceManager(new Manager(surface_));
        surface_.SetSize(host_.Window.Width, host_.Window.Height);
        Frame();
    }

    /// <summary>What the surface was told: the action and, for each pointer, its id and place.</summary>
    string Frame()
    {
        // Events of earlier frames are dropped, so the text covers this frame alone. OnInputUpdate
        // comes after DecideKeyState, and NextFrame closes the host's frame last.
        surface_.Events.Clear();
        KInput.Update();
        canvas_.DecideKeyState();
        canvas_.OnInputUpdate();
        host_.Input.NextFrame();
        return string.Join("; ", surface_.Events);
    }

    /// <summary>
    /// The host counts y from the bottom and the events count it from the top.
    /// </summary>
    int Flip(int y) => host_.Window.Height - y;

    [Fact]
    public void The_mouse_is_one_finger()
    {
        host_.Input.MousePosition = new(100, Flip(50));
        host_.Input.PressMouse(0);
        // The host reports the mouse among the fingers too: it must not count twice.
        host_.Input.Touch(0, 100, Flip(50), TouchPhase.Began);
        Assert.Equal("0 0:100,50", Frame());
        // A move of less than a pixel sends no event.
        host_.Input.MousePosition = new(100.4f, Flip(50));
        Assert.Equal("", Frame());
        host_.Input.MousePosition = new(103, Flip(52));
        Assert.Equal("2 0:103,52", Frame());
        // Mouse and finger end in the same frame and still give a single release.
        host_.Input.ReleaseMouse(0);
        host_.Input.Touch(0, 103, Flip(52), TouchPhase.Ended);
        Assert.Equal("1 0:103,52", Frame());
        Assert.Equal(Canvas.InputDevices.Mouse, CurrentDevice());
    }

    Canvas.InputDevices CurrentDevice()
    {
        // The device is read after one further frame.
        Frame();
        return canvas_.GetCurrentInputDevice();
    }

    [Fact]
    public void A_finger_that_rests_belongs_to_the_gesture_of_the_other()
    {
        host_.Input.Touch(1, 10, Flip(20), TouchPhase.Began);
        host_.Input.Touch(2, 30, Flip(40), TouchPhase.Began);
        Frame();
        // Two resting fingers send nothing. As soon as one moves, the event lists both, with the
        // resting one at its old place.
        Assert.Equal("", Frame());
        host_.Input.Touch(2, 60, Flip(40), TouchPhase.Moved);
        Assert.Equal("2 0:10,20 1:60,40", Frame());
    }

    [Fact]
    public void Fingers_come_and_go_one_after_the_other()
    {
        host_.Input.Touch(1, 10, Flip(20), TouchPhase.Began);
        host_.Input.Touch(2, 30, Flip(40), TouchPhase.Began);
        // The host's finger numbers 1 and 2 become the pointer ids 0 and 1. The first finger
        // starts the gesture and the second is reported in an event of its own.
        Assert.Equal("0 0:10,20; 517 1:30,40", Frame());
        host_.Input.Touch(1, 15, Flip(20), TouchPhase.Moved);
        host_.Input.Touch(2, 30, Flip(40), TouchPhase.Ended);
        // In one frame the move of the remaining finger comes before the departure of the other,
        // and the move no longer lists the one that leaves.
        Assert.Equal("2 0:15,20; 518 1:30,40", Frame());
        host_.Input.Touch(1, 15, Flip(20), TouchPhase.Ended);
        Assert.Equal("1 0:15,20", Frame());
        Assert.Equal(Canvas.InputDevices.Touch, CurrentDevice());
    }

    [Fact]
    public void Three_fingers_end_all_touches_while_debugging()
    {
        // Config is static; the scope ends with the test and keeps DEBUG from staying on.
        using var _ = new ConfigScope();
        Config.DEBUG = true;
        // The third finger is the one that begins. It is not listed itself; the two others are
        // ended by action 3, and later moves stay silent.
        for (int finger = 1; finger <= 3; finger++)
            host_.Input.Touch(finger, 10, Flip(10), finger < 3 ? TouchPhase.Stationary : TouchPhase.Began);
        Assert.Equal("3 0:10,10 1:10,10", Frame());
        host_.Input.Touch(1, 20, Flip(10), TouchPhase.Moved);
        Assert.Equal("", Frame());
    }

    [Fact]
    public void After_a_clear_touches_count_only_once_all_are_up()
    {
        host_.Input.Touch(1, 10, Flip(10), TouchPhase.Began);
        Frame();
        // The finger is still down after the clear, so its move and its end are ignored. A new
        // touch counts again after frames with no finger left.
        canvas_.ClearKeyBuffer();
        host_.Input.Touch(1, 20, Flip(10), TouchPhase.Moved);
        Assert.Equal("", Frame());
        host_.Input.Touch(1, 20, Flip(10), TouchPhase.Ended);
        Frame();
        Frame();
        host_.Input.Touch(1, 10, Flip(10), TouchPhase.Began);
        Assert.Equal("0 0:10,10", Frame());
    }

    [Fact]
    public void The_wheel_and_the_plus_key_spread_two_fingers_where_the_screen_zooms()
    {
        // Mode 2 is what makes this surface zoom with the wheel.
        surface_.WheelMode = 2;
        int width = host_.Window.Width, middle = host_.Window.Height / 2;
        host_.Input.Wheel = 1;
        // The right pointer starts at 500 or, in a narrow window, 201 short of the width.
        int right = System.Math.Min(500, width - 201);
        // One turn gives a whole gesture in a single frame: the first pointer, the second, then a
        // move that widens the gap by 20.
        Assert.Equal($"0 0:0,{middle}; 261 0:0,{middle} 1:{right},{middle}; 2 0:0,{middle} 1:{right + 20},{middle}", Frame());
        // Used for zooming, the wheel must not press an arrow key as well.
        Assert.Equal(0, canvas_.GetKeyState());
        // The second pointer stays down for 500 milliseconds after the last turn: at 499 nothing
        // happens, one more lifts it.
        host_.Clock.UtcMilliseconds += 499;
        Assert.Equal("", Frame());
        host_.Clock.UtcMilliseconds += 1;
        Assert.Equal($"262 0:0,{middle} 1:{right + 20},{middle}", Frame());
        // The minus key begins with three events too. It stays held, so the next frame adds just
        // one to the running gesture.
        host_.Input.Press(HostKey.Minus);
        Frame();
        Assert.Equal(3, surface_.Events.Count);
        Frame();
        Assert.Single(surface_.Events);
    }

    public void Dispose()
    {
        JThread.ResetForTests();
        IApplication.ResetForTests();
        host_.Dispose();
    }

    sealed class Manager : SurfaceManagerBase
    {
        public Manager(SurfaceBase surface) => surfaceList_.Add(surface);
        public override void AdjustSurfaceLayout() { }
    }

    sealed class Surface : SurfaceBase
    {
        public List<string> Events { get; } = [];
        public int WheelMode { get; set; }

        public override int GetMouseWheelMode() => WheelMode;

        public override void OnReceiveTouchEvent(MotionEvent e)
        {
            // Places are cut to whole pixels, which keeps the expected texts free of fractions.
            string text = e.action.ToString();
            for (int i = 0; i < e.GetPointerCount(); i++)
                text += $" {e.GetPointerId(i)}:{(int)e.GetX(i)},{(int)e.GetY(i)}";
            Events.Add(text);
        }

        public override void OnTouchEvent(TouchEvent e) { }
        public override void Draw(Graphics g) { }
        public override bool IsGameSurface() => true;
        public override void RotateClear() { }
    }

    sealed class Application : IApplication
    {
        protected override void OnUpdate() { }
        protected override void OnDraw() { }
    }
}
