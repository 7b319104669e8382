namespace Town;

// Pictures of the town.
public sealed partial class GameForm
{
    const int FramesBeforeCapture = 3;
    const int EventPictureTaken = 100;
    const int ButtonBase = 32, ButtonRow = 3;
    const int KeyClick = GameView.VALUE_KEY | 20;

    static readonly int captionColor_ = Graphics.GetColorOfRGB(220, 236, 242);

    /// <summary>Thanks for the first picture taken from the shop, with the reward that its offer names.</summary>
    internal const int EventShopPictureTaken = 99;

    int captureStep_;
    bool captured_;
    bool isCaptureFromShop_;
    bool isSharing_;
    bool pictureIsKept_;
    int oldDrawLevel_;

    public override void CaptureMode(bool fromShop, bool directly, bool sharing)
    {
        (captured_, captureStep_, pictureIsKept_) = (false, 0, false);
        (isCaptureFromShop_, isSharing_) = (fromShop, sharing);
        oldDrawLevel_ = apdat_.GetSysSaveI(AppData.SYSSAVEI_DRAW_LEVEL);
        apdat_.SetSysSaveI(AppData.SYSSAVEI_DRAW_LEVEL, 0);
        ChangeState(directly ? STATE_CAPTURE_EXE : STATE_CAPTURE);
    }

    public void FinishCapture()
    {
        ChangeState(STATE_MAIN);
        apdat_.SetSysSaveI(AppData.SYSSAVEI_DRAW_LEVEL, oldDrawLevel_);
        formMan_.DrawAllForms();
        World.world.systemManager.PauseSystems(false);
    }

    /// <summary>The map is drawn as ever, without steps of the town, until the picture is taken.</summary>
    void UpdateCapture()
    {
        if (captured_)
        {
            // The forms stand still while the picture is taken: it is there, or it failed.
            if (formMan_.IsPause())
                return;
            FinishCapture();
            if (!pictureIsKept_)
                Push(AppData.LT("画像を保存できませんでした"));
            else if (isSharing_)
                RewardPicture();
            return;
        }
        World.world.LateUpdate();
        if (captureStep_++ == 0)
            formMan_.DrawAllForms();
        if (captureStep_ <= FramesBeforeCapture)
            return;
        captured_ = true;
        if (isSharing_)
            SNSShareUtil.ShareScreenshot2(MakeShareText(), Language.Japanese() ? MyConfig.SHARE_URL_JP : MyConfig.SHARE_URL_EN, () => pictureIsKept_ = true);
        else
            formMan_.Capture(view_, null, paths => pictureIsKept_ = paths.Length > 0, false, false);
    }

    /// <summary>What goes with a shared picture. Friends find each other by the number in it.</summary>
    static string MakeShareText()
    {
        string id = MyFriend.GetInstance().GetFriendID();
        return "\n" + AppData.LT("ミルハナポリスで街をつくっています!<br>#ミルハナポリス<br>") + (id.Length > 0 ? Language.LT("フレンドID：「<0>」", id) + "\n" : "");
    }

    /// <summary>A picture to show around is worth something, an offer of the shop or an event; the town is saved with it.</summary>
    void RewardPicture()
    {
        if (IsMainMode())
        {
            var offer = isCaptureFromShop_ ? Array.Find(Data.shopData, row => row?.effectType == ShopData.EFFECT_TYPE_BONUS_DIA) : null;
            offer?.BuyExe();
            // The shop has its thanks for the first one only.
            apdat_.ExecEvent(isCaptureFromShop_ && apdat_.IsFirstExecEvent(EventShopPictureTaken) ? EventShopPictureTaken : EventPictureTaken);
        }
        else
        {
            RewardNetPicture();
        }
        if (SavedGame.TrySave(apdat_) is { } failure)
            Push(failure);
    }

    /// <summary>The bar belongs to the picture. It can only be looked at here.</summary>
    void DrawCapturedBar(Graphics g)
    {
        GameView.DisableAdditionTouch();
        StatusRenderSystem.Draw(g, view_.GetGameWidth() - StatusRenderSystem.STATUS_BAR_WIDTH, 0);
        GameView.EnableAdditionTouch();
    }

    /// <summary>The town with a caption and the button that takes the picture.</summary>
    void DrawCaptureButton(Graphics g)
    {
        int x = view_.GetGameWidth() / 2, bottom = view_.GetGameHeight();
        TextLayout.Draw(g, CaptureCaption, 0, 57, view_.GetGameWidth(), 28, captionColor_, 2, Graphics.ANCHOR_CENTER, false);
        apdat_.resCom_?.DrawSebEx(g, x, bottom - 32, ButtonBase, ButtonRow, 100, Graphics.ANCHOR_CENTER);
        g.PushFont(10);
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold(null, AppData.LT("撮影"), x, bottom - 20, AppData.ColorBlack, Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE);
        g.PopFont();
        GameView.AddTouch(g, GameView.ID_KEYCLICK, x - 50, bottom - 32, 100, 24, KeyClick, TouchOption.Create().Margin(10, 10, 10, 10));
    }

    static string CaptureCaption => "<bo=171717>" + AppData.LT("街を撮影して\nSNSでシェアしよう") + "</bo>";

    /// <returns>True when the frame ends with it.</returns>
    bool TakeCaptureKeys()
    {
        if (captured_)
            return true;
        if (!canvas_.CheckKeyPulse(Canvas.KEY_SELECT))
            return false;
        ChangeState(STATE_CAPTURE_EXE);
        return true;
    }
}
