namespace Town;

/// <summary>What a town project costs now: each time it is held it gets dearer.</summary>
sealed class ProjectCosts(TownEventData project)
{
    const int RedDigits = 112, NoCost = 0, Pitch = 47, IconRoom = 21;

    readonly int money_ = project.GetCostMoney();
    readonly int[] points_ = project.GetCostPoint();

    public string Money { get; } = AppData.YEN(project.GetCostMoney());

    static AppData Game => AppData.GetInstance();

    public int MoneyColor => Game.GetMoney() < money_ ? AppData.ColorRed : AppData.ColorBlack;

    public bool CanPay
    {
        get
        {
            for (int kind = 0; kind < points_.Length; kind++)
                if (!Game.CheckStudyPoint(points_[kind], kind))
                    return false;
            return Game.CheckMoney(money_);
        }
    }

    /// <summary>The study points of each kind, in a row. Those that the town lacks are red.</summary>
    public void DrawPoints(Graphics g, int x, int y)
    {
        for (int kind = 0; kind < points_.Length; kind++, x += Pitch)
        {
            int cost = points_[kind];
            if (cost == NoCost)
                g.PushRenderMode(Graphics.OP_ADD, 128, 128);
            Game.DrawSebAnchor(g, x - IconRoom, y, AppData.RSRES_COM, PointIcon, kind, Graphics.ANCHOR_LEFT, -1);
            int digits = Game.CheckStudyPoint(cost, kind) ? AppData.RESCOM_SEB_NUM_BLUE : RedDigits;
            Game.DrawNumImage(g, cost == NoCost ? "-" : NumberTexts.Of(cost), digits, x, y + 8, Graphics.ANCHOR_LEFT, false, 100);
            if (cost == NoCost)
                g.PopRenderMode();
        }
    }
}
