/*
 * Drives a form and its widgets one frame at a time and checks what they are told and in which
 * order. HostForm passes its update and drawing on to its components, and every Widget writes its
 * calls into the log of the test object. Frame empties that log, runs the stage, draws the forms
 * and returns the entries as one line. The constructor pushes the form, so a test only adds
 * widgets and compares lines.
 */
using VeltaLibrary;

namespace Library.Tests;

/// <summary>Widgets that a form holds.</summary>
public sealed class ComponentTests : IDisposable
{
    readonly FormStage stage_ = new();
    readonly HostForm form_ = new();
    readonly List<string> log_ = [];

    sealed class HostForm : FormBase
    {
        public override bool Update()
        {
            UpdateComponents();
            return true;
        }

        public override void Draw(Graphics g) => DrawComponents(g);
    }

    class Widget(string name, List<string> log) : UIComponent(name)
    {
        /// <summary>
        /// Gathered by OR over the updates, so a key seen in a single frame can still be checked
        /// afterwards.
        /// </summary>
        public int Pressed;

        public override void OnUpdate()
        {
            log.Add(Name + ".update");
            Pressed |= Canvas.GetInstance().GetKeyState();
        }

        public override void OnDraw(Graphics g, float x, float y, float width, float height) => log.Add($"{Name}.draw{(Enable ? "" : "-")}@{x}");
        public override void OnDispose() => log.Add(Name + ".dispose");
        public override TouchValue GetTouchValue(int type, int index) => type;
    }

    sealed class Button(string name, List<string> log) : Widget(name, log);

    public ComponentTests() => stage_.Forms.Push(form_);

    public void Dispose() => stage_.Dispose();

    string Frame()
    {
        log_.Clear();
        stage_.Frame();
        stage_.Forms.Draw(new Graphics());
        return string.Join(' ', log_);
    }

    Widget Add(string name, IComponentContainer? parent = null) => (Widget)(parent ?? form_).AddComponent(new Widget(name, log_) { Enable = true });

    [Fact]
    public void A_widget_lives_from_its_first_drawing_until_its_last_container_lets_go()
    {
        var panel = Add("panel");
        panel.SetPosition(5, 0, 10, 10);
        var label = Add("label", panel);
        Assert.Same(form_, label.Form);
        // In its first frame a widget is updated just before its own drawing; from the second
        // frame on, the updates of both come before the drawings.
        Assert.Equal("panel.update panel.draw@5 label.update label.draw@0", Frame());
        Assert.Equal("panel.update label.update panel.draw@5 label.draw@0", Frame());
        // At alpha 0 the panel's child is not drawn either, but both are still updated.
        panel.Alpha = 0;
        Assert.Equal("panel.update label.update", Frame());
        panel.Alpha = 255;

        stage_.Forms.Push(stage_.Add("window"));
        stage_.Frame();
        // A panel drawn as disabled under the window would pass too, since its entry has the
        // minus; Enable itself must read true afterwards.
        Assert.DoesNotContain("panel.draw@5", Frame());
        Assert.True(panel.Enable);

        log_.Clear();
        form_.RemoveComponent(panel);
        // The child goes before its container.
        Assert.Equal(["label.dispose", "panel.dispose"], log_);
        Assert.Equal((true, true, null), (label.IsDispose, panel.IsDispose, label.Form));
        Assert.Empty(form_.Components);
    }

    [Fact]
    public void What_floats_belongs_to_the_form_and_what_is_kept_survives_it()
    {
        var panel = Add("panel");
        var balloon = new Widget("balloon", log_) { DefaultDisplayMode = UIComponent.DisplayModes.Float, Keep = true };
        panel.AddComponent(balloon);
        // The balloon was added to the panel, yet it is listed in the form.
        Assert.Equal([panel, balloon], form_.Components);
        // Keep spares the balloon when it is removed; only RemoveKeepComponents disposes it.
        form_.RemoveComponent(balloon);
        Assert.Equal((false, 1), (balloon.IsDispose, form_.Components.Count));
        UIComponent.RemoveKeepComponents();
        Assert.True(balloon.IsDispose);
    }

    [Fact]
    public void The_uppermost_modal_widget_has_the_keys()
    {
        var lower = Add("lower");
        var upper = Add("upper");
        lower.KeyInputMode = upper.KeyInputMode = UIComponent.KeyInputModes.Modal;
        // The layer decides, not the order of adding: "lower" came first but has layer 7 against
        // 3, so it alone sees the key.
        upper.Layer = 3;
        lower.Layer = 7;
        Frame();
        Frame();
        Canvas.GetInstance().KeyClick(Canvas.KEY_SELECT);
        stage_.Frame();
        Assert.Equal((Canvas.KEY_SELECT, 0, 0), (lower.Pressed, upper.Pressed, Canvas.GetInstance().GetKeyState()));
    }

    [Fact]
    public void Children_are_found_by_class_and_name()
    {
        var panel = Add("panel");
        var first = Add("a", panel);
        var button = panel.AddComponent(new Button("b", log_));
        Assert.Equal([first, button], panel.GetComponents<Widget>());
        // The overload with a Type wants exactly that class and leaves the Button out, while the
        // generic one takes derived classes as well.
        Assert.Equal([first], panel.GetComponents(typeof(Widget)));
        Assert.Same(button, panel.GetComponent(typeof(Button), "b"));
        Assert.Null(panel.GetComponent<Button>("a"));
        // The button was made without the Enable = true that Add sets, and its touch value is
        // inactive.
        Assert.Equal((7, false), ((int)first.DoGetTouchValue(7, 0), button.DoGetTouchValue(7, 0).Active));
    }
}
