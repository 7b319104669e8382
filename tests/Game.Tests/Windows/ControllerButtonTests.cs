/*
 * Plays frames of a window by hand to check how controller buttons reach the keys and touch areas
 * of the screen. The constructor gives the shared canvas a surface manager that holds just the
 * game view, and Dispose takes it away again, since the canvas outlives a test. Frame is the usual
 * path: it feeds the host's input, lets the canvas decide its keys, then registers a key area and
 * draws the hints for it. The other tests register areas themselves, between BeginTouchRegist and
 * EndTouchRegist.
 */
using VeltaLibrary.Host;

namespace Town.Tests;

/// <summary>A controller presses the buttons of a window, also those that a keyboard has no key for.</summary>
public sealed class ControllerButtonTests : IDisposable
{
    readonly WindowFixture fixture_ = new();
    readonly Surfaces surfaces_ = new();
    readonly Canvas canvas_ = Canvas.GetInstance();

    public ControllerButtonTests()
    {
        fixture_.Host.Input.HasController = true;
        canvas_.SetSurfaceManager(surfaces_);
        canvas_.inputGuardJoystickAppFrame_ = -10; // the first frames of a run ignore the controller
        surfaces_.GetSurfaceList()[0].SetSize(480, 480);
    }

    public void Dispose()
    {
        canvas_.SetSurfaceManager(null);
        // Bindings and the last device belong to the canvas and its class, so without these two
        // lines they would reach the next test.
        canvas_.BindJoystickButtons(0);
        Canvas.lastInputDevice_ = Canvas.InputDevices.Unknown;
        fixture_.Dispose();
    }

    sealed class Surfaces : SurfaceManagerBase
    {
        public Surfaces() => surfaceList_.Add(GameView.GetInstance());
        public override void AdjustSurfaceLayout() { }
    }

    /// <summary>A frame of a window with a button for this key: touches, keys, picture.</summary>
    /// <returns>The keys that the window sees.</returns>
    int Frame(int keyId, params PadButton[] held)
    {
        // The keys are decided before the areas are registered below, so a frame answers with what
        // the frames before it have set up. A button can therefore do nothing in the frame that
        // first shows its area.
        var input = fixture_.Host.Input;
        input.ControllerButtons.Clear();
        input.ControllerButtons.UnionWith(held);
        KInput.Update();
        surfaces_.DoEvents();
        canvas_.DecideKeyState();
        var view = GameView.GetInstance();
        surfaces_.ClearTouchComponent();
        surfaces_.BeginTouchRegist(null);
        GameView.AddTouch(null, GameView.ID_KEYCLICK, 10, 10, 60, 20, GameView.VALUE_KEY | keyId, null);
        ControllerHints.Draw(new Graphics(), view, GamePad.GetInstance());
        surfaces_.EndTouchRegist(null);
        return canvas_.GetKeyState();
    }

    [Theory]
    [InlineData(Canvas.KEYID_USER1, PadButton.North)]
    [InlineData(Canvas.KEYID_USER4, PadButton.RightShoulder)]
    public void AButtonOfTheScreenHasOneOfTheController(int keyId, PadButton button)
    {
        fixture_.Open(SubForm.TYPE_TALK);
        Frame(keyId, PadButton.Guide, PadButton.Up); // a controller is in use
        Frame(keyId);
        // The press gives 0 in its own frame and in the next one; the bit of the key comes in the
        // second frame after it, and for one frame only.
        Assert.Equal(0, Frame(keyId, button));
        Assert.Equal(0, Frame(keyId)); // its usual key rests
        Assert.Equal(1 << keyId, Frame(keyId));
        Assert.Equal(0, Frame(keyId));
    }

    [Fact]
    public void AHeldSceneStaysFast()
    {
        var view = GameView.GetInstance();
        surfaces_.BeginTouchRegist(null);
        FastForward.AddTouch(new Graphics(), view, ended: false);
        surfaces_.EndTouchRegist(null);
        var scene = view.GetComponent(GameView.ID_KEYPRESS, Canvas.KEYID_USER1)!;
        // Pressing and holding give 5 steps each, losing the touch gives 1. The keys must be
        // decided after each event, because the steps are counted from the state of the canvas.
        Assert.Equal([5, 5, 1], new[] { TouchEvent.TYPE_DOWN, TouchEvent.TYPE_ON, TouchEvent.TYPE_LOST }.Select(type =>
        {
            view.OnTouchEvent(new(type, scene));
            canvas_.DecideKeyState();
            return FastForward.CountSteps(canvas_);
        }));
    }

    [Fact]
    public void ASignOfTheMapKeepsItsPriority()
    {
        var g = new Graphics();
        surfaces_.BeginTouchRegist(null); // all options of earlier frames are free
        surfaces_.EndTouchRegist(null);
        // The map is drawn before the areas of the frame are taken.
        GameView.AddTouchDelay(g, GameView.ID_BUTTON, 10, 10, 20, 20, GameView.VALUE_ICON_HINT, TouchOption.Create(TouchOption.FLAG_MIN_PRIORITY));
        surfaces_.BeginTouchRegist(null);
        GameView.AddTouch(null, GameView.ID_BUTTON, 50, 50, 20, 20, GameView.VALUE_AREA_DISP, TouchOption.Create(TouchOption.FLAG_MAX_PRIORITY));
        // The delayed sign joins here, after the area with the highest priority, and must still
        // end with priority 0.
        GameView.AddDelayTouches(g);
        surfaces_.EndTouchRegist(null);
        Assert.Equal(0, GameView.GetInstance().GetComponent(GameView.ID_BUTTON, GameView.VALUE_ICON_HINT)!.GetPriority());
    }

    [Fact]
    public void WhatClosesAWindowPressesNothingBelowIt()
    {
        var window = fixture_.Open(SubForm.TYPE_TALK).Window;
        Frame(Canvas.KEYID_USER1, PadButton.Up);
        Frame(Canvas.KEYID_USER1, PadButton.North);
        fixture_.Forms.Pop(window);
        fixture_.Forms.Execute();
        Frame(Canvas.KEYID_USER1);
        // This is the second frame after the press, when the first test would see the key. The
        // window was closed in between, so the bit must be missing; the mask leaves other keys out
        // of it.
        Assert.Equal(0, Frame(Canvas.KEYID_USER1) & Canvas.KEY_USER1);
    }
}
