namespace Town;

/// <summary>Leads to the page where players talk, and is gone.</summary>
[WindowKindOf(SubForm.TYPE_CHAT)]
public sealed class ChatPageWindow : WindowKind
{
    public override void Init()
    {
        if ((Language.Japanese() ? MyConfig.PAGE_CHAT : Config.URL_SITE) is { Length: > 0 } page)
            Canvas.OpenBrowser(page);
        Form.Pop();
    }
}
