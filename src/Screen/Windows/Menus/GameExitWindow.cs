namespace Town;

/// <summary>Asks before the game ends. The town is saved; if it can't be, the player decides whether to go all the same.</summary>
[WindowKindOf(SubForm.TYPE_GAME_EXIT)]
public sealed class GameExitWindow : WindowKind
{
    SubForm? question_;
    bool unsaved_;

    public override void Init()
    {
        unsaved_ = false;
        Ask(Language.LT("ゲームを終了します"));
    }

    void Ask(string text)
    {
        question_ = Form.dialog_ = SubForm.MakeDialog(text, SubForm.ButtonHaiIIe, SubForm.ButtonResultNo, "メッセージ", DialogWindow.UsualFontSize, false);
        question_.dialogId_ = SubForm.DLGID_EXIT;
        Form.formMan_.Push(Form, question_);
    }

    /// <summary>The window is on top again: the question is answered.</summary>
    public override void Update()
    {
        if (question_ is not { } question)
            return;
        question_ = Form.dialog_ = null;
        if (question.GetResult() != SubForm.ButtonResultYes)
        {
            Form.PopAtOnce();
        }
        else if (!unsaved_ && SavedGame.TrySave(Game) is { } failure)
        {
            unsaved_ = true;
            Ask(failure + "<br>" + Language.LT("セーブせずに終了しますか"));
        }
        else
        {
            Form.formMan_.RemoveAllForms();
        }
    }
}
