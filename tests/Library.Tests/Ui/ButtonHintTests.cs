/*
 * Checks the button hints that Joystick draws, the records it keeps of hints already seen, and the
 * mapping of controller buttons to keys and dialog answers. The constructor installs a one-glyph
 * sheet and a form whose drawing each test supplies. Frame then plays one frame with given buttons
 * held and reports the glyph's alpha, so most tests are a series of Frame calls with expected
 * strengths. The sheet and Joystick's state are static, so the order of calls and resets matters.
 */
using Support;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Library.Tests;

/// <summary>The signs that tell which button of a controller does what.</summary>
public sealed class ButtonHintTests : IDisposable
{
    readonly FormStage stage_ = new();
    readonly DrawingForm form_ = new();

    public ButtonHintTests()
    {
        var glyphs = new ResourceManager { img = [new Image(stage_.Host.Graphics.CreateTexture(64, 64, HostPixelFormat.Argb32))] };
        var writer = new SebWriter(1);
        writer.Add(0, new SebCell { Frame = 0, TexId = 0, W = 48, H = 48 });
        // The array has to reach the Xbox index, where the one sheet with a 48 by 48 cell goes.
        glyphs.seb = new Seb?[Veltalib.BUTTONS_XBOX + 1];
        glyphs.seb[Veltalib.BUTTONS_XBOX] = new Seb(writer.ToByteArray()) { Resource = glyphs };
        Veltalib.resource = glyphs;
        stage_.Host.Input.HasController = true;
        stage_.Forms.Push(form_);
        stage_.Forms.SetPrintForm(form_); // without surfaces, nothing else is drawn
        // The first frames of a run ignore the controller.
        for (int i = 0; i < 3; i++)
            stage_.Frame();
    }

    sealed class DrawingForm : FormBase
    {
        public Action<Graphics>? OnDraw { get; set; }
        public override void Draw(Graphics g) => OnDraw?.Invoke(g);
    }

    /// <returns>How strongly the glyph was drawn; 0 when it was not.</returns>
    int Frame(params PadButton[] held)
    {
        // The held buttons are replaced, not added to, so a call without arguments releases them
        // all. Old draws go too, since the first draw with vertices is taken as the glyph.
        stage_.Host.Input.ControllerButtons.Clear();
        stage_.Host.Input.ControllerButtons.UnionWith(held);
        stage_.Host.Graphics.Draws.Clear();
        stage_.Frame();
        stage_.Host.Input.NextFrame();
        return stage_.Host.Graphics.Draws.Find(draw => draw.Vertices.Length > 0) is { } glyph ? glyph.Vertices[0].Color.A : 0;
    }

    [Fact]
    public void AHintFadesAsItsButtonIsPressed()
    {
        form_.OnDraw = g => Joystick.ShowFadeButton(g, Joystick.Buttons.Y, 20, 30, 7, 100);
        Assert.Equal(0, Frame()); // no controller has been used
        // This press wakes the controller and already counts as the first towards fading.
        Frame(PadButton.North);
        var seen = new List<int>();
        for (int press = 0; press < 5; press++)
        {
            // The frame without buttons releases Y, so that the next one is a new press. Each
            // press takes a quarter of 255 off: 191, 127, 63, then 0, where it stays.
            seen.Add(Frame());
            Frame(PadButton.North);
        }
        Assert.Equal([191, 127, 63, 0, 0], seen);
        Canvas.GetInstance().RaiseJoystickButtonDraw();
        Assert.Equal(255, Frame(PadButton.North));
    }

    [Fact]
    public void AHintThatWasSeenStaysAwayAlsoInTheNextRun()
    {
        // Hints are drawn once a controller has been in use.
        Frame(PadButton.South);
        form_.OnDraw = g => Joystick.ShowOnceButton(g, Joystick.Buttons.L, 0, 0, "map", 100);
        Assert.NotEqual(0, Frame());
        // A record holds the button's number, the form's type name joined to the key, and whether
        // the hint is still to be shown. The first drawing writes 1 and the next frame turns it to
        // 0.
        Assert.Equal("6,DrawingForm_map,1", PlayerPrefs.GetString(Joystick.ONCEBUTTON_PREF_KEY));
        Assert.Equal(0, Frame());
        Assert.Equal("6,DrawingForm_map,0", PlayerPrefs.GetString(Joystick.ONCEBUTTON_PREF_KEY));

        // This drops what is in memory, so the stored record alone keeps the hint away until
        // ResetOnceButtons clears it.
        Joystick.ResetForTests();
        Assert.Equal(0, Frame());
        Joystick.ResetOnceButtons();
        Assert.NotEqual(0, Frame());
    }

    [Fact]
    public void DamagedRecordsAreSkipped()
    {
        // Lines with a button that is no number, with missing fields or with nothing in them are
        // passed over, and the two good ones keep their order.
        PlayerPrefs.SetString(Joystick.ONCEBUTTON_PREF_KEY, "6,A_x,1\nL,A_y,1\n7\n\n9,A_z,0");
        Joystick.ResetForTests();
        Assert.Equal([("A_x", true), ("A_z", false)], Joystick.GetOnceButtons().Select(hint => (hint.key_, hint.visible_)));
        Frame(PadButton.South);
        // A comma separates the fields of a record, so a key may not contain one.
        Assert.Throws<ArgumentException>(() => Joystick.ShowOnceButton(new Graphics(), Joystick.Buttons.L, 0, 0, "a,b", 100));
    }

    /// <summary>
    /// Confirm and X follow the kind of controller, not a fixed position: Switch confirms with the
    /// east button, the others with the south one.
    /// </summary>
    [Theory]
    [InlineData(PadKind.Xbox, PadButton.South, PadButton.West)]
    [InlineData(PadKind.Switch, PadButton.East, PadButton.North)]
    [InlineData(PadKind.PlayStation, PadButton.South, PadButton.North)]
    public void TheButtonsAreWhereTheControllerHasThem(PadKind kind, PadButton confirm, PadButton x)
    {
        stage_.Host.Input.ControllerKind = kind;
        var canvas = Canvas.GetInstance();
        Frame(confirm, x);
        Assert.True(canvas.GetJoystickButton(canvas.GetJoystickKeyOK()));
        Assert.True(canvas.GetJoystickButton(Canvas.JOYSTICK_INDEX_X));
        Frame();
        Assert.True(canvas.CheckKeyPulse(Canvas.KEY_SELECT));
    }

    /// <summary>
    /// The answer starts on No, so South alone confirms No; Right moves to Yes first, and East
    /// refuses.
    /// </summary>
    [Theory]
    [InlineData(new[] { PadButton.South }, Dialog.BUTTON_NO)]
    [InlineData(new[] { PadButton.Right, PadButton.South }, Dialog.BUTTON_YES)]
    [InlineData(new[] { PadButton.East }, Dialog.BUTTON_NO)]
    public void AQuestionIsAnsweredWithTheController(PadButton[] presses, int answer)
    {
        // What led to the question is still held: it is no answer.
        var held = stage_.Host.Input.ControllerButtons;
        held.Add(PadButton.South);
        // The callback feeds the controller while Show waits. Frame 0 keeps the old press, odd
        // frames hold nothing, and frames 2, 4 and so on hold one press each, so every press has a
        // release before it.
        stage_.Host.Window.InQuestion = frame =>
        {
            held.Clear();
            if (frame == 0)
                held.Add(PadButton.South);
            else if (frame % 2 == 0 && frame / 2 <= presses.Length)
                held.Add(presses[frame / 2 - 1]);
        };
        Assert.Equal(answer, new Dialog(Dialog.DIALOG_YESNO, "?").Show());
    }

    public void Dispose()
    {
        // The sheet is static and would otherwise stay for other tests.
        Veltalib.resource = null;
        stage_.Dispose();
    }
}
