namespace VeltaLibrary;

/// <summary>A screen or window on the form stack.</summary>
public partial class FormBase
{
    /// <summary>Says which screen this is; the game gives out the numbers.</summary>
    public int id_;

    public int formProcMode_;
    public FormManagerBase? formManager_;

    /// <summary>Whether the form shows its main window.</summary>
    public virtual bool CheckMainWindow() => true;
}
