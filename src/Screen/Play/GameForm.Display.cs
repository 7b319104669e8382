namespace Town;

// What the rules ask of the panels over the map. Not every town has every panel.
public sealed partial class GameForm
{
    const int SwitchFrames = 20;

    static T? Find<T>() where T : BaseSystem => World.world.HasSystem(typeof(T)) ? World.world.GetSystem<T>() : null;

    public override void RefreshLight(int frames) => Find<MapChipColorSystem>()?.ForceUpdate(frames);

    public override void ChangeLighting(bool off)
    {
        if (Find<MapChipColorSystem>() is not { } colours)
            return;
        if (off)
        {
            colours.SetMapChipColors(true);
            colours.ClearColoredEntities();
        }
        colours.ForceUpdate(SwitchFrames);
    }

    public override bool IsChangingSeason => Find<SeasonSystem>() is { } season && season.IsLoading();

    public override int GetMessageBottom() =>
        UnderInfoSystem.GetInfoTopY() - (TutorialSystem.IsDisplayTutorial() ? TutorialSystem.TUTORIAL_POPUP_HEIGHT : 0);

    public override Entity? GetShownBuilding() => UnderInfoSystem.GetCurrentBuilding();

    public override void MeetPlayer(Friend player) => apdat_.Push(MyFriend.GetInstance().IsFriend(player.friendId_ ?? "")
        ? new FriendForm(FriendForm.TYPE_FRIEND_MSG_CREATE, new WritePage(player))
        : new FriendForm(FriendForm.TYPE_APPLY, new ApplyPage(player)));

    public override void StartNetBattle() => apdat_.Push(SubForm.MakeNetTownBattle(null));

    public override bool LetGo() => UnderInfoSystem.LetGo();
    public override void DrawStatus(Graphics g) => StatusRenderSystem.Draw(g, view_.GetGameWidth() - StatusRenderSystem.STATUS_BAR_WIDTH, 0);
    public override void ShowGrowth(int number) => StatusRenderSystem.SetAnimetion(number);
    public override void ResetMenu() => MenuSystem.ResetMenu();
    public override void AnnounceTrophies() => TrophyGetDrawSystem.CehckTrophyReceivable();
}
