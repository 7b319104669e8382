namespace Town;

/// <summary>A player in a list: figure, badges, name and rank. What the list is about stands to the right of it.</summary>
public sealed class PlayerRow
{
    public const int Width = 206, Height = 24;

    const int Figure = 1;

    static readonly int line_ = Graphics.GetColorOfRGB(195, 217, 236), fill_ = Graphics.GetColorOfRGB(227, 241, 249);
    static readonly int ownLine_ = Graphics.GetColorOfRGB(195, 217, 136), ownFill_ = Graphics.GetColorOfRGB(227, 241, 149);
    static readonly int figureLine_ = Graphics.GetColorOfRGB(96, 240, 186), figureFill_ = Graphics.GetColorOfRGB(129, 243, 200);

    readonly string name_, rank_;
    readonly int leader_, pass_, degree_;
    readonly bool isFriend_;

    /// <param name="rank">The town's; a player without one has no town yet, and no name to show.</param>
    /// <param name="degree">Of the title.</param>
    public PlayerRow(string name, int rank, int leader, int pass, int degree, bool isOwn, bool isFriend)
    {
        name_ = rank > 0 ? name : "";
        rank_ = rank > 0 ? Language.LT("ﾗﾝｸ<0>", rank)! : "";
        (leader_, pass_, degree_, IsOwn, isFriend_) = (leader, pass, degree, isOwn, isFriend);
    }

    public PlayerRow(Friend player) : this(IsSelf(player) ? AppData.LT("あなた") : player.name_ ?? "", player.rank_, player.learderId_, player.goldPass_, player.degreeRank_,
        IsSelf(player), MyFriend.GetInstance().IsFriend(player.friendId_ ?? ""))
    {
    }

    public bool IsOwn { get; }

    static bool IsSelf(Friend player) => player.friendId_ == VeltaBase.GetInstance().GetFriendId();

    /// <param name="room">For the name.</param>
    public void Draw(Graphics g, int x, int y, int frame, int room)
    {
        var game = AppData.GetInstance();
        Lib.FillBox2(g, x, y, Width, Height, IsOwn ? ownLine_ : line_, IsOwn ? ownFill_ : fill_);
        Lib.FillBox2(g, x, y, 45, Height, figureLine_, figureFill_);
        g.ClipRect(x + 1, y + 1, 43, 22, true);
        game.DrawHuman(g, x + 12, y + 26, Figure, frame, leader_, 0, 100, -1, -1, -1, true);
        g.PopClip();
        if (isFriend_)
        {
            g.PushFont(8);
            g.SetColor(AppData.ColorWhite);
            g.DrawStringBold(AppData.LT("ﾌﾚﾝﾄﾞ"), x + 22, y + 1, AppData.ColorOrange, Centre);
            g.PopFont();
        }
        if (pass_ == 1)
            game.DrawGoldPass(g, x + 36, y + 11, 50);
        game.DrawDegreeRank(g, x + 20, y + 11, degree_);
        g.PushFont(10);
        g.DrawFitted(name_, x + 48, y + 7, room, AppData.ColorBlack);
        g.DrawFitted(rank_, x + 48, y + 18, 44, AppData.ColorBlack);
        g.PopFont();
    }
}
