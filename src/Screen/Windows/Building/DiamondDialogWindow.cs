namespace Town;

/// <summary>Asks whether to pay diamonds, or net tickets, and takes them. Who is short of diamonds is shown the ways to get some.</summary>
[WindowKindOf(SubForm.TYPE_DAIA_DIALOG)]
public sealed class DiamondDialogWindow : WindowKind
{
    const int CentreMiddle = Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE;
    const int PayButton = 1;
    const int ShortageSeb = 208;
    const int MascotSeb = 224;

    DialogButtons? buttons_;
    string title_ = "";
    string text_ = "";

    bool IsShortage => Form.dialogType_ == SubForm.DAIA_DIALOG_TYPE_NOT_ENOUGH;
    bool TakesTickets => Form.dialogType_ == SubForm.DAIA_DIALOG_TYPE_TICKET;

    public override void Init()
    {
        Form.frame_ = 0;
        title_ = Language.LT(Form.title_) ?? "";
        text_ = Language.LT(Form.text_) ?? "";
        buttons_ = new(Form, Form.selectButtons_ ?? []);
    }

    public override void Update()
    {
        Form.frame_ = (Form.frame_ + 1) % int.MaxValue;
        if (buttons_?.TakeKeys(Keys) == true)
            return;
        if (Keys.CheckKeyPulse(Canvas.KEY_SELECT) && buttons_?.TakesAnswer != false)
        {
            if (Form.select_ == PayButton)
                Pay();
            else if (IsShortage && WindowKinds.Exists(SubForm.TYPE_INDUSTRY_SELECT))
                GoToShop();
            else
                Form.Pop();
        }
        else if (Game.IsPushSoftLabel(AppData.SOFT_MODORU))
        {
            Form.result_ = -1;
            Form.Pop();
        }
    }

    void Pay()
    {
        Game.SetAutoSave();
        if (IsShortage)
            Form.Push(new SubForm(SubForm.TYPE_TAPJOY));
        else if (TakesTickets)
            PayTickets();
        else if (OfferPayment.TryTakeDiamonds(Form.value1_, Form.dialogType_))
        {
            if (Form.dialogType_ == SubForm.DAIA_DIALOG_TYPE_YEAR_STAMINA)
                Form.Push(SubForm.MakeMessageDialog("スタミナが回復しました!", -1));
            Succeed(AppData.RESSOUND_SND_SE_KIRAN2);
        }
        else
        {
            // The notice takes this dialog's place.
            Form.Push(SubForm.MakeDiamondShortage());
            Form.PopAtOnce();
        }
    }

    void PayTickets()
    {
        if (OfferPayment.TryTakeTickets(Form.value1_))
            Succeed(AppData.RESSOUND_SND_SE_KIRAN3);
        else
            Form.Push(SubForm.MakeDialog("費用が足りません", "了解", 0, "メッセージ", 12, false));
    }

    void Succeed(int sound)
    {
        Form.result_ = 1;
        Game.ExpectGoods();
        Game.PlaySe(sound);
        Form.PopAtOnce();
    }

    /// <summary>A shop that already stands open starts anew on top.</summary>
    void GoToShop()
    {
        var forms = Form.formMan_;
        foreach (int kind in (ReadOnlySpan<int>)[SubForm.TYPE_INDUSTRY_SELECT, SubForm.TYPE_BUY_INDUSTRY])
            if (forms.GetSubForm(kind) is { } open)
                forms.Pop(open);
        Form.PopAtOnce();
        forms.Push(new SubForm(SubForm.TYPE_INDUSTRY_SELECT));
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, title_, AppData.WINDOW_FLAG_CANCEL_BUTTON, 0))
            return;
        g.PushFont(DialogWindow.UsualFontSize);
        g.SetColor(AppData.DEF_COLOR_WHITE);
        if (IsShortage)
        {
            DrawShortage(g);
        }
        else
        {
            Lib.DrawString2(g, text_, 8, 28, SubForm.DialogBoxWidth, SubForm.DialogBoxHeight, CentreMiddle, 10);
            Game.DrawItemAmount(g, TakesTickets ? ItemData.NET_TICKET_ITEM_ID : ItemData.SPECIAL_ITEM_ID, Form.value1_, 104, 83, Graphics.ANCHOR_CENTER,
                AppData.RESCOM_SEB_NUM_BLUE, false);
        }
        buttons_?.Draw(g);
        g.PopFont();
    }

    void DrawShortage(Graphics g)
    {
        Game.DrawSeb(g, 8, 37, AppData.RSRES_COM, ShortageSeb, 0, -1, -1);
        g.DrawString(text_, 117, 52, CentreMiddle);
        int frame = Form.frame_ / 15 % 2;
        g.PushImageClip(8, 43, 218, 20);
        Game.DrawSeb(g, 14, 43, AppData.RSRES_COM, MascotSeb, frame, -1, 1);
        Game.DrawSeb(g, 199, 43, AppData.RSRES_COM, MascotSeb, frame, -1, 0);
        g.PopImageClip();
    }
}
