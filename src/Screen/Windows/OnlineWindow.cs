namespace Town;

/// <summary>A window that asks the server, behind the waiting panel, and goes on when the panel has closed.</summary>
public abstract class OnlineWindow : WindowKind
{
    volatile Action? next_;

    /// <summary>The cursor shows while the player chooses with the keys.</summary>
    protected bool ShowsCursor { get; private set; }

    /// <param name="exchange">Runs on a worker and gives back what follows, on the UI thread.</param>
    /// <param name="failed">What follows when the exchange fails.</param>
    protected void Ask(Func<Action> exchange, Action failed)
    {
        next_ = failed;
        Form.formMan_.Push(Form, ConnectForm.MakeConnectForm(() => next_ = exchange(), 0, ConnectForm.DISP_TYPE_LOAD, true));
    }

    public sealed override void Update()
    {
        if (next_ is { } next)
        {
            next_ = null;
            next();
            return;
        }
        Form.frame_ = (Form.frame_ + 1) % int.MaxValue;
        Step();
    }

    /// <summary>In every frame, unless an answer has just come.</summary>
    protected abstract void Step();

    /// <summary>On the worker: what follows when the server wants a newer game. Null when all is well.</summary>
    protected Action? CheckVersion() => !WindowKinds.Exists(SubForm.TYPE_APPLI_VERSION_UP) || !VeltaService.GetInstance().CheckVersionUp(false) ? null : () =>
    {
        Form.PopAtOnce();
        Game.Push(SubForm.MakeAppliVersionUp());
    };

    /// <summary>Opens the page on which the player can ask somebody from a list to be friends.</summary>
    protected void Meet(string friendId)
    {
        if (friendId == VeltaBase.GetInstance().GetFriendId())
            return;
        Ask(() =>
        {
            try
            {
                var found = MyFriend.GetInstance().CgiSearchFriend(friendId);
                return () => Game.Push(found == null ? null : new FriendForm(FriendForm.TYPE_APPLY, new ApplyPage(found)));
            }
            catch (VeltaException e)
            {
                Log.Info("nobody found", e);
                string reason = Http.PopErrorText();
                return () => Game.Push(FriendForm.MakeErrorDialog(reason));
            }
        }, TellFailure);
    }

    protected void TellFailure() => Form.Push(AppData.LT("通信に失敗しました"));

    /// <summary>The window has nothing to show: a message takes its place.</summary>
    protected void Replace(string message, int fontSize = 12)
    {
        Form.PopAtOnce();
        Game.Push(SubForm.MakeDialog(AppData.LT(message), "了解", 0, "メッセージ", fontSize, false));
    }

    /// <summary>Drags, the wheel and the arrow keys.</summary>
    protected void MoveList()
    {
        if (Form.scrollList_ is { elementsNum: > 0 } list && list.Update(true) != 0)
            (Form.select_, ShowsCursor) = (list.GetCursorIndex(), true);
    }

    protected ScrollList MakeList(int columns, int visibleRows, int count, int width, int height, int areaHeight, ScrollListElementRenderMethod draw, int flags = TouchOption.FLAG_MARKER | TouchOption.FLAG_THROUGH)
    {
        Form.select_ = -1;
        ShowsCursor = false;
        Form.ScrollListElementRender = draw;
        return Form.scrollList_ = new ScrollList(columns, visibleRows, count, count, height, 1)
            .SetElementSize(width, height)
            .SetListAreaHeightMax(areaHeight)
            .SetTouchOptionFlag(flags);
    }
}
