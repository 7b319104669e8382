using System.Globalization;

namespace VeltaLibrary;

/// <summary>Requests around moving the saves to another device. The old device gets a code; who types it on the new one gets the saves.</summary>
public abstract partial class VeltaBase
{
    public const int MIGRATION_NONE = -1;
    public const int MIGRATION_START = 0;
    public const int MIGRATION_COMPLETE = 1;

    /// <summary>The code; null offline.</summary>
    public static string? ConnectMigrationStart(byte[] data) =>
        OfflineMode ? null : StringUtil.DecodeUtf8(Connect("migration.php" + MakeQuery("mode", "start"), data));

    public static byte[]? ConnectMigrationRead(string code) => OfflineMode ? null : Expand(AskMigration("read", code));

    public static int ConnectMigrationComplete(string code) => AskMigrationNumber("complete", code);

    public static int ConnectMigrationCancel(string code) => AskMigrationNumber("cancel", code);

    /// <summary>One of the MIGRATION_ numbers.</summary>
    public static int ConnectMigrationState(string code) => AskMigrationNumber("state", code);

    /// <summary>When the saves behind the code were sent, if it was that player who sent them; −1 otherwise.</summary>
    public static long ConnectMigrationCheck(string code, int backUserId)
    {
        if (OfflineMode)
            return -1;
        byte[] reply = AskMigration("check", code, MakeQuery("back_userid", backUserId)) ?? throw new IOException("no reply");
        return long.TryParse(StringUtil.DecodeUtf8(reply), CultureInfo.InvariantCulture, out long time) && time >= 1 ? time : -1;
    }

    static byte[]? AskMigration(string mode, string code, string more = "") => Connect("migration.php" + MakeQuery("mode", mode) + MakeQuery("pw", code) + more);

    static int AskMigrationNumber(string mode, string code) =>
        OfflineMode ? MIGRATION_NONE : int.Parse(StringUtil.DecodeUtf8(AskMigration(mode, code)), CultureInfo.InvariantCulture);
}
