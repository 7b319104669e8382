namespace Town;

/// <summary>There is a newer version of the game: the player may go there at once.</summary>
[WindowKindOf(SubForm.TYPE_APPLI_VERSION_UP)]
public sealed class NewVersionWindow : WindowKind
{
    const int GoThere = 1;

    public override void Init()
    {
        Form.dialog_ = SubForm.MakeDialog(Language.LT("最新ﾊﾞｰｼﾞｮﾝが存在します。<br>ｱﾌﾟﾘをｱｯﾌﾟﾃﾞｰﾄしてください。"), "あとで\tｽﾄｱへ", 0, "メッセージ", DialogWindow.UsualFontSize, false);
        Form.formMan_.Push(Form, Form.dialog_);
    }

    /// <summary>The question is answered.</summary>
    public override void Update()
    {
        int answer = Form.dialog_?.GetResult() ?? 0;
        Form.dialog_ = null;
        if (answer != GoThere || !VeltaService.VersionUpShutDown())
            Form.Pop();
    }
}
