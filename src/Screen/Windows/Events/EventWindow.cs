namespace Town;

/// <summary>Tells the player that something has happened in the town, with a small scene.</summary>
[WindowKindOf(SubForm.TYPE_EVENT)]
public sealed partial class EventWindow : SceneKind
{
    const int ResourceFormat = 3;
    const int HurriedSteps = 4;
    const int NoJingle = -1;
    const int Happy = AppData.RESSOUND_SND_JINGLE_HAPPY;

    // What an item's show does at its steps.
    const int ShowDrop = 10, ShowSmoke = 50, ShowResult = 70, ShowGain = 99, ShowEnd = 100;

    static readonly int[] backgrounds_ =
    [
        SubForm.RESEVENT_SEB_BG_HAPPY_00, SubForm.RESEVENT_SEB_BG_SAD_00, SubForm.RESEVENT_SEB_BG_HAPPY_00, SubForm.RESEVENT_SEB_BG_NORMAL_00,
        SubForm.RESEVENT_SEB_BG_BUILDING, SubForm.RESEVENT_SEB_BG_NORMAL_00, SubForm.RESEVENT_SEB_BG_NORMAL_00, SubForm.RESEVENT_SEB_BG_HAPPY_00,
        SubForm.RESEVENT_SEB_BG_NORMAL_00, SubForm.RESEVENT_SEB_BG_HAPPY_00, SubForm.RESEVENT_SEB_BG_HAPPY_00, SubForm.RESEVENT_SEB_BG_BONUS,
    ];

    static readonly int[] jingles_ = [Happy, AppData.RESSOUND_SND_JINGLE_SAD, Happy, Happy, Happy, NoJingle, NoJingle, Happy, NoJingle, NoJingle, Happy, Happy];

    readonly int[] noValues_ = [];
    ResourceManager? pictures_;

    /// <summary>Steps of the text or of the show.</summary>
    int step_;

    /// <summary>Steps of the figures, which play on after the text is there.</summary>
    int figureStep_;

    int[] Values => Form.array1_ ?? noValues_;
    int Background => backgrounds_[Form.eventType_];

    bool IsItemShow => Form.eventType_ is SubForm.EVENT_USE_ITEM or SubForm.EVENT_LOT_ITEM or SubForm.EVENT_INDUSTRY;

    public override void Init()
    {
        if (Form.eventType_ == SubForm.EVENT_NON)
        {
            Form.Pop();
            return;
        }
        if (pictures_ == null)
        {
            pictures_ = new ResourceManager("img.inf", "seb.inf", null, null, null, null, null);
            // Without its pictures a notice still says what it has to say.
            if (RecordStore.ReadRecord(AppData.RS_RESOURCE, AppData.RSRES_EVENT) is { Length: > 0 } folder)
                pictures_.Load(folder, ResourceFormat);
        }
        (step_, figureStep_) = (0, 0);
        InitPicture();
        Form.jingle_ = jingles_[Form.eventType_];
    }

    void InitPicture()
    {
        switch (Form.eventType_)
        {
            case SubForm.EVENT_NEW_CUSTOMER:
                Form.character_ = Data.charaData[Values[0]];
                break;
            case SubForm.EVENT_NEW_BUILDING:
                Form.mapchipData_ = Data.mapChipData[Values[1]];
                InitBuilding(Form.mapchipData_);
                break;
            case SubForm.EVENT_USE_ITEM or SubForm.EVENT_LOT_ITEM:
                Form.item_ = Data.itemData[Values[1]];
                SpritePart.FindSeb(Game.resCom_, SmokeSeb)?.SetCurFrame(0);
                if (Form.eventType_ == SubForm.EVENT_LOT_ITEM && Values.Length > 5 && Values[5] != -1)
                    Form.mapchipData_ = Data.mapChipData[Values[5]];
                using_ = Language.LT("<0>使用中", Form.item_.name) ?? "";
                break;
            case SubForm.EVENT_CHARA_PARAMETER_UP:
                people_ = HumanSystem.GetHumanList();
                gain_ = CharaData.GetStatusName(Values[0]) + " " + Language.LT("+<0>", Values[1]);
                break;
            default:
                shownItem_ = Values.Length > 0 ? Values[0] : -1;
                pointBonus_ = Values.Length > 1 && Values[1] == 1 ? GetPointBonusText() : "";
                break;
        }
    }

    public override void Update()
    {
        if (Form.eventType_ == SubForm.EVENT_NON)
            return;
        if (IsItemShow)
            UpdateShow();
        else
            UpdateText();
    }

    /// <summary>The text is there after a while, sooner while select is held. Only then does a fresh press close the notice.</summary>
    void UpdateText()
    {
        SpritePart.FindSeb(Game.resCom_, Prompt)?.Frame();
        int steps = Keys.CheckKeyState(Canvas.KEY_SELECT) ? HurriedSteps : 1;
        for (int i = 0; i < steps; i++)
        {
            step_++;
            if (Form.eventType_ != SubForm.EVENT_NEW_BUILDING)
                figureStep_++;
            if (step_ <= SubForm.EventTextWipeLength)
            {
                OfferClosing();
                continue;
            }
            step_ = SubForm.EventTextWipeLength;
            if (Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            {
                Form.Pop();
                return;
            }
        }
    }

    void UpdateShow()
    {
        if (step_ == ShowDrop)
            Game.PlaySe(AppData.RESSOUND_SND_SE_WAVE);
        else if (step_ == ShowResult)
            Game.PlaySe(AppData.RESSOUND_SND_SE_LVUP);
        else if (step_ == ShowGain && Gain > 0)
            Game.PlaySe(AppData.RESSOUND_SND_SE_KIRAN2);

        if (Keys.CheckKeyState(Canvas.KEY_SELECT))
        {
            if (step_ is > 3 and < ShowEnd)
            {
                if (step_ < ShowResult)
                    Game.PlaySe(AppData.RESSOUND_SND_SE_LVUP);
                step_ = ShowEnd;
            }
            if (step_ > ShowEnd)
            {
                Form.Pop();
                return;
            }
        }
        else if (step_ > ShowEnd)
        {
            OfferClosing();
        }

        if (step_ == ShowSmoke)
        {
            Game.StopAllSe();
            Game.PlaySe(AppData.RESSOUND_SND_SE_ATTACK02);
        }
        if (step_ >= ShowSmoke)
        {
            if (SpritePart.FindSeb(Game.resCom_, SmokeSeb) is { } smoke && smoke.GetMaxFrame() >= smoke.GetCurFrame())
                smoke.Frame();
            if (Form.loopCounter_ % 3 == 0)
                SpritePart.FindSeb(Game.resCom_, SparkleSeb)?.Frame();
        }
        step_++;
    }

    /// <summary>What a resident has gained by an item.</summary>
    int Gain => Values.Length > 4 ? Values[4] - Values[3] : 0;

    void OfferClosing()
    {
        int[] config = SubForm.configData[Form.type_];
        if (config[SubForm.CONFIG_SOFT_R] == 0)
            Form.SetSoftLabel(config[SubForm.CONFIG_SOFT_L], AppData.SOFT_MODORU, -1, -1);
    }

    public override void Draw(Graphics g)
    {
        if (Form.eventType_ == SubForm.EVENT_NON || pictures_ == null)
            return;
        int x = 0, y = 0;
        if (!Form.eventIsFullScreen_)
        {
            if (!Form.DrawWindow(g, Form.eventTitle_, 0, 0))
                return;
            (x, y) = DrawPanel(g);
        }
        DrawPicture(g, x, y);
        DrawText(g, x, y);
    }

    (int X, int Y) DrawPanel(Graphics g)
    {
        (int x, int y) = (4, 28);
        if (Form.eventType_ == SubForm.EVENT_NEW_BUILDING)
        {
            y = 46;
        }
        else if (Background == SubForm.RESEVENT_SEB_BG_NORMAL_00)
        {
            SubForm.DrawWndBox(g, 3);
            (x, y) = (16, 48);
        }
        else if (Form.eventType_ == SubForm.EVENT_CHARA_PARAMETER_UP)
        {
            SubForm.DrawWndBox(g, 3);
            (x, y) = (16, 49);
        }
        DrawNoticeSeb(g, x, y, Background, 0, -1, ResourceManagerExtension.TopLeft);
        return (x, y);
    }

    public override void Finish()
    {
        pictures_?.Dispose();
        pictures_ = null;
    }
}
