namespace Town;

/// <summary>The first screen: loads or recovers the system save and loads the master tables.</summary>
public partial class BootForm : MyFormBase
{
    public BootForm() : base(AppData.FORMID_BOOT) { }
}
