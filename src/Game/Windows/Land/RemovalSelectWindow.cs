/*
 * Lets the player choose who removes an obstacle. Init builds the sorted candidates_, and
 * Form.select_ is an index into that list for drawing and choosing alike. Update passes a chosen
 * resident to Ask, which opens a question and keeps it in Form.dialog_. A later Update reads the
 * answer there, and Start then takes the study points if they are the payment, opens the removal
 * and leaves.
 */
namespace Town;

/// <summary>The residents, those first who can reach an obstacle and have most of what it takes.</summary>
[WindowKindOf(SubForm.TYPE_REMOVAL_SELECT)]
public sealed class RemovalSelectWindow : WindowKind
{
    const int Centre = Graphics.ANCHOR_CENTER;
    /// <summary>
    /// Added to the sorting value of those who can reach the obstacle. A near resident with 12
    /// counts as 100,012 and so comes before a distant one with 900; this holds while the values
    /// stay below 100,000.
    /// </summary>
    const int Near = 100_000;
    const int RowWidth = 222, RowHeight = 36;
    const int Adviser = 28, Stand = 1, HouseSeb = 18;
    /// <summary>
    /// Written to dialogId_, so that Update can tell from the answered question whether study
    /// points are due.
    /// </summary>
    const int Confirmation = 100, Payment = 200;

    static readonly int rowLine_ = Graphics.GetColorOfRGB(0x1E, 0x1E, 0x17), rowFill_ = Graphics.GetColorOfRGB(0x3F, 0x3F, 0x32), nameColor_ = Graphics.GetColorOfRGB(0x25, 0xB0, 0xFF);
    static readonly KeptText rank_ = new(static value => Language.LT("ランク <0>", value)!);

    readonly List<Candidate> candidates_ = [];
    BuildingData building_ = null!;
    (int X, int Y) cell_;
    int status_;

    /// <summary>
    /// CanReach holds for everyone in net mode and for anyone without a house. Otherwise the steps
    /// across and down from the house must add up to less than the move area: 3 and 4 need an area
    /// of at least 8. Status is indexed by kind, 0 to 4.
    /// </summary>
    sealed record Candidate(Entity Person, bool CanReach, int[] Status);

    public override void Init()
    {
        var obstacle = Form.entity_!;
        building_ = obstacle.mapChip.getBuildingData()!;
        cell_ = ObstacleWindow.CellOf(obstacle);
        status_ = building_.GetDestructClearType();
        // Init runs again when the window is shown again, and would otherwise add everybody twice.
        candidates_.Clear();
        var people = GameForm.IsNetMode() ? NetTownSystem.GetHumanList() : HumanSystem.GetHumanList();
        // The values are read once here, so order, rows and question agree with each other, but
        // changes show only after the next Init. Equal residents keep the order of the source
        // list.
        candidates_.AddRange(people.Select(person => new Candidate(person, EnableRemovalArea(person), [.. Enumerable.Range(0, 5).Select(kind => HumanSystem.GetStatus(person, kind, 0, true))]))
            .OrderByDescending(candidate => candidate.Status[status_] + (candidate.CanReach ? Near : 0)));
        Form.scrollList_ = new ScrollList(1, 7, candidates_.Count, candidates_.Count, RowHeight, 1, GameView.VALUE_SELECT, 4)
            .SetElementSize(RowWidth, RowHeight)
            .SetTouchOptionFlag(TouchOption.FLAG_THROUGH | TouchOption.FLAG_MARKER);
        Form.ScrollListElementRender = DrawRow;
    }

    /// <summary>Whether a resident lives near enough to the obstacle.</summary>
    public bool EnableRemovalArea(Entity person) => GameForm.IsNetMode() || person.human.myHouse is not { } house
        || Math.Abs(house.x - cell_.X) + Math.Abs(house.y - cell_.Y) < HumanSystem.GetTotalMoveArea(person);

    public override void Update()
    {
        if (Form.dialog_ is SubForm answer)
        {
            // Cleared before the result is looked at, so that an answer counts once. Any result
            // but 1 falls through to the normal update.
            Form.dialog_ = null;
            if (answer.result_ == 1 && Chosen is { } chosen)
            {
                Start(chosen.Person, answer.dialogId_ == Confirmation);
                // Start has taken the window off the stack, so nothing more may run for it.
                return;
            }
        }
        Form.scrollList_?.Update(candidates_.Count > 0);
        Form.frame_++;
        if (Chosen is not { } candidate)
            return;
        // This key works for distant residents too; only the choice itself asks for CanReach.
        if (Keys.CheckKeyPulse(Canvas.KEY_USER1) && WindowKinds.Exists(SubForm.TYPE_HOUSE_LIFE))
            Form.Push(SubForm.MakeHouseLife(candidate.Person));
        else if (Keys.CheckKeyPulse(Canvas.KEY_SELECT) && candidate.CanReach)
            Ask(candidate);
    }

    /// <summary>
    /// The cast turns -1 into a huge number, so one comparison rules out negative and too large
    /// selections. An empty list gives null.
    /// </summary>
    Candidate? Chosen => (uint)Form.select_ < (uint)candidates_.Count ? candidates_[Form.select_] : null;

    int Cost => building_.GetDestructCost(cell_.X, cell_.Y);

    void Ask(Candidate candidate)
    {
        SubForm question;
        // With enough study points only a confirmation is asked. Otherwise the question offers
        // payment in diamonds, or in tickets in net mode.
        if (Game.CheckStudyPoint(Cost, building_.GetDestructCostType()))
        {
            question = SubForm.MakeDialog(Language.LT("<0>が<br><1><2>で挑戦します", $"{candidate.Person.human.GetName()}\t{CharaData.GetStatusName(status_)}\t{candidate.Status[status_]}")!,
                SubForm.ButtonHaiIIe, 0, "メッセージ", 12, false);
            question.dialogId_ = Confirmation;
        }
        else
        {
            bool net = GameForm.IsNetMode();
            int diamonds = building_.GetDestructSubstituteAmount(cell_.X, cell_.Y);
            string unit = net ? Data.itemData[ItemData.NET_TICKET_ITEM_ID].name : AppData.LT("ダイヤ");
            question = SubForm.MakeDaiyaRecoverDialog(net ? SubForm.DAIA_DIALOG_TYPE_TICKET : SubForm.DAIA_DIALOG_TYPE_NORMAL,
                SubForm.CreateRecoverText(AppData.LT("撤去"), diamonds, unit), diamonds, SubForm.ButtonHaiIIe, 0, "メッセージ", 0);
            question.dialogId_ = Payment;
        }
        // The same object is kept and pushed, which is how Update gets at its result_.
        Form.dialog_ = question;
        Form.Push(question);
    }

    void Start(Entity person, bool takePoints)
    {
        if (takePoints)
            Game.SubStudyPoint(Cost, building_.GetDestructCostType());
        Form.Push(SubForm.MakeRemoval(Form.entity_!, person));
        // Leaves without the closing steps, and so without the end of the town's blur that
        // SubForm.Pop may bring about.
        Form.PopAtOnce();
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, Language.LT("誰が挑戦しますか <0>人  <1>/3", $"{candidates_.Count}\t3"), 0, 3))
            return;
        if (candidates_.Count == 0)
        {
            g.SetColor(AppData.DEF_COLOR_WHITE);
            g.DrawStringBold(AppData.LT("住民はまだいません。"), 120, 100, AppData.DEF_COLOR_RED, Centre);
            return;
        }
        // The status display belongs to the top window only, so it disappears while a question
        // lies above. The horizontal origin is set to 0 because x is counted from the right edge
        // of the game's width.
        if (Game.IsTopForm(Form))
        {
            g.PushOrigin(0, g.GetOriginY(), false);
            StatusRenderSystem.Draw(g, View.GetGameWidth() - 145, 0);
            g.PopOrigin();
        }
        Form.DrawScrollList(g, 5, 80, false);
        PopUpSystem.DrawComment(g, Language.LT("誰に撤去を依頼しましょう<br><co=2020f0><0></co>の高さが重要です。", CharaData.GetStatusName(status_))!, Adviser, Form.frame_, 0, "");
    }

    void DrawRow(Graphics g, int index, int x, int y)
    {
        var (person, canReach, status) = candidates_[index];
        Lib.FillBox2(g, x, y, RowWidth, RowHeight, rowLine_, rowFill_);
        Game.DrawHuman(g, x + 12, y + 32, Stand, Form.loopCounter_, person.human.GetChara(), 0, 100, -1, -1, -1, false);
        g.DrawString(rank_.Of(person.human.GetChara().rank), x + 23, y + 4, Graphics.ANCHOR_LEFT, AppData.ColorWhite);
        // Kind 0 has no column. Kinds 1 to 4 stand 32 apart, from x + 94 to x + 190, and the one
        // that the obstacle asks for is yellow.
        for (int kind = 1; kind < status.Length; kind++)
        {
            int cx = x + 94 + 32 * (kind - 1);
            g.DrawString(CharaData.GetStatusName(kind), cx, y + 4, Centre, kind == status_ ? AppData.ColorYellow : nameColor_);
            g.DrawString(NumberTexts.Of(status[kind]), cx, y + 20, Centre, AppData.ColorWhite);
        }
        // Has to come after the row's content, as it darkens all that is drawn so far; the reason
        // is then written on top.
        if (!canReach)
        {
            g.PushRenderMode(Graphics.OP_ADD, 160, 95);
            g.FillRect(x, y, RowWidth, RowHeight, AppData.ColorBlack);
            g.PopRenderMode();
            g.SetColor(AppData.ColorWhite);
            g.DrawStringBold(AppData.LT("家から遠い"), x + 23, y + 21, AppData.ColorBlack, Graphics.ANCHOR_LEFT);
        }
        else if (!GameForm.IsNetMode() && WindowKinds.Exists(SubForm.TYPE_HOUSE_LIFE))
        {
            Game.DrawSeb(g, x + 26, y + 19, AppData.RSRES_GAME, HouseSeb, 1, -1, -1);
            // The touch carries a key but no row, and Update opens the house of whoever is
            // selected.
            GameView.AddTouch(g, GameView.ID_KEYCLICK, x + 26, y + 19, 31, 15, GameView.VALUE_KEY | Canvas.KEYID_USER1, TouchOption.Create(9).Margin(6, 6, 10, 2));
        }
    }
}
