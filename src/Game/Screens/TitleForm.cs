namespace Town;

/// <summary>The title: starts a new game or continues one.</summary>
public partial class TitleForm : MyFormBase
{
    public TitleForm() : base(AppData.FORMID_TITLE) { }
}
