namespace Town;

/// <summary>
/// What a team says about itself, how hard its town is and who may join. Before the town exists the choice is only kept;
/// in a running town the host can change it, and the others can look.
/// </summary>
[NeedsServer]
[WindowKindOf(SubForm.TYPE_SET_EVENT_MAP_COMMENT)]
public sealed class TeamSettingsWindow : OnlineWindow
{
    const int Comment = Canvas.KEYID_USER2, Difficulty = Canvas.KEYID_USER3, Range = Canvas.KEYID_USER4, Decide = Canvas.KEYID_USER1;
    const int LeftImage = 28, RightImage = 38, SideSeb = 38, LongLineFont = 11;

    static readonly int band_ = Graphics.GetColorOfRGB(176, 239, 239), field_ = Graphics.GetColorOfRGB(251, 197, 175);
    static readonly int outerLine_ = Graphics.GetColorOfRGB(215, 153, 61), innerLine_ = Graphics.GetColorOfRGB(255, 226, 213);

    ButtonCursor cursor_ = null!;
    bool isOwner_;

    bool IsRunning => Form.bool1_;
    bool IsAlone => Form.value1_ == 1;
    bool IsEditable => !IsRunning || isOwner_;
    bool HasButton => IsEditable && !(IsRunning && IsAlone);

    public override void Init()
    {
        Form.frame_ = 0;
        isOwner_ = false;
        if (IsRunning && GameForm.IsNetMode() && GameNetwork.evMapData is { mapId: > 0 } map)
        {
            isOwner_ = NumberTexts.Of(map.ownerId) == VeltaBase.GetInstance().GetFriendId();
            (Game.createMapComment_, Game.createMapDifficult_, Game.createMapHelpTarget_) = (map.commentid, map.difficult, map.helpTarget);
        }
        cursor_ = new(Form);
        int[] choices = [Comment, Difficulty, Range, Decide];
        cursor_.Reset(Array.FindAll(choices, IsOffered));
    }

    bool IsOffered(int choice) => choice switch
    {
        Comment => IsEditable && !IsAlone,
        Difficulty => HostSettings.Exist && !IsRunning,
        Range => HostSettings.HasRanges && IsEditable && !IsAlone,
        _ => HasButton,
    };

    protected override void Step()
    {
        cursor_.Step(sideways: true);
        if (!IsEditable)
            return;
        if (Keys.CheckKeyPulse(1 << Comment))
            Open(SubForm.TYPE_SET_EVENT_MAP_COMMENT_LIST);
        else if (Keys.CheckKeyPulse(1 << Difficulty))
            Open(SubForm.TYPE_SET_EVENT_DIFFICULT_LIST);
        else if (Keys.CheckKeyPulse(1 << Range))
            Open(SubForm.TYPE_SET_EVENT_HELP_TARGET_LIST);
        else if (Keys.CheckKeyPulse(1 << Decide))
            Confirm();
    }

    void Open(int list) => Form.formMan_.Push(Form, new SubForm(list));

    void Confirm()
    {
        int comment = Game.createMapComment_, range = Game.createMapHelpTarget_;
        if (IsRunning && GameNetwork.eventData is { } own && GameNetwork.evMapData is { } map && (map.commentid, map.helpTarget) != (comment, range))
        {
            var network = GameNetwork.GetInstance();
            Ask(() => !network.SetEventMapSettingData(own.eventId, own.mapId, comment, range) ? TellFailure : () =>
            {
                network.SetMapStructData(GameNetwork.evMapData! with { commentid = comment, helpTarget = range });
                Replace("設定を更新しました。<br><br>※反映に時間がかかる場合があります｡", LongLineFont);
            }, TellFailure);
            return;
        }
        Form.result_ = 1;
        Form.Pop();
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, AppData.LT("チーム情報の選択"), AppData.WINDOW_FLAG_CANCEL_BUTTON, 0))
            return;
        g.DrawFitted(IsRunning ? "現在の町の設定" : "どんな内容にしますか", 15, 38, 210, AppData.ColorBlack, Centre);
        int[] box = SubForm.DrawWndBox(g, 3);
        int x = box[0], y = box[1];
        DrawSetting(g, Comment, "チームコメント", IsAlone ? null : HostSettings.Comment(Game.createMapComment_), x, y + 3);
        if (HostSettings.Exist)
            DrawSetting(g, Difficulty, "難易度", HostSettings.Difficulty(Game.createMapDifficult_), x, y + 43);
        if (HostSettings.HasRanges)
            DrawSetting(g, Range, "募集", IsAlone ? null : HostSettings.Range(Game.createMapHelpTarget_), x, y + 83);
        g.ClipRect(0, y + 118, 240, 23, true);
        Form.DrawSideCharas(g, 120, y + 150, 178, SideSeb, Form.frame_, LeftImage, RightImage);
        g.PopClip();
        g.PushFont(10);
        g.DrawFitted(!IsRunning || IsAlone ? "※難易度は後から変更できないよ" : "※変更できるのは主催者のみです", 45, y + 132, 150, AppData.ColorBlack, Centre);
        g.PopFont();
        if (!HasButton)
            return;
        SubForm.DrawButton(g, AppData.LT(IsRunning ? "変更" : "決定"), 73, 190, 94, GameView.ID_KEYCLICK, Decide, TouchOption.Create().Margin(10, 10, 10, 10));
        cursor_.Draw(g, Decide, 73, 190, 100, 24);
    }

    /// <param name="text">Null when the town has no use for the setting.</param>
    void DrawSetting(Graphics g, int choice, string label, string? text, int x, int y)
    {
        g.FillRect(x + 1, y, 208, 14, band_);
        g.DrawFitted(label, x + 5, y + 7, 200, AppData.ColorGray, Centre);
        Lib.FillBox3(g, x + 4, y + 16, 202, 22, outerLine_, innerLine_, text == null ? AppData.ColorLightGray : field_);
        g.DrawFitted(text ?? "", x + 24, y + 27, 162, AppData.ColorBlack, Centre);
        if (!IsOffered(choice))
            return;
        Game.DrawSebAnchor(g, 38, y + 27, AppData.RSRES_COM, AppData.RESCOM_SEB_FINGER_R, Form.frame_ / 2, Middle, -1);
        Game.DrawSebAnchor(g, 202, y + 27, AppData.RSRES_COM, AppData.RESCOM_SEB_FINGER_L, Form.frame_ / 2, Middle, -1);
        GameView.AddTouch(g, GameView.ID_KEYCLICK, x + 4, y + 16, 202, 22, choice, TouchOption.Create().Margin(0, 0, 5, 5));
        cursor_.Draw(g, choice, x + 4, y + 16, 202, 22);
    }
}
