namespace Town;

public sealed partial class BigRemovalWindow
{
    const int SceneSeb = 206, ObstacleSeb = 207, DustSeb = 127, PlateSeb = 205, GaugeImage = 9, PowerImage = 176, SmallNumbers = 99, LargeNumbers = 78;
    const int PowerWidth = 15, PowerHeight = 2;
    const int BalloonFont = 10;
    const int PointsPerLevel = 100;
    const int FlashFrame = 13;

    static readonly int reportFill_ = Graphics.GetColorOfRGB(0x2B, 0x28, 0x3F);
    static readonly string[] readyWords_ = ["", "やるぞー!", "いきます!"], fallingWords_ = ["", "もうムリー", "やられた"];
    readonly KeptText left_ = new(static count => Language.LT("残 <0>名", count)!);
    string title_ = "", task_ = "";

    void WriteTexts()
    {
        string name = AppData.LT(Chip.name);
        title_ = $"{name} Lv{Math.Max(1, border_ / PointsPerLevel)}";
        task_ = Language.LT("<0>の撤去に挑戦", name)!;
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, AppData.LT("撤去"), 0, 0))
            return;
        SubForm.DrawWndBox(g, 1);
        Game.DrawSeb(g, 5, 28, AppData.RSRES_GAME, SceneSeb, 0, -1, -1);
        g.PushImageClip(5, 28, 230, 132);
        g.DrawString(left_.Of(CountStanding()), 8, 29, Graphics.ANCHOR_LEFT, AppData.ColorWhite);
        g.DrawString(title_, 230, 29, Graphics.ANCHOR_RIGHT, AppData.ColorWhite);
        SortByHeight();
        foreach (var member in drawn_)
            if (member.State != BigRemovalMember.IsGone && member.X is >= -32 and <= 272)
                DrawMember(g, member);
        if (step_ != Success)
            DrawObstacle(g);
        foreach (var hit in damages_)
            DrawDamage(g, hit.X, hit.Y, hit.Frame, hit.Damage);
        DrawOutcome(g);
        g.PopImageClip();
        DrawBalloons(g);
        DrawTexts(g);
        AddTouch(g, step_ >= Failure && frame_ > 10);
    }

    int CountStanding()
    {
        int count = 0;
        foreach (var member in members_)
            if (member.State != BigRemovalMember.IsGone)
                count++;
        return count;
    }

    /// <summary>Who stands lower stands in front. Only those who fall change their place.</summary>
    void SortByHeight()
    {
        for (int i = 1; i < drawn_.Count; i++)
        {
            var member = drawn_[i];
            int place = i;
            for (; place > 0 && drawn_[place - 1].Y > member.Y; place--)
                drawn_[place] = drawn_[place - 1];
            drawn_[place] = member;
        }
    }

    void DrawMember(Graphics g, BigRemovalMember member)
    {
        int animation = step_ switch
        {
            Success => 28,
            Collapse => 1,
            _ => member.State switch { BigRemovalMember.WalksIn => 5, BigRemovalMember.Fights => member.Swing, BigRemovalMember.Falls => BigRemovalMember.Fall, _ => 1 },
        };
        bool falls = member.State == BigRemovalMember.Falls;
        if (member.Rotation != 0)
            g.PushMatrix(Matrix.RotateTemporary(member.Rotation, 16, 32));
        Game.DrawHuman(g, member.X, member.Y, animation, Math.Max(member.Frame, 0), member.CharaId, falls ? AppData.EMOTION_TYPE_SURPRISE : AppData.EMOTION_TYPE_NORMAL, 100, -1, -1, -1, false);
        if (member.Rotation != 0)
            g.PopMatrix();
        if (member.Power > 0)
            DrawPower(g, member.X - 8, member.Y + 2, (int)(member.Power * 100L / member.FullPower));
    }

    /// <summary>They may stand out of the scene: its clip would cut their frames.</summary>
    void DrawBalloons(Graphics g)
    {
        if (step_ != Battle)
            return;
        foreach (var member in drawn_)
            if (member.Style is 1 or 2 && member.X is > 30 and < 210 && member.State is (BigRemovalMember.IsReady or BigRemovalMember.Falls))
            {
                var words = member.State == BigRemovalMember.Falls ? fallingWords_ : readyWords_;
                FukidashiSystem.DrawFukidashi(g, AppData.LT(words[member.Style]), member.X, member.Y - 25, AppData.ColorBlack, BalloonFont, 0);
            }
    }

    void DrawPower(Graphics g, int x, int y, int percent)
    {
        var image = SpritePart.FindImage(Game.GetResourceManager(AppData.RSRES_GAME), PowerImage);
        if (image == null)
            return;
        g.DrawImage(image, x, y, 0, 0, PowerWidth, PowerHeight);
        if (percent <= 0)
            return;
        g.DrawImage(image, x, y, 0, PowerHeight, 1, PowerHeight);
        g.DrawScaledImage(image, x + 1, y, percent * (PowerWidth - 1) / 100, PowerHeight, 1, PowerHeight, PowerWidth - 1, PowerHeight);
    }

    /// <summary>It sinks into the ground, trembling.</summary>
    void DrawObstacle(Graphics g)
    {
        g.PushImageClip(115, -2, 120, 140);
        Game.DrawSeb(g, 175 + (int)(2 * FastMath.Cos(collapse_ * 130 % 360)), 138 + Graph.Easing(0, 90, 100, collapse_, 0), AppData.RSRES_GAME, ObstacleSeb, 0, -1, -1);
        g.PopImageClip();
        if (step_ == Battle)
            GaugeSystem.DrawGauge(g, 149, 144, GaugeImage, (int)(endurance_ * 100L / border_), 100, true);
        else if (step_ == Collapse)
        {
            for (int i = 0; i < 7; i++)
                DrawDust(g, i % 2, 115 + 20 * i, 138);
            DrawDust(g, 2, 155, 123);
            DrawDust(g, 2, 195, 123);
        }
    }

    void DrawDust(Graphics g, int ahead, int x, int y) => SubForm.DrawEffectSeb(g, (frame_ / 3 + ahead) % 3, x, y, DustSeb, AppData.RSRES_GAME);

    void DrawDamage(Graphics g, int x, int y, int frame, int damage)
    {
        int alpha = frame <= 5 ? Graph.Easing(0, 255, 5, frame, -100) : frame >= 10 ? Graph.Easing(255, 0, 5, frame - 10, -100) : 255;
        y -= Graph.Easing(0, 10, 10, frame, 100);
        if (alpha < 255)
            g.PushRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        Game.DrawSeb(g, x, y, AppData.RSRES_GAME, PlateSeb, damage > 9 ? 1 : 0, -1, -1);
        Game.DrawNumImage(g, damage, damage < 10 ? SmallNumbers : LargeNumbers, x, y, CentreMiddle, false, 100);
        if (alpha < 255)
            g.PopRenderMode();
    }

    void DrawOutcome(Graphics g)
    {
        if (step_ < Failure)
            return;
        g.PushFont(20);
        if (step_ == Success)
        {
            float size = Easing.BackOut(25, 100, 15, frame_) / 100f;
            g.PushMatrix(Matrix.ScaleTemporary(size, size, 0, 0));
            DrawResult(g, "大成功!", 72, CentreMiddle);
            g.PopMatrix();
            if (frame_ == FlashFrame)
                Game.DrawScreenFilter(g, AppData.ColorWhite, 255);
            Form.DrawConfetti(g);
        }
        else
        {
            Game.DrawScreenFilter(g, AppData.ColorBlack, Math.Min(frame_ * 6, 128));
            DrawResult(g, "失敗…", 72, Centre);
        }
        g.PopFont();
    }

    void DrawTexts(Graphics g)
    {
        g.FillRect(5, 160, 230, 52, reportFill_);
        g.PushImageClip(5, 160, 230, 52);
        if (step_ >= Failure)
        {
            g.DrawString(AppData.LT(step_ == Success ? "難しい工事に大成功!" : "撤去に失敗しました"), 120, 172, Centre, AppData.ColorWhite);
            g.DrawString(AppData.LT(step_ == Success ? "撤去できました!" : "また挑戦しましょう…"), 120, 188, Centre, AppData.ColorWhite);
        }
        else if (log_.Count == 0)
            g.DrawString(task_, 120, 180, Centre, AppData.ColorWhite);
        else
            for (int i = 0; i < Math.Min(4, log_.Count); i++)
                TextLayout.Draw(g, log_[i], 5, 164 + LineHeight * i - scroll_, 230, LineHeight, AppData.ColorWhite, 0, CentreMiddle, false);
        g.PopImageClip();
    }
}
