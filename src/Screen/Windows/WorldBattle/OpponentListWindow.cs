/*
 * Lists opponents from the server and starts a battle against the selected one. Init shows the
 * kept list if it is still current; otherwise the cards stay empty, and that makes Step ask for a
 * new list on the first frame. Find and the request in Challenge do the network work and return an
 * action that applies the answer. Cards and opponents share one index, which selection, drawing
 * and battle rely on.
 */
namespace Town;

/// <summary>The mayors whom the player may challenge until the next list comes.</summary>
[NeedsServer]
[WindowKindOf(SubForm.TYPE_TOWN_BATTLE_PVP_LIST)]
public sealed class OpponentListWindow : OnlineWindow
{
    public const int BATTLE_LIST_MAX = 9;

    const int Columns = 3, VisibleRows = 3, CardWidth = 69, CardHeight = 45, ListHeight = 138;
    const int CardSeb = 237;

    /// <summary>
    /// The picture frame for each state of a town, with the state as index: state 0 takes frame 1,
    /// state 1 frame 0. A state beyond 2 would throw.
    /// </summary>
    static readonly int[] cardFrames_ = [1, 0, 2];

    /// <summary>
    /// Texts and rate of each opponent, worked out once per list. ShowCards fills it in the order
    /// of Opponents, so both must change together.
    /// </summary>
    readonly List<Card> cards_ = [];
    Building[] team_ = [];
    int strength_;
    string next_ = "";

    sealed record Card(string Name, string Rank, string Odds, int Rate);

    List<AppData.PvPTown_t> Opponents => Game.pvpTownBattleList_;

    /// <summary>
    /// As an unsigned number a selection of -1 becomes huge, so one comparison rules out both no
    /// selection and one past the end. It has to come first, because the last condition indexes
    /// Opponents.
    /// </summary>
    bool CanFight => (uint)Form.select_ < (uint)cards_.Count && strength_ > 0 && Opponents[Form.select_].state == AppData.PVP_STATE_YET;

    public override void Init()
    {
        team_ = TownBattleForm.CreatePlayerTown("").Buildings;
        strength_ = TownBattleForm.CalcBuildingPower(team_);
        Form.frame_ = 0;
        Form.SetSoftLabel(AppData.SOFT_HISTORY, AppData.SOFT_MODORU, AppData.SOFT_RANKING, -1);
        cards_.Clear();
        if (Opponents.Count > 0 && !Game.CheckPvPUpdate())
            ShowCards();
    }

    void ShowCards()
    {
        next_ = Language.LT("次回更新 <0>", Lib.FormatDateString(Game.GetNextPvPUpdateTime() * 1000, "HH:mm"))!;
        cards_.Clear();
        foreach (var town in Opponents)
        {
            // The rate counts in hundredths and the card shows one decimal, cut off and not
            // rounded: 257 gives 257 / 100 = 2 and 57 / 10 = 5, so "2.5". The battle gets the full
            // 257.
            int rate = WorldBattle.PvPBattleRate(strength_, TownBattleForm.CalcBuildingPower(town.builds ?? []));
            cards_.Add(new(town.name ?? "", Language.LT("ﾗﾝｸ<0>", town.rank)!, Language.LT("<0>.<1>倍", $"{rate / 100}\t{rate % 100 / 10}")!, rate));
        }
        MakeList(Columns, VisibleRows, cards_.Count, CardWidth, CardHeight, ListHeight, DrawCard, TouchOption.FLAG_MARKER);
    }

    protected override void Step()
    {
        MoveList();
        // Bound to the first frame, so a failed or empty answer does not start a new request on
        // every later frame.
        if (Form.frame_ == 1 && cards_.Count == 0)
            Ask(Find, () => Replace("通信に失敗しました"));
        else if (Keys.CheckKeyPulse(Canvas.KEY_USER1 | Canvas.KEY_SELECT) && CanFight)
            Challenge(Form.select_);
        else if (Game.IsPushSoftLabel(AppData.SOFT_RANKING))
            Game.Push(SubForm.MakeTownBattleRankingList());
        else if (Game.IsPushSoftLabel(AppData.SOFT_HISTORY))
            Game.Push(SubForm.MakeTownBattlePvPHistory());
    }

    Action Find()
    {
        // A team without strength cannot fight, so the window closes and the server is not asked.
        if (strength_ == 0)
            return () => Form.Pop();
        var network = GameNetwork.GetInstance();
        network.UserGameData(null);
        TownBattleForm.EnterTown(team_);
        var found = network.SearchPvPTown(WorldBattle.Stage, BATTLE_LIST_MAX);
        // Nobody wins against an empty street.
        found?.RemoveAll(static town => town.builds is not { Length: > 0 });
        // A missing answer and an empty list get different messages, and a list that the filter
        // has emptied counts as empty. Neither case touches the stored list or its time; these
        // change together, in the last case.
        return found switch
        {
            null => () => Replace("世界街ﾊﾞﾄﾙ開催準備中<br>近日中にオープン予定!"),
            [] => () => Replace("現在、対戦相手がいません。<br>しばらくしてから再度お試しください"),
            _ => () =>
            {
                // ShowCards reads this list through Opponents, so it must be stored first. The
                // save comes last and holds both list and time.
                Game.pvpTownBattleList_ = found;
                Game.pvpTownBattleUpdateTime_ = Game.GetTime();
                ShowCards();
                SavedGame.Keep(Game);
            }
            ,
        };
    }

    /// <summary>The server hears of the battle first. Only then anything is staked.</summary>
    void Challenge(int index)
    {
        var town = Opponents[index];
        // Taken from the card and not worked out again, so the player sees the same rate that the
        // server and the stake get.
        int rate = cards_[index].Rate;
        VeltaBase.GetInstance().AccessCounter(0, "town_battle");
        Ask(() =>
        {
            GameNetwork.GetInstance().SendBattleStart(town.friendId, WorldBattle.Stage, rate);
            return () => TransitionSystem.MakeTransition(TransitionSystem.TRANSITION_CURTAIN, () => Begin(Game, index, rate), true, Graphics.BLACK);
        }, TellFailure);
    }

    /// <summary>Stake, loss, history and the opponent's card go into one save before the first shot.</summary>
    static void Begin(AppData game, int index, int rate)
    {
        var town = game.pvpTownBattleList_[index];
        // Takes this window away too, which is why the method is static and gets all it needs as
        // arguments.
        game.PopAllSubForms();
        WorldBattle.Begin(index, rate);
        SavedGame.Keep(game);
        // The buildings are taken as present because Find lets no town without them into the list.
        game.Push(TownBattleForm.PvPTownBattle(town.builds!, town.name ?? "", town.rank, town.charaId));
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, AppData.LT("世界街バトル"), 0, 4))
            return;
        SubForm.DrawWndBox(g, 3);
        if (cards_.Count == 0)
            return;
        g.DrawFitted("現在の対戦相手", 15, 38, 104, AppData.ColorBlack);
        g.DrawFitted(next_, 225, 38, -100, AppData.ColorBlack, Right);
        Form.DrawScrollList(g, 17, 49, false);
        // The notice appears when no opponent is left. If some are left but the selected one has
        // been fought, neither notice nor button is drawn.
        if (!Opponents.Exists(static town => town.state == AppData.PVP_STATE_YET))
            g.DrawFitted("全員と対戦済です 更新をお待ちください", 10, 200, 220, AppData.ColorBlack, Centre);
        else if (CanFight)
            Form.DrawButton3(g, AppData.LT("対戦する"), 68, 190, ButtonPlate, AppData.ColorBlack, GameView.ID_KEYCLICK, GameView.VALUE_KEY | Canvas.KEYID_USER1,
                TouchOption.Create().Margin(10, 10, 0, 10), 0, 0);
    }

    void DrawCard(Graphics g, int index, int x, int y)
    {
        var town = Opponents[index];
        var card = cards_[index];
        Game.DrawSeb(g, x, y, AppData.RSRES_COM, CardSeb, cardFrames_[town.state], -1, -1);
        if (index == Form.select_)
            g.DrawRect(x, y, 67, 44, AppData.ColorOrange);
        g.PushFont(8);
        g.DrawFitted(card.Name, x + 2, y + 7, 64, AppData.ColorBlack, Centre);
        // Cuts the figure off at the edge of its card. The clip ends before the texts, which are
        // drawn over the figure.
        g.ClipRect(x, y, 68, CardHeight, true);
        Game.DrawHuman(g, x + 11, y + 41, 1, Form.frame_, town.charaId, 0, 100, -1, -1, -1, true);
        g.PopClip();
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold(card.Rank, x + 2, y + 36, AppData.ColorBlack, Left);
        if (town.state == AppData.PVP_STATE_YET)
        {
            g.DrawFitted("勝利ﾎﾞｰﾅｽ", x + 23, y + 20, 43, AppData.ColorGray, Centre);
            g.DrawFitted(card.Odds, x + 23, y + 32, 43, AppData.ColorBlack, Centre);
        }
        else
        {
            // Any state other than open and won is shown as a defeat. The small line is what the
            // opponent says, so it gives up when the player has won.
            bool won = town.state == AppData.PVP_STATE_WIN;
            g.DrawFitted(won ? "参った…" : "やったぜ", x + 23, y + 20, 43, AppData.ColorGray, Centre);
            g.PushFont(10);
            g.SetColor(won ? AppData.ColorYellow : AppData.ColorRed);
            g.DrawStringBold(AppData.LT(won ? "勝利" : "敗北"), x + 45, y + 26, AppData.ColorBlack, Centre);
            g.PopFont();
        }
        g.PopFont();
    }
}
