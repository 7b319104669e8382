/*
 * Draws the fight against a big obstacle from the state that the window keeps, without changing
 * it. Inside one clip come the scene, the members, the obstacle, a gauge or dust, the damage
 * numbers and the outcome; DrawTexts then fills the box below with the log or closing words. The
 * order of the steps matters, as step_ >= Failure stands for both outcomes.
 */
namespace Town;

public sealed partial class BigRemovalWindow
{
    const int SceneSeb = 206, ObstacleSeb = 207, DustSeb = 127, GaugeImage = 9, SmallNumbers = 99, LargeNumbers = 78;

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, AppData.LT("撤去"), 0, 0))
            return;
        SubForm.DrawWndBox(g, 1);
        Game.DrawSeb(g, 5, 28, AppData.RSRES_GAME, SceneSeb, 0, -1, -1);
        g.PushImageClip(5, 28, 230, 132);
        // Leaves out members who are gone or over 32 pixels beside the 240 wide screen, such as
        // one still waiting at -105 to walk in.
        foreach (var member in members_)
            if (member.State != BigRemovalMember.IsGone && member.X is >= -32 and <= 272)
                DrawMember(g, member);
        // Shakes the obstacle while collapse_ grows: each count turns the cosine by 130 degrees,
        // so x jumps from 177 to 174 and on to 175. After a success it is no longer drawn.
        if (step_ != Success)
            Game.DrawSeb(g, 175 + (int)(2 * FastMath.Cos(collapse_ * 130 % 360)), 138 + Graph.Easing(0, 90, 100, collapse_, 0), AppData.RSRES_GAME, ObstacleSeb, 0, -1, -1);
        // Gives a percentage, so 300 of 400 is 75. The long factor keeps large endurances from
        // overflowing before the division.
        if (step_ == Battle)
            GaugeSystem.DrawGauge(g, 149, 144, GaugeImage, (int)(endurance_ * 100L / border_), 100, true);
        else if (step_ == Collapse)
            for (int i = 0; i < 7; i++)
                SubForm.DrawEffectSeb(g, (frame_ / 3 + i) % 3, 115 + 20 * i, 138, DustSeb, AppData.RSRES_GAME);
        foreach (var (x, y, frame, damage) in damages_)
            Game.DrawNumImage(g, damage, damage < 10 ? SmallNumbers : LargeNumbers, x, y - Graph.Easing(0, 10, 10, frame, 100), CentreMiddle, false, 100);
        DrawOutcome(g);
        g.PopImageClip();
        g.DrawString(Language.LT("残 <0>名", members_.Count(static member => member.State != BigRemovalMember.IsGone))!, 8, 29, Graphics.ANCHOR_LEFT, AppData.ColorWhite);
        DrawTexts(g);
        AddTouch(g, step_ >= Failure && frame_ > 10);
    }

    void DrawMember(Graphics g, BigRemovalMember member)
    {
        // Success and collapse override what each member is doing; otherwise the member's own
        // state decides.
        int animation = step_ switch
        {
            Success => 28,
            Collapse => 1,
            _ => member.State switch { BigRemovalMember.WalksIn => 5, BigRemovalMember.Fights => member.Swing, BigRemovalMember.Falls => 68, _ => 1 },
        };
        Game.DrawHuman(g, member.X, member.Y, animation, Math.Max(member.Frame, 0), member.CharaId, member.State == BigRemovalMember.Falls ? 2 : 0, 100, -1, -1, -1, false);
    }

    void DrawOutcome(Graphics g)
    {
        if (step_ < Failure)
            return;
        // The darkening grows by 6 per frame and stops at 128, from frame 22 on.
        if (step_ == Success)
            Form.DrawConfetti(g);
        else
            Game.DrawScreenFilter(g, AppData.ColorBlack, Math.Min(frame_ * 6, 128));
        g.PushFont(20);
        DrawResult(g, step_ == Success ? "大成功!" : "失敗…", 72, CentreMiddle);
        g.PopFont();
    }

    void DrawTexts(Graphics g)
    {
        // scroll_ shifts the log lines upwards, and without this clip they would run into the
        // scene.
        g.PushImageClip(5, 160, 230, 52);
        if (step_ >= Failure)
        {
            g.DrawString(AppData.LT(step_ == Success ? "難しい工事に大成功!" : "撤去に失敗しました"), 120, 172, Centre, AppData.ColorWhite);
            g.DrawString(AppData.LT(step_ == Success ? "撤去できました!" : "また挑戦しましょう…"), 120, 188, Centre, AppData.ColorWhite);
        }
        else if (log_.Count == 0)
            g.DrawString(Language.LT("<0>の撤去に挑戦", AppData.LT(Chip.name))!, 120, 180, Centre, AppData.ColorWhite);
        else
            for (int i = 0; i < Math.Min(4, log_.Count); i++)
                TextLayout.Draw(g, log_[i], 5, 164 + LineHeight * i - scroll_, 230, LineHeight, AppData.ColorWhite, 0, CentreMiddle, false);
        g.PopImageClip();
    }
}
