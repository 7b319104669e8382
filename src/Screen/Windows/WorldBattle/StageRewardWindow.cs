/*
 * Shows the rewards of the present stage. Init builds both texts once, and Draw lays them out in
 * each frame without reading the tables again.
 */
namespace Town;

/// <summary>What the player gets for the stage that is being climbed.</summary>
[NeedsServer]
[WindowKindOf(SubForm.TYPE_TOWN_BATTLE_PVP_REWARD)]
public sealed class StageRewardWindow : WindowKind
{
    string stage_ = "", rewards_ = "";

    public override void Init()
    {
        int stage = WorldBattle.Stage;
        // Stages count from zero, so stage 0 is shown as 1.
        stage_ = Language.LT("バトルステージ <0>", stage + 1)!;
        // Each reward brings its own line break, so joining them gives one line per reward. A
        // stage without rewards leaves the box empty.
        rewards_ = string.Concat(PvPTownBattleData.GetData(stage).bonusItem.Select(line => Language.LT("<co=2040e0>報酬 : </co><0><br>", Game.GetScriptText(line, true))));
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, AppData.LT("報酬"), 0, 0))
            return;
        g.DrawString(stage_, 120, 32, Centre, AppData.ColorBlack);
        SubForm.DrawWndBox(g, 3);
        TextLayout.Draw(g, rewards_, 21, 53, 198, 130, AppData.ColorBlack, 6, ResourceManagerExtension.TopLeft, false);
        g.PushFont(10);
        g.DrawFitted("ゲージが最大になると報酬がもらえます", 10, 202, 220, AppData.ColorBlack, Centre);
        g.PopFont();
    }
}
