/*
 * Draws the exam from step_ and frame_, which Update advances, and changes neither. The hall with
 * the resident and the spectators stays through all steps. Below it stand the gauge, then the
 * verdict, then the list of changes.
 */
namespace Town;

public sealed partial class JobExamWindow
{
    const int Centre = Graphics.ANCHOR_CENTER, Middle = Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE, Right = Graphics.ANCHOR_RIGHT;
    const int Hall = 221, EffortSeb = 171, SparkleSeb = 192, Gauge = 5;
    const int Waits = 38, Claps = 43, IsSad = 91, Stand = 1, Spectator = 34, Pairs = 3;
    const int WipeHeight = 50;

    static readonly int boxFill_ = Graphics.GetColorOfRGB(0xFF, 0xEB, 0x9C);

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, "転職", 0, 0))
            return;
        SubForm.DrawWndBox(g, 1);
        Game.DrawSeb(g, 16, 48, AppData.RSRES_COM, Hall, 0, -1, -1);
        g.DrawFitted(step_ == Changes ? "能力に変化がありました!" : heading_, 15, 37, 210, AppData.ColorBlack, Centre);
        DrawScene(g);
        switch (step_)
        {
            case Effort:
                g.DrawFitted(effort_, 18, 170, 204, AppData.ColorBlue, Centre);
                // Gains 2 a frame, so it is full at frame 50 and stays full until the effort ends
                // at EffortFrames.
                GaugeSystem.DrawGauge(g, 68, 180, Gauge, Math.Min(2 * frame_, 100), 100, false);
                break;
            case Result:
                DrawResult(g);
                break;
            case Changes:
                // Two columns, filled row by row: entry 3 stands at x 17 + 104 = 121 and y 146 +
                // 18 = 164.
                for (int i = 0; i < changes_.Count; i++)
                    DrawChange(g, i, 17 + i % 2 * 104, 146 + i / 2 * 18);
                break;
        }
        // The same limit as in Update, so the prompt appears just when the key begins to count.
        if (step_ != Effort && frame_ >= LeastFrames)
            DrawPrompt(g);
    }

    void DrawScene(Graphics g)
    {
        int mood = step_ != Result ? Waits : HasPassed ? Claps : IsSad;
        for (int pair = 0; pair < Pairs; pair++)
            Form.DrawSideCharas(g, 120, 129 + 5 * pair, 110 + 30 * pair, mood, frame_, Spectator);
        var chara = Resident.human.GetChara();
        // HasPassed is already set during the effort, so the step is checked too; without it the
        // resident's face would give the result away.
        bool isHappy = HasPassed && step_ != Effort;
        Game.DrawHuman(g, 117, 125, Stand, Form.loopCounter_, chara, isHappy ? AppData.EMOTION_TYPE_ENJOY : AppData.EMOTION_TYPE_NORMAL, 100, -1, -1, -1, false);
        if (step_ == Effort)
            Game.DrawSeb(g, 117, 131, AppData.RSRES_COM, EffortSeb, frame_ / 3, -1, -1);
        if (!isHappy)
            return;
        if (step_ == Result)
            Say(g, "やりました!", 79, 78);
        else
            Say(g, "これからもがんばります!", 59, 120);
        // Keeps the confetti inside the picture of the hall. It comes last and so falls in front
        // of the people and the balloon.
        g.ClipRect(15, 47, 208, 92, true);
        Form.DrawConfetti(g);
        g.PopClip();
    }

    void Say(Graphics g, string text, int x, int width)
    {
        Game.DrawFukidashi(g, x, 77, width, 20, width / 2, false);
        g.DrawFitted(text, x + 4, 87, width - 8, AppData.ColorBlue, Centre);
    }

    void DrawResult(Graphics g)
    {
        // Uncovers the verdict from the top, 2 a frame, up to the full height of 50 at frame 25.
        g.ClipRect(16, 154, 208, Math.Min(2 * frame_, WipeHeight), true);
        if (HasPassed)
            g.DrawFitted("おめでとう!!合格です!!", 18, 170, 204, AppData.ColorBlue, Centre);
        else
            g.DrawFitted("残念。不合格です…。", 18, 170, 204, AppData.ColorRed, Centre);
        g.PopClip();
    }

    void DrawPrompt(Graphics g)
    {
        Game.DrawSeb(g, 205, 202, AppData.RSRES_COM, Prompt, Form.loopCounter_, -1, -1);
        SceneTouch.Add(g, View);
    }

    void DrawChange(Graphics g, int index, int x, int y)
    {
        var (name, value, change, changeText) = changes_[index];
        Plate.Draw(g, x, y, 101, 16, boxFill_);
        g.DrawFitted(name, x + 2, y + 9, 38, AppData.ColorBlue, Centre);
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold(value, x + 74, y + 3, AppData.ColorBlack, Right);
        if (change == 0)
            return;
        g.DrawString(changeText, x + 98, y + 3, Right, change > 0 ? AppData.ColorBlue : AppData.ColorRed);
        // Each entry sparkles two frames after the one before: entry 0 begins at frame 10, entry 3
        // at frame 16. Until then the effect gets a negative frame.
        SubForm.DrawEffectSeb(g, frame_ - 10 - 2 * index, x + 92, y + 8, SparkleSeb, AppData.RSRES_COM);
    }
}
