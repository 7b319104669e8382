namespace Town;

public sealed class MyMigration : Migration
{
    MyMigration() { }

    public static new MyMigration GetInstance() => (MyMigration)(instance_ ??= new MyMigration());

    internal static void Reset() => instance_ = null;

    /// <summary>Takes over the values that older versions kept in the system save.</summary>
    public override void Init()
    {
        var game = AppData.GetInstance();
        if (game.GetSysSaveI(AppData.SYSSAVEI_MIGRATION_STATE) is not -1 and var state)
            migSave_.ints![MIGSAVEI_MIGRATION_STATE] = state;
        if (game.GetSysSaveI(AppData.SYSSAVEI_FORCE_MIGRATION) is not -1 and var force)
            migSave_.ints![MIGSAVEI_FORCE_MIGRATION] = force;
        if (game.GetSysSaveS(AppData.SYSSAVES_MIGRATION_CODE) is { Length: > 0 } code)
            migSave_.strs![MIGSAVES_MIGRATION_CODE] = code;
        game.SetSysSaveI(AppData.SYSSAVEI_MIGRATION_STATE, -1);
        game.SetSysSaveI(AppData.SYSSAVEI_FORCE_MIGRATION, 0);
        game.SetSysSaveS(AppData.SYSSAVES_MIGRATION_CODE, "");
    }
}
