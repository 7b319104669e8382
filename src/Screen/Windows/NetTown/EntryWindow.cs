namespace Town;

/// <summary>
/// The way into an event town. The player hosts one, alone or with helpers, or joins another player's: a view for the first choice,
/// one for hosting, one with the towns that have room.
/// </summary>
public abstract partial class EntryWindow : OnlineWindow
{
    protected const int ChoiceView = 0, HostView = 1, JoinView = 2;

    const int Left = Canvas.KEYID_USER2, Right = Canvas.KEYID_USER3;
    const int PublicPage = 0, FriendPage = 1;

    /// <summary>How many helpers a host can look for.</summary>
    static readonly int[] helpers_ = [1, 3, 5, 8];

    readonly KeptText helperText_ = new(static count => Language.LT("手助けを<br><co=ffffff><bo=202020><0>人</bo></co><br>募集する", count)!);

    ButtonCursor cursor_ = null!;
    int helperIndex_;
    TownRow[]? publicTowns_, friendTowns_;

    protected int Shown { get; private set; }

    /// <summary>A town for the player and the helpers.</summary>
    protected GameNetwork.evMapData_t NewTown => new() { mapId = -1, maximum = helpers_[helperIndex_] + 1 };

    bool IsFriendPage => Form.page_ == FriendPage;
    TownRow[]? Towns => IsFriendPage ? friendTowns_ : publicTowns_;

    protected void Begin(int view)
    {
        Form.frame_ = 0;
        cursor_ = new(Form);
        helperIndex_ = 2;
        (publicTowns_, friendTowns_) = (null, null);
        Show(view);
    }

    protected void Show(int view)
    {
        Shown = view;
        Form.scrollList_ = null;
        Form.SetSoftLabel(view == JoinView ? AppData.SOFT_SWITCH : 0, AppData.SOFT_MODORU, -1, -1);
        if (view == JoinView)
            cursor_.Reset();
        else
            cursor_.Reset(Left, Right);
        WriteTexts();
    }

    /// <summary>The left panel of the first view, then the right one.</summary>
    protected abstract void Choose(int view);

    protected abstract void HostAlone();
    protected abstract void HostTeam();
    protected abstract void Join(GameNetwork.evMapData_t town);

    protected override void Step()
    {
        if (Form.dialog_ is { } question)
        {
            Form.dialog_ = null;
            if (question.result_ == SubForm.ButtonResultYes)
                HostAlone();
            return;
        }
        if (Shown == JoinView)
        {
            StepList();
            return;
        }
        cursor_.Step(sideways: Shown == ChoiceView);
        bool left = Keys.CheckKeyPulse(1 << Left), right = Keys.CheckKeyPulse(1 << Right);
        if (Shown == ChoiceView && (left || right))
            Choose(left ? HostView : JoinView);
        else if (left)
            ConfirmAlone();
        else if (right)
            HostTeam();
        else if (Shown == HostView && Keys.CheckKeyPulse(Canvas.KEY_LEFT))
            helperIndex_ = Math.Max(0, helperIndex_ - 1);
        else if (Shown == HostView && Keys.CheckKeyPulse(Canvas.KEY_RIGHT))
            helperIndex_ = Math.Min(helpers_.Length - 1, helperIndex_ + 1);
    }

    void ConfirmAlone()
    {
        if (HostSettings.Exist)
            Form.formMan_.Push(Form, Form.dialog_ = SubForm.MakeSetEventMapComment(1, false));
        else
            Form.Push(AppData.LT("自分だけでとなり町に挑戦します。"), SubForm.ButtonHaiIIe);
    }

    void StepList()
    {
        if (Towns == null)
        {
            Load();
            return;
        }
        int turn = Form.scrollList_ != null ? Form.SelectInList(hasPages: true) : Keys.CheckKeyRepeat(Canvas.KEY_LEFT | Canvas.KEY_RIGHT) ? 1 : 0;
        if (turn != 0)
        {
            Form.page_ = 1 - Form.page_;
            ShowList();
        }
        else if (Game.IsPushSoftLabel(AppData.SOFT_SWITCH))
        {
            Load();
        }
        else if (Keys.CheckKeyPulse(Canvas.KEY_SELECT) && (uint)Form.select_ < (uint)Towns.Length)
        {
            var town = Towns[Form.select_];
            if (town.CanJoin(Game.GetSpecialStatureCount(false), out string? reason))
                Join(town.Map!);
            else
                Refuse(reason);
        }
    }

    /// <summary>Asks which towns of the page there are now.</summary>
    void Load()
    {
        if (!IsFriendPage)
        {
            int statues = Game.GetSpecialStatureCount(false);
            Ask(() => GameNetwork.GetInstance().GetJoinEnableData(statues) is { } towns
                ? () => ShowPublic([.. towns.Select(static town => new TownRow(town))])
                : FailToLoad, FailToLoad);
            return;
        }
        var friends = MyFriend.GetInstance().friendList_;
        if (friends.Count == 0)
        {
            ShowFriends([]);
            return;
        }
        Ask(() => GameNetwork.GetInstance().GetJoinEnableDataFriend() is { } towns
            ? () => ShowFriends([.. friends.Select(friend => new TownRow(Array.Find(towns, town => NumberTexts.Of(town.joinFriendid) == friend.friendId_), friend))])
            : FailToLoad, FailToLoad);
    }

    void FailToLoad()
    {
        TellFailure();
        if (IsFriendPage)
            ShowFriends([]);
        else
            ShowPublic([]);
    }

    void ShowPublic(TownRow[] towns)
    {
        publicTowns_ = towns;
        ShowList();
    }

    void ShowFriends(TownRow[] towns)
    {
        friendTowns_ = towns;
        ShowList();
    }

    void ShowList()
    {
        WriteTexts();
        int count = Towns?.Length ?? 0, room = Form.GetMaxListHeight();
        if (count == 0)
        {
            Form.scrollList_ = null;
            return;
        }
        MakeList(1, room / TownRow.Height + 1, count, TownRow.Width, TownRow.Height, room, (g, index, x, y) =>
        {
            if (Towns is { } towns && index < towns.Length)
                towns[index].Draw(g, x, y, Form.loopCounter_);
        });
    }

    protected virtual void Refuse(string? reason)
    {
        if (reason != null)
            Form.Push(AppData.LT(reason));
    }
}
