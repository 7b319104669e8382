namespace Town;

/// <summary>The first screen: loads or recovers the system save and loads the master tables.</summary>
public partial class BootForm : FormBase
{
    public BootForm() => id_ = AppData.FORMID_BOOT;
}
