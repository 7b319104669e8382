namespace Town;

/// <summary>All residents of the home town: one of them joins the party.</summary>
[NeedsServer]
[WindowKindOf(SubForm.TYPE_NET_RESIDENT_SELECT)]
public sealed class PartyMemberWindow : WindowKind
{
    /// <summary>The result for the first resident of the town; the others follow.</summary>
    public const int FirstResult = 100;

    const int Pages = 2, Lines = 7, Column = 32;

    static readonly int label_ = Graphics.GetColorOfRGB(37, 176, 255);
    static readonly int line_ = Graphics.GetColorOfRGB(30, 30, 23), fill_ = Graphics.GetColorOfRGB(63, 63, 50);

    Candidate[] candidates_ = [];
    string[] titles_ = [];

    sealed class Candidate(Entity person, bool isChosen)
    {
        public readonly ResidentFacts Facts = new(person);
        public readonly bool IsChosen = isChosen;
        public readonly string[] Abilities = Array.ConvertAll(HumanSystem.GetPrimaryStatusList(person, false), static value => NumberTexts.Of(value));
        public readonly string Reach = Language.LT("移動 <0>ﾏｽ", HumanSystem.GetTotalMoveArea(person))!;
    }

    public override void Init()
    {
        Form.frame_ = Form.page_ = 0;
        Form.select_ = -1;
        candidates_ = [.. HumanSystem.GetHumanList().Select(person => new Candidate(person, Array.IndexOf(Game.mainMemberSelect_, person.human.dataId) >= 0))];
        titles_ = [.. Enumerable.Range(1, Pages).Select(page => Language.LT("となり町へ呼ぶ <0>人  <1>/2", $"{candidates_.Length}\t{page}")!)];
        Form.scrollList_ = new ScrollList(1, Lines, candidates_.Length, candidates_.Length, ResidentRow.Height, 1, GameView.VALUE_SELECT, 4)
            .SetElementSize(ResidentRow.Width, ResidentRow.Height)
            .SetTouchOptionFlag(TouchOption.FLAG_THROUGH | TouchOption.FLAG_MARKER);
        Form.ScrollListElementRender = DrawRow;
    }

    public override void Update()
    {
        Form.frame_++;
        if (Form.SelectInList(hasPages: true) != 0)
        {
            Form.page_ = 1 - Form.page_;
        }
        else if (Keys.CheckKeyPulse(Canvas.KEY_SELECT) && (uint)Form.select_ < (uint)candidates_.Length && !candidates_[Form.select_].IsChosen)
        {
            Form.result_ = FirstResult + Form.select_;
            Form.Pop();
        }
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, titles_[Form.page_], 0, 3))
            return;
        if (candidates_.Length == 0)
        {
            g.DrawFittedBold("住民はまだいません。", 120, 106, 220, AppData.ColorWhite, AppData.ColorRed, Centre);
            return;
        }
        Form.DrawArrowLR(g, 63, 172, 24, Graphics.ANCHOR_MIDDLE, Canvas.KEYID_LEFT, Canvas.KEYID_RIGHT, 0, 0);
        if (Game.IsTopForm(Form))
            Form.DrawStatusBar(g);
        Form.DrawScrollList(g, 5, 80, false);
    }

    void DrawRow(Graphics g, int index, int x, int y)
    {
        var candidate = candidates_[index];
        var facts = candidate.Facts;
        Lib.FillBox2(g, x, y, ResidentRow.Width, ResidentRow.Height, candidate.IsChosen ? AppData.ColorGray : line_, fill_);
        g.ClipRect(x + 1, y + 1, ResidentRow.Width - 2, ResidentRow.Height - 2, true);
        Game.DrawHuman(g, x + 12, y + 32, 1, Form.loopCounter_, facts.Chara, 0, 100, -1, -1, -1, false);
        g.PopClip();
        if (Form.page_ == 0)
            DrawMoney(g, facts, x, y);
        else
            DrawAbilities(g, candidate, x, y);
        if (!candidate.IsChosen)
            return;
        Lib.FillAlpha(g, AppData.ColorGray, x, y, ResidentRow.Width, ResidentRow.Height, 128);
        g.PushFont(8);
        g.DrawFittedBold("選択中", x + 12, y + 18, 21, AppData.ColorRed, AppData.ColorWhite, Centre);
        g.PopFont();
    }

    static void DrawMoney(Graphics g, ResidentFacts facts, int x, int y)
    {
        g.DrawFitted(facts.Name, x + 23, y + 10, 114, AppData.ColorWhite);
        g.DrawFitted(facts.Job.name, x + 23, y + 26, 114, AppData.ColorWhite);
        g.DrawFitted("ランク ", x + 142, y + 10, 44, AppData.ColorWhite);
        g.DrawFitted(facts.Rank, x + 217, y + 10, -30, AppData.ColorWhite, Right);
        g.DrawFitted("貯金", x + 142, y + 26, 28, AppData.ColorWhite);
        g.DrawFitted(facts.Savings, x + 217, y + 26, -46, AppData.ColorWhite, Right);
    }

    static void DrawAbilities(Graphics g, Candidate candidate, int x, int y)
    {
        g.DrawFitted(candidate.Reach, x + 23, y + 10, 54, AppData.ColorWhite);
        g.DrawFitted("体力 ", x + 23, y + 26, 26, AppData.ColorWhite);
        g.DrawString(candidate.Abilities[0], x + 61, y + 20, Centre, AppData.ColorWhite);
        for (int status = 1; status < candidate.Abilities.Length; status++)
        {
            int column = x + 94 + Column * (status - 1);
            g.DrawFitted(CharaData.GetStatusName(status), column - 15, y + 10, 30, label_, Centre);
            g.DrawString(candidate.Abilities[status], column, y + 20, Centre, AppData.ColorWhite);
        }
    }
}
