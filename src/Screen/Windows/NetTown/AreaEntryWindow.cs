namespace Town;

/// <summary>
/// From within the net town, while no area is taken yet: the player thinks again. The window waits beside the map while an area is chosen, and comes
/// back when the player does.
/// </summary>
[NeedsServer]
[WindowKindOf(SubForm.TYPE_NET_FIRST_RESELECT, SubForm.TYPE_NET_FIRST_SELECT_OWNER, SubForm.TYPE_NET_FIRST_SELECT_RECRUIT)]
public sealed class AreaEntryWindow : EntryWindow
{
    int FirstView => Form.type_ switch
    {
        SubForm.TYPE_NET_FIRST_SELECT_OWNER => HostView,
        SubForm.TYPE_NET_FIRST_SELECT_RECRUIT => JoinView,
        _ => ChoiceView,
    };

    public override void Init() => Begin(FirstView);

    protected override void Step()
    {
        base.Step();
        if (!Game.IsPushSoftLabel(AppData.SOFT_MODORU))
            return;
        if (FirstView == ChoiceView)
            Game.SwitchToMainGame();
        else
            Game.Push(SubForm.MakeNetFirstReselect());
    }

    protected override void Choose(int view)
    {
        Game.Push(view == HostView ? SubForm.MakeNetFirstSelectOwner() : SubForm.MakeNetFirstSelectRecruit());
        Form.Pop();
    }

    protected override void HostAlone() { }
    protected override void HostTeam() { }
    protected override void Join(GameNetwork.evMapData_t town) { }
}
