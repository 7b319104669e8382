namespace Town;

// What the game does around each update and each drawing of the stack.
public partial class FormManager
{
    const int DeveloperSlowFps = 1;

    long startTime_;
    int lastTopFormId_ = -1;
    int oldFormsNum_;

    public override void PreUpdate()
    {
        base.PreUpdate();
        long now = JSystem.CurrentTimeMillis();
        var top = GetTopForm();
        // The touch that made somebody talk must not turn the first page.
        if (top is SubForm { id_: AppData.FORMID_SUB, type_: SubForm.TYPE_TALK } talk && lastTopFormId_ == AppData.FORMID_GAME)
            talk.touchInvalidTime_ = now;
        lastTopFormId_ = top?.id_ ?? -1;
        startTime_ = now;
    }

    public override void Updated()
    {
        AppData.updateTime_ = JSystem.CurrentTimeMillis() - startTime_;
        var data = AppData.GetInstance();
        data.PlaySeFinal();
        data.CountPurchase();
        if (Config.DEBUG_SLOW && Canvas.GetInstance().CheckKeyState(Canvas.KEY_ASTERISK))
            tagFps_ = DeveloperSlowFps;
        if (data.sysSave_ != null)
        {
            EndAdvertising(data);
            data.UpdateStamina();
        }
        if (Count != oldFormsNum_ && GetTopForm() is MyFormBase top)
            top.OnTopForm();
        oldFormsNum_ = Count;
        base.Updated();
    }

    static void EndAdvertising(AppData data)
    {
        if (!data.IsAdEnabled() || data.GetAdElapsedTimeMillis() < AppData.AD_TIME_MILLIS)
            return;
        Config.ADMOB_ENABLE = false;
        data.SetSysSaveI(AppData.SYSSAVEI_24H_AD_ENABLED, 1);
        data.SaveSystem();
    }

    public override void PreDraw() => startTime_ = JSystem.CurrentTimeMillis();
    public override void Drawn() => AppData.drawTime_ = JSystem.CurrentTimeMillis() - startTime_;
}
