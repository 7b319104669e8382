namespace Town;

/// <summary>Moving the saves to another device. Its state rides in the service's record.</summary>
public partial class Migration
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
    public bool IsMigrationStarted() => State is VeltaBase.MIGRATION_START or VeltaBase.MIGRATION_COMPLETE;

    /// <summary>The saves wait for the new device: until then they can be called back.</summary>
    public bool IsWaiting => State == VeltaBase.MIGRATION_START;

    /// <summary>Every screen is to show the code.</summary>
    public bool IsCodeShown => IsWaiting && IsForced;

    public string Code => migSave_.strs![MIGSAVES_MIGRATION_CODE] ?? "";

    int State => migSave_.ints![MIGSAVEI_MIGRATION_STATE];

    /// <summary>Nothing is asked before the move is called off.</summary>
    public bool IsForced => migSave_.ints![MIGSAVEI_FORCE_MIGRATION] == 1;

    /// <summary>The saves wait under the code. From now on this device only shows it.</summary>
    public void Begin(string code)
    {
        migSave_.strs![MIGSAVES_MIGRATION_CODE] = code;
        SetState(VeltaBase.MIGRATION_START);
    }

    /// <summary>The code of a move is to be seen on every screen, and calling the move off needs no question.</summary>
    public void Force()
    {
        migSave_.ints![MIGSAVEI_FORCE_MIGRATION] = 1;
        AppData.GetInstance().SaveSystem();
    }

    /// <param name="state">As the server knows it.</param>
    void SetState(int state)
    {
        if (state == State)
            return;
        migSave_.ints![MIGSAVEI_MIGRATION_STATE] = state;
        if (state != VeltaBase.MIGRATION_START)
            migSave_.ints[MIGSAVEI_FORCE_MIGRATION] = 0;
        AppData.GetInstance().SaveSystem();
    }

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
