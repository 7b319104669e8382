namespace VeltaLibrary;

// A text field with two buttons over the darkened game: what a desktop has in place of a phone's input panel.
public abstract partial class IApplication
{
    const int GUI_MODE_NONE = 0;
    const int GUI_MODE_INPUT = 1;
    const int GUI_RESULT_OK = 1;
    const int GUI_RESULT_CANCEL = 2;
    const int GuardAfterClose = 100;

    // What the keys act on.
    const int FieldSelect = 0;
    const int NegativeSelect = 1;
    const int PositiveSelect = 2;

    int guiMode_;
    int guiSelect_;
    int guiResult_;
    string inputTitle_ = "";
    string inputPositive_ = "";
    string inputNegative_ = "";
    readonly TextField inputField_ = new();
    InputPainter? inputPainter_;

    /// <summary>A text field is open.</summary>
    public bool IsGUIOpen => guiMode_ != GUI_MODE_NONE;

    /// <summary>Opens the text field. The game goes on below it.</summary>
    /// <param name="maxLength">As for <see cref="MainPanel.Fits"/>; 0 for any length.</param>
    public void StartGUI_Input(string? title, string? text, int mode, string? positive, string? negative, int maxLength = 0)
    {
        (inputTitle_, inputPositive_, inputNegative_) = (title ?? "", positive ?? "", negative ?? "");
        inputField_.Start(text ?? "", maxLength > 0 ? longer => MainPanel.Fits(longer, maxLength) : null);
        guiMode_ = GUI_MODE_INPUT;
        guiSelect_ = FieldSelect;
        guiResult_ = 0;
        inputPainter_ ??= new InputPainter();
        // The key that led here must not answer.
        Canvas.GetInstance().ClearKeyBuffer();
    }

    /// <summary>Opens the text field and waits for the answer; null when the player gave up. UI thread only.</summary>
    public string? AskText(string? title, string? text, int mode, string? positive, string? negative, int maxLength)
    {
        StartGUI_Input(title, text, mode, positive, negative, maxLength);
        GameHost.Current.Window.RunFramesUntil(() =>
        {
            ExecuteUIMethods();
            KInput.Update();
            Canvas.GetInstance().DecideKeyState();
            DrawGUI();
            return !IsGUIOpen;
        });
        if (IsGUIOpen)
            EndGUI_InputCancel();
        return guiResult_ == GUI_RESULT_OK ? GetGUI_InputText() : null;
    }

    public bool IsEndGUI() => !IsGUIOpen || UpdateGUI();
    public string GetGUI_InputText() => inputField_.Text;

    /// <summary>1 for the text, 2 when the player gave up, 0 while open.</summary>
    public int GetGUI_Result() => guiResult_;

    public void EndGUI_InputOK() => EndGUI(GUI_RESULT_OK);
    public void EndGUI_InputCancel() => EndGUI(GUI_RESULT_CANCEL);
    public void CancelGUI_Dialog() => EndGUI_InputCancel();

    void EndGUI(int result)
    {
        guiMode_ = GUI_MODE_NONE;
        guiResult_ = result;
        ImeComposition = false;
        GameHost.Current.Input.SetTextInput(false);
        inputPainter_?.Dispose();
        inputPainter_ = null;
        Canvas.GetInstance().SetInputGuard(GuardAfterClose);
    }

    /// <summary>The keys of the open text field.</summary>
    /// <returns>True when it closed.</returns>
    bool UpdateGUI()
    {
        if (ReadPreparedAnswer())
            return true;
        // The input method has the keys, also the one that ends the composition.
        if (ImeComposition || inputField_.HasJustComposed)
            return false;
        var canvas = Canvas.GetInstance();
        if (canvas.CheckKeyPulse(Canvas.KEY_UP))
            guiSelect_ = FieldSelect;
        else if (canvas.CheckKeyPulse(Canvas.KEY_DOWN))
            guiSelect_ = NegativeSelect;
        else if (canvas.CheckKeyPulse(Canvas.KEY_RIGHT))
            guiSelect_ = guiSelect_ == FieldSelect ? FieldSelect : PositiveSelect;
        else if (canvas.CheckKeyPulse(Canvas.KEY_LEFT))
            guiSelect_ = guiSelect_ == FieldSelect ? FieldSelect : NegativeSelect;
        else if (canvas.CheckKeyPulse(Canvas.KEY_SELECT))
        {
            // Whoever types fast presses the last letter and Return within one frame.
            inputField_.Update(guiSelect_ == FieldSelect);
            return Answer(guiSelect_ != NegativeSelect);
        }
        else if (canvas.CheckKeyPulse(Config.USE_FORMEDITOR ? Canvas.KEY_BACK : Canvas.KEY_B_BACK))
            return Answer(false);
        return false;
    }

    bool ReadPreparedAnswer()
    {
        if (GameHost.Current.Window.TakeAnswer() is not { } answer)
            return false;
        if (answer is not ("ok" or "cancel"))
            inputField_.Replace(answer);
        return Answer(answer != "cancel");
    }

    bool Answer(bool isPositive)
    {
        if (isPositive)
            EndGUI_InputOK();
        else
            EndGUI_InputCancel();
        return true;
    }

    /// <summary>Once a frame, above everything else.</summary>
    public void DrawGUI()
    {
        if (!IsGUIOpen || UpdateGUI())
            return;
        inputField_.Update(guiSelect_ == FieldSelect);
        ImeComposition = inputField_.Composition.Length > 0;
        int touched = inputPainter_!.Draw(inputTitle_, inputField_, inputNegative_, inputPositive_, guiSelect_);
        if (touched == FieldSelect)
        {
            guiSelect_ = FieldSelect;
            inputField_.Unmark();
        }
        else if (touched > FieldSelect)
            Answer(touched == PositiveSelect);
    }
}
