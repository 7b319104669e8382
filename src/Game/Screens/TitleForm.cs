namespace Town;

/// <summary>The title: starts a new game or continues one.</summary>
public partial class TitleForm : FormBase
{
    public TitleForm() => id_ = AppData.FORMID_TITLE;
}
