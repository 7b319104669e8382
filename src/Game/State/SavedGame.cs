namespace Town;

/// <summary>Saves the town for a window that tells the player how it went.</summary>
static class SavedGame
{
    /// <returns>Null, or what to tell when the town was not saved.</returns>
    public static string? TrySave(AppData game)
    {
        try
        {
            game.SyncSaveGame();
            return null;
        }
        catch (Exception e)
        {
            Log.Error("The game was not saved.", e);
            return Language.LT("セーブに失敗しました【<0>】<1>", $"{game.saveLine_}\t{Explain(e)}");
        }
    }

    /// <summary>Why nothing could be written, in the player's words: the log has the rest.</summary>
    static string Explain(Exception error) => AppData.LT(Storage.IsDiskFull(error) ? "空き容量が不足しています。" : "ディスクを確かめてください。");

    /// <summary>
    /// Saves what has just been decided, before the player is told: what was given or taken goes to the disk together with the note about it. What
    /// can't be written now is tried again later. A net town has no save of its own.
    /// </summary>
    public static void Keep(AppData game)
    {
        if (TownView.IsNetMode())
            KeepSystem(game);
        else if (TrySave(game) != null)
            game.SetAutoSave();
    }

    /// <summary>Writes what all towns share: settings, letters, friends. Nothing that comes with money or goods.</summary>
    public static void KeepSystem(AppData game)
    {
        try
        {
            game.SaveSystem();
        }
        catch (Exception e)
        {
            Log.Error("The system save was not written.", e);
        }
    }
}
