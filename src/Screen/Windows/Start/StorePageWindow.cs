namespace Town;

/// <summary>Leads to the game's page in the store, and is gone.</summary>
[WindowKindOf(SubForm.TYPE_APPLI_STORE)]
public sealed class StorePageWindow : WindowKind
{
    public override void Update()
    {
        if (Config.PAGE_DESKTOP_STORE.Length > 0)
            Canvas.OpenBrowser(Config.PAGE_DESKTOP_STORE);
        Form.Pop();
    }
}
