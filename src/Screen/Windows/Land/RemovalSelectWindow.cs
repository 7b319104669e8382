namespace Town;

/// <summary>The residents, those first who can reach an obstacle and have most of what it takes.</summary>
[WindowKindOf(SubForm.TYPE_REMOVAL_SELECT)]
public sealed class RemovalSelectWindow : WindowKind
{
    const int Near = 100_000;
    const int HouseSeb = 18;
    const int Confirmation = 100, Payment = 200;

    readonly List<Candidate> candidates_ = [];
    BuildingData building_ = null!;
    (int X, int Y) cell_;
    int status_;
    string title_ = "", question_ = "";

    sealed record Candidate(ResidentRow Row, bool CanReach)
    {
        public Entity Person => Row.Person;
    }

    public override void Init()
    {
        var obstacle = Form.entity_!;
        building_ = obstacle.mapChip.getBuildingData()!;
        cell_ = ObstacleWindow.CellOf(obstacle);
        status_ = building_.GetDestructClearType();
        candidates_.Clear();
        var people = GameForm.IsNetMode() ? NetTownSystem.GetHumanList() : HumanSystem.GetHumanList();
        candidates_.AddRange(people.Select(person => new Candidate(new(person), EnableRemovalArea(person)))
            .OrderByDescending(candidate => candidate.Row.Statuses[status_] + (candidate.CanReach ? Near : 0)));
        title_ = Language.LT("誰が挑戦しますか <0>人  <1>/3", $"{candidates_.Count}\t3")!;
        question_ = Language.LT("誰に撤去を依頼しましょう<br><co=2020f0><0></co>の高さが重要です。", CharaData.GetStatusName(status_))!;
        Form.scrollList_ = new ScrollList(1, 7, candidates_.Count, candidates_.Count, ResidentRow.Height, 1, GameView.VALUE_SELECT, 4)
            .SetElementSize(ResidentRow.Width, ResidentRow.Height)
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
            Form.dialog_ = null;
            if (answer.result_ == 1 && Chosen is { } chosen)
            {
                Start(chosen.Person, answer.dialogId_ == Confirmation);
                return;
            }
        }
        Form.SelectInList();
        Form.frame_++;
        if (Chosen is not { } candidate)
            return;
        if (Keys.CheckKeyPulse(Canvas.KEY_USER1) && WindowKinds.Exists(SubForm.TYPE_HOUSE_LIFE))
            Form.Push(SubForm.MakeHouseLife(candidate.Person));
        else if (Keys.CheckKeyPulse(Canvas.KEY_SELECT) && candidate.CanReach)
            Ask(candidate);
    }

    Candidate? Chosen => (uint)Form.select_ < (uint)candidates_.Count ? candidates_[Form.select_] : null;

    void Ask(Candidate candidate)
    {
        SubForm question;
        if (ObstacleRemoval.CanPay(building_, cell_.X, cell_.Y))
        {
            question = SubForm.MakeDialog(Language.LT("<0>が<br><1><2>で挑戦します", $"{candidate.Person.human.GetName()}\t{CharaData.GetStatusName(status_)}\t{candidate.Row.Statuses[status_]}")!,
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
        Form.dialog_ = question;
        Form.Push(question);
    }

    void Start(Entity person, bool takePoints)
    {
        if (takePoints)
            ObstacleRemoval.Pay(building_, cell_.X, cell_.Y);
        Form.Push(SubForm.MakeRemoval(Form.entity_!, person));
        Form.PopAtOnce();
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, title_, 0, 3))
            return;
        if (candidates_.Count == 0)
        {
            g.SetColor(AppData.DEF_COLOR_WHITE);
            g.DrawStringBold(AppData.LT("住民はまだいません。"), 120, 100, AppData.DEF_COLOR_RED, Centre);
            return;
        }
        if (Game.IsTopForm(Form))
        {
            g.PushOrigin(0, g.GetOriginY(), false);
            StatusRenderSystem.Draw(g, View.GetGameWidth() - 145, 0);
            g.PopOrigin();
        }
        Form.DrawScrollList(g, 5 - Form.SpreadList(1), 80, false);
        PopUpSystem.DrawComment(g, question_, EventCommands.COM_CHARA_ASSIST, Form.frame_, 0, "");
    }

    void DrawRow(Graphics g, int index, int x, int y)
    {
        var (row, canReach) = candidates_[index];
        int frame = Form.loopCounter_;
        row.Draw(g, x, y, frame);
        row.DrawAbilities(g, x, y, frame, status_);
        if (!canReach)
        {
            g.PushRenderMode(Graphics.OP_ADD, 160, 95);
            Plate.Draw(g, x, y, ResidentRow.Width, ResidentRow.Height, AppData.ColorBlack);
            g.PopRenderMode();
            g.PushFont(10);
            g.SetColor(AppData.ColorWhite);
            g.DrawStringBold(AppData.LT("家から遠い"), x + 23, y + 21, AppData.ColorBlack, Graphics.ANCHOR_LEFT);
            g.PopFont();
        }
        else if (!GameForm.IsNetMode() && WindowKinds.Exists(SubForm.TYPE_HOUSE_LIFE))
        {
            Game.DrawSeb(g, x + 26, y + 19, AppData.RSRES_GAME, HouseSeb, 1, -1, -1);
            GameView.AddTouch(g, GameView.ID_KEYCLICK, x + 26, y + 19, 31, 15, GameView.VALUE_KEY | Canvas.KEYID_USER1, TouchOption.Create(9).Margin(6, 6, 10, 2));
        }
        else
            row.DrawFirstAbility(g, x, y, frame, status_);
    }
}
