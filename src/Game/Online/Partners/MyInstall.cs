/*
 * Pays an accepted bonus into the player's coins. Receive calls ExecuteApplyBonus, which raises
 * the game's event, credits and books the bonus through Provisioning, and then saves the town.
 */
using System.Globalization;

namespace Town;

/// <summary>The game pays its install bonuses in diamonds.</summary>
public sealed class MyInstall : InstallManager
{
    const int EventBonus = 43;

    MyInstall() => (BONUS_NAME, BONUS_MAX) = ("ダイヤ", 999);

    public static new MyInstall GetInstance() => (MyInstall)(instance ??= new MyInstall());

    internal static void Reset() => instance = null;

    protected override int[][] GetBonusItemRateTable() => LAYOUT_ID == LAYOUT_VELTA_POINT_TASTE ? [[30]] : [[0, 4000], [300, 8000]];

    protected override bool ExecuteApplyBonus(BonusItem item)
    {
        var game = AppData.GetInstance();
        game.ExecEvent(EventBonus, null, item.GetBonusValue().ToString(CultureInfo.InvariantCulture), null);
        Provisioning(item);
        try
        {
            // The bonus is already credited and booked here, so a failed save only turns to
            // SetAutoSave and Receive still returns true.
            game.SyncSaveGame();
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info("the town is saved later", e);
            game.SetAutoSave();
        }
        return true;
    }

    protected override void Provisioning(BonusItem? item)
    {
        // The credit precedes the base method, which books and saves; if it throws, the bonus is
        // not booked as received.
        if (item != null)
            AppData.GetInstance().AddCoin(item.GetBonusValue(), MyCoin.LOGTYPE_INSTALL, null);
        base.Provisioning(item);
    }
}
