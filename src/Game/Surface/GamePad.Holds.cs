namespace Town;

// Keys that do something else when they are held for five seconds. Players hear of them from the support.
public sealed partial class GamePad
{
    const int HoldMillis = 5000;
    const long NotHeld = 0, HoldTaken = -1;

    /// <summary>Since when a key is down; <see cref="HoldTaken"/> until it comes up again after a hold that counted.</summary>
    long heldSince_;

    void TimeHold(TouchEvent e)
    {
        long now = JSystem.CurrentTimeMillis();
        switch (e.type)
        {
            case TouchEvent.TYPE_DOWN:
                heldSince_ = now;
                break;
            case TouchEvent.TYPE_LOST or TouchEvent.TYPE_CANCEL:
                heldSince_ = NotHeld;
                break;
            case TouchEvent.TYPE_ON when heldSince_ > NotHeld && now - heldSince_ > HoldMillis && Hold(e.component.id):
                heldSince_ = HoldTaken;
                Canvas.GetInstance().ClearKeyBuffer();
                break;
        }
    }

    /// <returns>False when the key means nothing more.</returns>
    static bool Hold(int id)
    {
        if (!SpForm.IsOffered)
            return false;
        var game = AppData.GetInstance();
        var canvas = Canvas.GetInstance();
        switch (id)
        {
            case ID_WEB when game.IsTopForm(AppData.FORMID_TITLE):
                return game.Push(new SpForm());
            case ID_SOFT2 when game.IsTopForm(AppData.FORMID_TITLE) && canvas.GetSoftLabelR() == AppData.softLabels_[AppData.SOFT_SYURYOU]:
                MyMigration.GetInstance().Force();
                return true;
            case ID_SOFT1 when game.IsTopSubForm(SubForm.TYPE_INDUSTRY_SELECT) && canvas.GetSoftLabelL() == AppData.softLabels_[AppData.SOFT_HISTORY]:
                ((SubForm)FormManager.GetInstance().GetTopForm()!).SetSoftLabel(AppData.SOFT_SUPPORT, AppData.SOFT_MODORU, -1, -1);
                return true;
            default:
                return false;
        }
    }
}
