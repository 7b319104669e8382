namespace Town;

/// <summary>The bar in the corner: date, money, rank, diamonds and study points. Its steps feed earned points into the rank.</summary>
public sealed partial class StatusRenderSystem : BaseSystem, IInitSystem, IUpdateSystem, IDrawSystem, IPausable
{
    public const int STATUS_BAR_WIDTH = 145;
    public const int STATUS_BAR_HEIGHT = 51;

    public const int ANIME_TYPE_MONEY = 0;
    public const int ANIME_TYPE_STUDY_POINT1 = 1;
    public const int ANIME_TYPE_STUDY_POINT4 = 4;

    const int HopSteps = 11;

    /// <summary>The list of running projects is shown with the next picture.</summary>
    public static bool drawTownInfo;

    /// <summary>For each moving number the character that hops now, or −1.</summary>
    readonly int[] numAnimetionList = new int[ANIME_TYPE_STUDY_POINT4 + 1];

    int frame_;

    static StatusRenderSystem? Current =>
        World.world.HasSystem(typeof(StatusRenderSystem)) ? World.world.GetSystem<StatusRenderSystem>() : null;

    public void Init(World world)
    {
        if (!world.isLoaded)
            TownRank.Start(0);
        Array.Fill(numAnimetionList, -1);
        world.AddEventHandler<TouchEvent>(EventType.ButtonTouch, OnButtonTouch);
    }

    public bool NeedsUpdate(int frameCount) => enabled;
    public bool NeedsDraw() => enabled;
    public void Pause(bool pauseStatus) => enabled = !pauseStatus;

    public void Update(int frameCount)
    {
        if (apdat_.IsTopFormGame())
            apdat_.ForgetUntold();
        if (TakeAnswer())
            return;
        TownRank.UpdateTownPoint();
        for (int i = 0; i < numAnimetionList.Length; i++)
            if (numAnimetionList[i] != -1 && ++numAnimetionList[i] == HopSteps)
                numAnimetionList[i] = -1;
        frame_ = (frame_ + 1) % int.MaxValue;
    }

    /// <summary>Lets the digits of a number hop one after another: it has just grown.</summary>
    public static void SetAnimetion(int type)
    {
        if (Current is { } system)
            system.numAnimetionList[type] = 0;
    }

    void OnButtonTouch(TouchEvent e)
    {
        if (e.component.id != GameView.ID_BUTTON)
            return;
        int button = e.component.value & ~0xffff;
        if (e.type == TouchEvent.TYPE_ON && button == GameView.VALUE_TOWN_PROJ_INFO)
            drawTownInfo = true;
        if (e.type != TouchEvent.TYPE_CLICK)
            return;
        if (button == GameView.VALUE_TOWN_RANK_MAX)
            apdat_.ExecEvent(AppData.EVENT_TOWN_RANK_MAX);
        else if (button == GameView.VALUE_TOWN_RANK_LOCK)
            apdat_.ExecEvent(AppData.EVENT_TOWN_LOCK_TALK);
        else if (button == GameView.VALUE_RANK_UP_CHALLENGE_BUTTON)
            StageSelectForm.Open();
        else if (button == GameView.VALUE_GAME_MAIL_BUTON)
            apdat_.Push(new FriendForm(FriendForm.TYPE_FRIEND_MESSAGE_LIST));
        else if (button == GameView.VALUE_NET_TOWN_RECRUIT)
            CheckCall();
        else if (button == GameView.VALUE_SUPPLY_TICKET_BUTTON)
            apdat_.Push(SubForm.MakeNetResident(true, true));
    }

    /// <summary>The bar's place in the save holds the points that are on their way into the rank.</summary>
    public override void Serialize(OutputStream stream) => StreamUtil.WriteInt(stream, TownRank.Pending);
    public override void Deserialize(InputStream stream) => TownRank.Start(StreamUtil.ReadInt(stream));
}
