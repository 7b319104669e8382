namespace Town;

/// <summary>Moving the saves to another device. Its state rides in the service's record.</summary>
public class Migration
{
    public const int MIGSAVEI_MIGRATION_VER = 0;
    public const int MIGSAVEI_MIGRATION_STATE = 1;
    public const int MIGSAVEI_FORCE_MIGRATION = 2;
    public const int MIGSAVES_MIGRATION_CODE = 0;

    protected static Migration? instance_;

    public Property migSave_ = NewSave();

    public static Migration GetInstance() => instance_ ??= new Migration();

    static Property NewSave() => new([], [100, -1, 0], [], [""], []);

    public virtual void Init() { }

    /// <summary>Data were sent, or taken over by the new device.</summary>
    public bool IsMigrationStarted() => migSave_.ints![MIGSAVEI_MIGRATION_STATE] is 0 or 1;

    public void Load(byte[] data)
    {
        migSave_ = NewSave();
        migSave_.Load(data);
    }

    public byte[] Write()
    {
        migSave_.ints![MIGSAVEI_MIGRATION_VER] = AppData.APPLI_VERSION;
        VeltaBase.GetInstance().On(VeltaService.FLAG_MIGRATION_SYSTEM_SAVE_DATA);
        return migSave_.ToByteArray();
    }
}
