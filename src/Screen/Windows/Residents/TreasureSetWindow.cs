namespace Town;

/// <summary>A resident brings the last treasure of a set, and the town discovers a job.</summary>
[WindowKindOf(SubForm.TYPE_TREASURE_COMPLETE)]
public sealed class TreasureSetWindow : SceneKind
{
    const int Comes = 0, Shows = 1, Gives = 2, Shines = 3, Discovers = 4;
    const int WalkFrames = 60, StepFrames = 50, FlyFrames = 25, FallFrames = 20;
    const int Stop = 120, RowY = 84, Floor = 142, Widest = 70, Room = 232;
    const int Slot = 140, Wish = 195, Sparkle = 192;
    const int CarryWalk = 9, CarryWait = 13, Hooray = 17, Jump = 28;

    /// <summary>The one just found comes last.</summary>
    int[] treasures_ = [];

    int x_, step_, frame_;
    string gathered_ = "", discovery_ = "";

    int Found => Form.value6_;

    public override void Init()
    {
        (x_, step_, frame_) = (0, Comes, 0);
        var job = Data.jobData[Form.value5_];
        treasures_ = [.. job.trasureCond.Where(treasure => treasure != Found), Found];
        gathered_ = AppData.LT("お宝が集まったことで…");
        discovery_ = Language.LT("職業「<0>」を発見した!", job.name)!;
    }

    public override void Update()
    {
        frame_++;
        bool decides = Keys.CheckKeyPulse(Canvas.KEY_SELECT);
        switch (step_)
        {
            case Comes:
                x_ = Graph.Easing(0, Stop, WalkFrames, frame_, 0);
                if (x_ >= Stop)
                    Begin(Shows, AppData.RESSOUND_SND_SE_PINGPONG);
                break;
            case Shows when frame_ > 10 && decides:
                (step_, frame_) = (Gives, 0);
                break;
            case Gives when frame_ > StepFrames:
                Begin(Shines, AppData.RESSOUND_SND_SE_KIRAN1);
                break;
            case Shines when frame_ > StepFrames:
                (step_, frame_) = (Discovers, 0);
                Game.PlayJingle(AppData.RESSOUND_SND_SE_LVUP2);
                break;
            case Discovers when frame_ > 20 && decides:
                Form.Pop();
                break;
        }
    }

    void Begin(int step, int sound)
    {
        (step_, frame_) = (step, 0);
        Game.PlaySe(sound);
    }

    /// <summary>The slots stand side by side around the middle.</summary>
    public static int[] PlaceSlots(int count)
    {
        bool isOdd = count % 2 != 0;
        int pitch = Math.Min(Room / (isOdd ? count + 1 : count), Widest);
        int first = isOdd ? Stop - pitch * (count / 2) : Stop + pitch / 2 - count * pitch / 2;
        return [.. Enumerable.Range(0, count).Select(slot => first + slot * pitch)];
    }

    public override void Draw(Graphics g)
    {
        g.ClipRect(4, 40, 232, 118, true);
        Game.DrawSeb(g, 4, 40, AppData.RSRES_GAME, RoomBackdrop, 0, -1, -1);
        if (step_ == Shows)
        {
            Game.DrawSeb(g, x_ - 26, 61, AppData.RSRES_COM, TouchPlate, frame_, -1, -1);
            if (frame_ % 30 < 15)
                Game.DrawSeb(g, x_, 116, AppData.RSRES_GAME, Wish, 0, -1, -1);
        }
        else if (step_ >= Gives)
            DrawSet(g);
        if (step_ == Shines)
            DrawLine(g, gathered_, Math.Clamp(2 * frame_ - 20, 0, 24));
        else if (step_ == Discovers)
            DrawLine(g, discovery_, Math.Clamp(2 * frame_, 0, 24));
        DrawFinder(g);
        g.PopClip();
        SceneTouch.Add(g, View);
    }

    void DrawSet(Graphics g)
    {
        int[] slots = PlaceSlots(treasures_.Length);
        bool falls = step_ == Gives && frame_ < FallFrames;
        int y = falls ? Graph.Easing(0, RowY, FallFrames, frame_, 100) : RowY, light = falls ? Graph.Easing(0, 255, FallFrames, frame_, 0) : 255;
        g.PushFont(6);
        g.PushRenderMode(Graphics.OP_ADD, light, 255 - light);
        foreach (int x in slots)
            Game.DrawSebAnchor(g, x, y, AppData.RSRES_GAME, Slot, 1, Middle, -1);
        g.PopRenderMode();
        for (int i = 0; i < slots.Length && !falls; i++)
        {
            if (step_ != Gives || i < slots.Length - 1)
                Game.DrawTreasureIcon(g, treasures_[i], slots[i], y + 2, Middle);
            g.DrawFitted(Data.treasureData[treasures_[i]].name, slots[i] - 18, y - 9, 36, AppData.ColorBlack, Centre);
            if (step_ == Shines)
                SubForm.DrawEffectSeb(g, frame_ - 2 * i, slots[i], y, Sparkle, AppData.RSRES_COM);
        }
        g.PopFont();
        if (step_ == Gives && frame_ > FlyFrames - 1)
            Game.DrawTreasureIcon(g, Found, Graph.Easing(x_ + 8, slots[^1], FlyFrames, Math.Min(frame_ - FlyFrames, FlyFrames), 0),
                Graph.Easing(130, RowY, FlyFrames, Math.Min(frame_ - FlyFrames, FlyFrames), 0), Middle);
    }

    static void DrawLine(Graphics g, string text, int height)
    {
        g.ClipRect(5, 50, 230, height, true);
        g.SetColor(AppData.ColorWhite);
        g.BeginReduceFont(222, text);
        g.DrawStringBold(text, Stop, 52, AppData.ColorBlack, Centre);
        g.EndReduceFont();
        g.PopClip();
    }

    void DrawFinder(Graphics g)
    {
        var (sprite, frame) = step_ switch
        {
            Comes => (CarryWalk, frame_),
            Shows => (CarryWait, 0),
            Gives when frame_ < FlyFrames => (CarryWait, 0),
            Discovers => (Jump, frame_),
            _ => (Hooray, frame_),
        };
        Game.DrawHuman(g, x_, Floor, sprite, frame, Form.entity_!.human.GetChara(), AppData.EMOTION_TYPE_NORMAL, 100, -1, Data.treasureData[Found].img, -1, false);
    }
}
