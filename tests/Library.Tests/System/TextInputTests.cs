using Support;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Library.Tests;

public sealed class TextInputTests : IDisposable
{
    readonly TestHost host_ = new();
    readonly Application app_ = new();

    public TextInputTests()
    {
        JThread.ResetForTests();
        Canvas.ResetForTests();
        IApplication.Init(app_);
        IApplication.TerminateCheckEnable = false;
        ((IApplicationRoot)app_).Awake();
        KInput.Update();
    }

    void Frame(string typed = "", string composition = "", params HostKey[] keys)
    {
        host_.Input.NextFrame();
        (host_.Input.TypedText, host_.Input.Composition) = (typed, composition);
        foreach (var key in keys)
            host_.Input.Press(key);
        KInput.Update();
        Canvas.GetInstance().DecideKeyState();
        app_.DrawGUI();
        foreach (var key in keys)
            host_.Input.Release(key);
    }

    [Fact]
    public void Text_is_typed_composed_pasted_and_cut_to_its_length()
    {
        app_.StartGUI_Input("名前", "みな", 0, "OK", "やめる", 8);
        Frame();
        Assert.True(host_.Input.IsTextInput);
        Frame(keys: HostKey.End);
        Frame(composition: "と");
        Assert.True(IApplication.ImeComposition);
        Frame(typed: "と\n");
        Assert.Equal("みなと", app_.GetGUI_InputText());
        Frame(keys: HostKey.Backspace);
        Frame(keys: HostKey.LeftArrow);
        Frame(typed: "x");
        Assert.Equal("みxな", app_.GetGUI_InputText());
        host_.Input.Clipboard = "12𠮷45";
        Frame(keys: [HostKey.LeftControl, HostKey.V]);
        Assert.Equal("みx12な", app_.GetGUI_InputText());
    }

    [Fact]
    public void What_is_typed_takes_the_place_of_the_old_name_up_to_the_length_that_is_accepted()
    {
        app_.StartGUI_Input("街の名前", "こもれび", 2, "OK", "やめる", 14);
        Frame();
        Frame(typed: "はなうたまちだよねえ");
        Assert.Equal("はなうたまちだ", app_.GetGUI_InputText());
        Frame(keys: [HostKey.LeftControl, HostKey.A]);
        Frame(keys: HostKey.Backspace);
        Assert.Equal("", app_.GetGUI_InputText());
    }

    [Fact]
    public void Return_accepts_but_not_while_the_input_method_works()
    {
        app_.StartGUI_Input("", "a", 0, "OK", "NO", 0);
        Frame(composition: "b");
        Frame(composition: "b", keys: HostKey.Return);
        Assert.False(app_.IsEndGUI());
        Frame(typed: "b", keys: HostKey.Return);
        Assert.False(app_.IsEndGUI());
        Frame();
        Frame(typed: "c", keys: HostKey.Return);
        Assert.True(app_.IsEndGUI());
        Assert.Equal("bc", VeltaPlugin.GetFepPanelResult()[1]);
        Assert.False(host_.Input.IsTextInput);
    }

    [Fact]
    public void Escape_gives_up_and_letters_never_reach_the_game()
    {
        app_.StartGUI_Input("", "", 0, "OK", "NO", 0);
        Frame(typed: "w", keys: HostKey.W);
        Assert.Equal(0, Canvas.GetInstance().GetKeyState());
        Frame(keys: HostKey.Escape);
        Assert.True(app_.IsEndGUI());
        Assert.Null(VeltaPlugin.GetFepPanelResult()[0]);
    }

    [Theory]
    [InlineData(HostKey.DownArrow, 2)]
    [InlineData(HostKey.UpArrow, 1)]
    public void Arrows_choose_the_button(HostKey arrow, int result)
    {
        app_.StartGUI_Input("", "", 0, "OK", "NO", 0);
        Frame(keys: arrow);
        Frame();
        Frame(keys: HostKey.Return);
        Assert.Equal(result, app_.GetGUI_Result());
    }

    public void Dispose()
    {
        IApplication.ResetForTests();
        Canvas.ResetForTests();
        host_.Dispose();
    }

    sealed class Application : IApplication
    {
        protected override void OnUpdate() { }
        protected override void OnDraw() { }
    }
}
