namespace Town;

/// <summary>All residents together take on a big obstacle.</summary>
[WindowKindOf(SubForm.TYPE_BIG_REMOVAL)]
public sealed class BigRemovalWindow : ObstacleWindow
{
    const int Music = 23, WeakestShare = 4;
    const int SceneSeb = 206, ObstacleSeb = 207;
    const int PointsPerLevel = 100;

    readonly GroupFight fight_ = new(WeakestShare);
    string title_ = "", task_ = "";
    (int Folder, int Seb) scene_ = (AppData.RSRES_GAME, SceneSeb);

    public override void Init()
    {
        Begin(Form.entity_!);
        int border = Math.Max(1, NetTownSystem.RaiseBorder(Chip.getBuildingData()!.GetDestructClearBorder(Cell.X, Cell.Y)));
        var people = GameForm.IsNetMode() ? NetTownSystem.GetHumanList() : Lib.Shuffle(HumanSystem.GetHumanList());
        foreach (var person in people)
            fight_.Add(person.human.dataId, person.human.GetName(), HumanSystem.GetTotalStatus(person, true));
        if (GameForm.IsNetMode())
            foreach (var guest in NetTownSystem.GetActiveCharacterList())
                fight_.Add(guest.charaId, guest.name ?? "", guest.energyMax + guest.iQ + guest.lean + guest.charm + guest.talent);
        fight_.Begin(border);
        if (GameForm.IsNetMode() && NetTownSystem.nowEvent is { isBattleEvent: true } town
            && Array.Find(Data.eventMapObstructData, row => row?.playTown == town.playTown) is { } obstacle)
            scene_ = (Game.GetResourceManagerID(obstacle.res), obstacle.bgSeb);
        string name = AppData.LT(Chip.name);
        title_ = $"{name} Lv{Math.Max(1, border / PointsPerLevel)}";
        task_ = Language.LT("<0>の撤去に挑戦", name)!;
        Form.InitConfetti();
        // Everybody strikes until nothing is left, so the fight ends as it is decided here.
        if (fight_.TotalPower >= border)
            Remove(true);
        Game.AsyncSaveGame();
        Game.PlayBgm(Music);
    }

    public override void Update()
    {
        for (int steps = FastForward.CountSteps(Keys); steps > 0; steps--)
        {
            if (fight_.State == GroupFight.Success)
                Form.UpdateConfetti();
            fight_.Step();
        }
        if (!fight_.IsAnswerable || !Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            return;
        if (fight_.State == GroupFight.Success)
            PayNetBonus(Define.NET_TOWN_BIG_DESTRUCT_BONUS_POINT, 5);
        Form.Pop();
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, AppData.LT("撤去"), 0, 0))
            return;
        SubForm.DrawWndBox(g, 1);
        Game.DrawSeb(g, 5, 28, scene_.Folder, scene_.Seb, 0, -1, -1);
        g.PushImageClip(5, 28, 230, 132);
        fight_.DrawHead(g, title_);
        fight_.DrawPeople(g);
        if (fight_.State != GroupFight.Success)
            fight_.DrawOpponent(g, AppData.RSRES_GAME, ObstacleSeb, -2, 0);
        fight_.DrawDamages(g);
        fight_.DrawOutcome(g, Form);
        g.PopImageClip();
        fight_.DrawBalloons(g);
        if (fight_.State == GroupFight.Success)
            fight_.DrawReport(g, task_, "難しい工事に大成功!", "撤去できました!");
        else
            fight_.DrawReport(g, task_, "撤去に失敗しました", "また挑戦しましょう…");
        FastForward.AddTouch(g, View, fight_.IsAnswerable);
    }
}
