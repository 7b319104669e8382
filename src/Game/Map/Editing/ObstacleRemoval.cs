namespace Town;

/// <summary>
/// The way to get rid of an obstacle: a small one has a window of its own, a big one is a challenge for all residents that is paid before it begins.
/// </summary>
sealed class ObstacleRemoval
{
    readonly Vector2D<int> cell_ = new();
    SubForm? question_;
    bool paysDiamonds_;

    static AppData Game => AppData.GetInstance();

    public void Begin(Entity obstacle)
    {
        if (obstacle.mapChip.getBuildingData() is not { isBigDestruct: true } building)
        {
            Game.Push(SubForm.MakeRemovalSelect(obstacle));
            return;
        }
        (cell_.x, cell_.y) = (obstacle.mapChipRect?.xi ?? obstacle.cell.xi, obstacle.mapChipRect?.yi ?? obstacle.cell.yi);
        paysDiamonds_ = false;
        question_ = MapQuestion.Ask(VeltaText.LT("住民全員で撤去に挑戦しますか<br>費用<0>", AppData.YEN(building.GetDestructCost(cell_.x, cell_.y))));
    }

    /// <summary>Whether the player has the study points for a small obstacle.</summary>
    public static bool CanPay(BuildingData obstacle, int xi, int yi) => Game.CheckStudyPoint(obstacle.GetDestructCost(xi, yi), obstacle.GetDestructCostType());

    public static void Pay(BuildingData obstacle, int xi, int yi) => Game.SubStudyPoint(obstacle.GetDestructCost(xi, yi), obstacle.GetDestructCostType());

    /// <summary>Goes on once the player has answered.</summary>
    public void Update()
    {
        if (question_ is not { } question)
            return;
        question_ = null;
        if (!MapQuestion.Agreed(question) || MapSystem.GetMapChipBuild(cell_) is not { hasMapChip: true } obstacle || obstacle.mapChip.getBuildingData() is not { } building)
            return;
        if (!paysDiamonds_)
        {
            int cost = building.GetDestructCost(cell_.x, cell_.y);
            if (!Game.CheckMoney(cost))
            {
                paysDiamonds_ = true;
                question_ = MapQuestion.AskForDiamonds("挑戦", building.GetDestructSubstituteAmount(cell_.x, cell_.y));
                return;
            }
            Game.SubMoney(cost, true);
        }
        Game.Push(SubForm.MakeBigRemoval(obstacle));
    }
}
