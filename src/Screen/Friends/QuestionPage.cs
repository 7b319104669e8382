namespace Town;

/// <summary>A question about another player, with two answers.</summary>
public abstract class QuestionPage : ChoicePage
{
    const int First = 0, Second = 1;

    static readonly int note_ = Graphics.GetColorOfRGB(130, 130, 140);

    /// <summary>From the left: what does something stands at the right, as in the game's dialogs.</summary>
    static readonly int[] places_ = [Second, First];

    string name_ = "", detail_ = "";

    protected QuestionPage(Friend player) => Show(player);

    protected Friend Player { get; private set; } = null!;

    protected string PlayerId => Player.friendId_ ?? "";

    protected virtual string Title => "確認";
    protected abstract string Note { get; }

    /// <summary>What can be answered. The second answer is always there; without a first one the page only tells.</summary>
    protected abstract (string? First, string Second) Answers { get; }

    protected void Show(Friend player)
    {
        Player = player;
        name_ = NameOf(player);
        detail_ = DetailOf(player);
    }

    protected virtual string DetailOf(Friend player) => VeltaText.LT("ﾌﾟﾚｲ <0>", PlayTimeOf(player));

    protected abstract void Accept();
    protected virtual void Decline() => Form.Pop();

    /// <summary>Ends a friendship or an application, and the page.</summary>
    protected void EndContact() => Form.Exchange(() =>
    {
        Friends.CgiRefuseFriend(PlayerId);
        Friends.RefreshFriendList();
    }, () => Form.Pop());

    /// <summary>Nobody ends a friendship by a key that was pressed once more.</summary>
    public override void Init() => Form.select_ = Second;

    public override void Update()
    {
        MoveCursor(places_, Canvas.KEY_LEFT | Canvas.KEY_UP, Canvas.KEY_RIGHT | Canvas.KEY_DOWN);
        if (Answers.First == null)
            Form.select_ = Second;
        if (Keys.CheckKeyPulse(Canvas.KEY_SELECT))
        {
            if (Form.select_ == First)
                Accept();
            else
                Decline();
        }
        else if (Game.IsPushSoftLabel(AppData.SOFT_MODORU))
        {
            Form.Pop();
        }
    }

    public override void Draw(Graphics g)
    {
        DrawDialog(g, Title);
        FriendForm.Resource?.DrawSeb(g, 12, 38, FriendForm.RESFRIEND_SEB_EXCLAMATION_MARK00, 0);
        FriendForm.Resource?.DrawSeb(g, 197, 38, FriendForm.RESFRIEND_SEB_EXCLAMATION_MARK00, 0);
        DrawCentred(g, name_, 115, 46, 156, AppData.ColorBlack);
        DrawCentred(g, detail_, 115, 64, 156, AppData.ColorBlack);
        DrawCentred(g, Note, 115, 92, 206, note_);
        var (first, second) = Answers;
        if (first != null)
            DrawAnswer(g, first, First, 117);
        DrawAnswer(g, second, Second, first == null ? 65 : 13);
    }

    void DrawAnswer(Graphics g, string label, int place, int x)
    {
        g.PushFont(10);
        DrawButton(g, label, place, x, 115);
        g.PopFont();
    }
}

/// <summary>Asks somebody to be friends.</summary>
public sealed class ApplyPage(Friend player) : QuestionPage(player)
{
    protected override string Note => Player.state_ switch
    {
        Friend.STATE_FRIEND => "すでにフレンドです",
        Friend.STATE_APPLY or Friend.STATE_APPLY_WAIT => "現在フレンド申請中です",
        _ => "承認まで時間がかかります",
    };

    protected override (string? First, string Second) Answers =>
        Player.state_ is Friend.STATE_FRIEND or Friend.STATE_APPLY or Friend.STATE_APPLY_WAIT ? (null, "閉じる") : ("申請する", "やめる");

    protected override void Accept() =>
        Form.Exchange(() => Friends.CgiApplyFriend(PlayerId), () => Replace(new FriendForm(FriendForm.TYPE_APPLY_CONFIRM, new AppliedPage(Player))));
}

/// <summary>The application is on its way.</summary>
public sealed class AppliedPage(Friend player) : QuestionPage(player)
{
    protected override string Title => "報告";
    protected override string Note => "許可されるまでお待ちください";
    protected override (string? First, string Second) Answers => ("友達に知らせよう", "閉じる");
    protected override string DetailOf(Friend player) => VeltaText.LT("に申請しました。");
    protected override void Accept() => WriteMail(FriendData.INTRODUCTION_APPLY_SUBJECT, FriendData.INTRODUCTION_APPLY_TEXT);
}

/// <summary>Somebody has asked the player to be friends. One application after the other.</summary>
public sealed class ApprovePage(Friend player) : QuestionPage(player)
{
    protected override string Note => "反映まで時間がかかります";
    protected override (string? First, string Second) Answers => ("承認する", "拒否する");

    public override void Update()
    {
        // Answered, here or on the page behind "no".
        if (!Friends.applyList_.Exists(other => other.friendId_ == Player.friendId_))
        {
            if (!Friends.IsApplyUpdated())
            {
                Form.Pop();
                return;
            }
            Show(Friends.applyList_[0]);
        }
        base.Update();
    }

    protected override void Accept() => Form.Exchange(() =>
    {
        Friends.CgiApproveFriend(PlayerId);
        Friends.RefreshFriendList();
    }, () => Open(new(FriendForm.TYPE_APPROVE2, new NewFriendPage(Player))));

    protected override void Decline() => Open(new(FriendForm.TYPE_REFUSE, new RefusePage(Player)));
}

/// <summary>Says no to an application, or offers to end a friendship.</summary>
public sealed class RefusePage(Friend player) : QuestionPage(player)
{
    bool IsFriend => Player.state_ == Friend.STATE_FRIEND;

    protected override string Note => "※相手には通知されません※";
    protected override (string? First, string Second) Answers => (IsFriend ? "削除する" : "拒否する", "もどる");

    protected override void Accept()
    {
        if (IsFriend)
            Replace(new FriendForm(FriendForm.TYPE_REFUSE2, new DeletePage(Player)));
        else
            EndContact();
    }
}

/// <summary>Asks once more before a friendship ends.</summary>
public sealed class DeletePage(Friend player) : QuestionPage(player)
{
    protected override string Note => "※相手には通知されません※";
    protected override (string? First, string Second) Answers => ("削除する", "もどる");
    protected override string DetailOf(Friend player) => VeltaText.LT("を削除しますか?");
    protected override void Accept() => EndContact();
}
