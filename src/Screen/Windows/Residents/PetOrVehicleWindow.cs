/*
 * Plays a short scene in three steps, Arrives, Appears and Stays, with frame_ counting inside the
 * current step. Init takes the texts from the form's animal or, failing that, its vehicle. Update
 * moves on by time alone until Stays, where it waits for the select key and closes the window.
 * Draw derives the place and brightness of the find from step_ and frame_, so it changes no state
 * of its own.
 */
namespace Town;

/// <summary>A resident comes home with a pet or a vehicle: first its outline, then itself.</summary>
[WindowKindOf(SubForm.TYPE_ANIMAL_OR_VEHICLE_GET)]
public sealed class PetOrVehicleWindow : SceneKind
{
    const int Arrives = 0, Appears = 1, Stays = 2;
    const int StepFrames = 40, MoveFrames = 30, ShowFrames = 20;
    const int Width = 232, Height = 118, Park = 231, PetSprite = 6, Waits = 1, Jumps = 28, VehicleDirection = 2;
    const int Bottom = Graphics.ANCHOR_CENTER | Graphics.ANCHOR_BOTTOM;

    static readonly int textEdge_ = Graphics.GetColorOfRGB(69, 42, 45);

    int step_, frame_;
    CharaData chara_ = null!;
    string heading_ = "", name_ = "", effect_ = "";

    public override void Init()
    {
        (step_, frame_) = (Arrives, 0);
        // Without an entity the first character stands in and the finder's name is empty, so
        // chara_ is set before Draw uses it.
        chara_ = Form.entity_?.human.GetChara() ?? Data.charaData[0];
        string finder = Form.entity_?.human.GetName() ?? "";
        // The tab separates the texts for <0> and <1>.
        heading_ = $"<bo=1e1e1e>{Language.LT("<0>さん<br>新しい<1> GET!", $"{finder}\t{Language.LT(Form.animalData_ != null ? "動物" : "乗り物")}")}</bo>";
        name_ = Form.animalData_?.name ?? Form.vehicleData_?.name ?? "";
        effect_ = Form.animalData_?.GetText() ?? Form.vehicleData_?.GetText() ?? "";
        Form.jingle_ = AppData.RESSOUND_SND_SE_DRUM_ROLL;
    }

    public override void Update()
    {
        frame_++;
        // The last step returns before the count below is tested, so step_ never goes beyond
        // Stays.
        if (step_ == Stays)
        {
            if (Keys.CheckKeyPulse(Canvas.KEY_SELECT))
                Form.Pop();
            return;
        }
        // Sounds in the frame in which DrawFind reaches the end of its fade, one frame before the
        // words appear.
        if (step_ == Appears && frame_ == ShowFrames)
            Game.PlaySe(AppData.RESSOUND_SND_SE_LVUP3);
        // Arrives and Appears each end on the 41st update, since the count must exceed 40.
        if (frame_ > StepFrames)
            (step_, frame_) = (step_ + 1, 0);
    }

    public override void Draw(Graphics g)
    {
        // Centres the panel: in a view 240 wide its left edge is at (240 - 232) / 2 = 4. All
        // places below are relative to it.
        g.PushOrigin((View.GetGameWidth() - Width) / 2, (View.GetGameHeight() - Height) / 2, false);
        Game.DrawSeb(g, 0, 0, AppData.RSRES_COM, Park, 0, -1, -1);
        TextLayout.Draw(g, heading_, 0, 7, Width, 33, AppData.ColorWhite, 0, Middle, false);
        if (Form.mapchipData_ is { } building)
            Form.DrawWidthFitMapchipImage(g, 52, 102, building.id, 70, Bottom, true, 0);
        Game.DrawHuman(g, 116, 98, step_ == Stays ? Jumps : Waits, Form.loopCounter_, chara_, 0, 100, -1, -1, -1, false);
        DrawFind(g);
        // The name stays secret until the find is fully lit.
        if (step_ == Stays || step_ == Appears && frame_ > ShowFrames)
            DrawWords(g);
        if (step_ == Stays)
            Game.DrawSeb(g, 217, 108, AppData.RSRES_COM, Prompt, Form.loopCounter_, -1, -1);
        g.PopOrigin();
        SceneTouch.Add(g, View);
    }

    void DrawFind(Graphics g)
    {
        // The weight of the picture's own colours: 0 while it arrives, rising to 255 over 20
        // frames while it appears, then 255. Math.Min holds it at the end for the rest of that
        // step.
        int light = step_ == Arrives ? 0 : step_ == Stays ? 255 : Graph.Easing(0, 255, ShowFrames, Math.Min(frame_, ShowFrames), -80);
        // The slide takes 30 of the step's frames, so the find stands still for a moment before it
        // lights up.
        int move = step_ == Arrives ? Math.Min(frame_, MoveFrames) : MoveFrames;
        // Leaves a border of 2 on each side of the panel and hides the find while it is still
        // outside: a pet starts at x = 278 and a vehicle at 328, both beyond the width of 232.
        g.ClipRect(2, 2, 228, 114, true);
        g.PushRenderMode(Graphics.OP_REPL, light, 255 - light);
        if (Form.animalData_ is { } pet)
            Game.DrawAnimal(g, Graph.Easing(278, 180, MoveFrames, move, 0), 92, PetSprite, Form.loopCounter_, pet, 100);
        else if (Form.vehicleData_ is { } vehicle)
            Game.DrawVehicle(g, Graph.Easing(328, 180, MoveFrames, move, 0), Graph.Easing(15, 89, MoveFrames, move, 0), Form.loopCounter_, VehicleDirection, vehicle, chara_, 100);
        g.PopRenderMode();
        g.PopClip();
    }

    void DrawWords(Graphics g)
    {
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold(name_, 180, 99, AppData.ColorBlack, Centre);
        g.PushFont(9);
        // Shrinks the font for an effect text that would not fit into 224, and has to be ended
        // before the font is popped.
        g.BeginReduceFont(Width - 8, effect_);
        g.SetColor(AppData.ColorYellow);
        g.DrawStringBold(effect_, Width / 2, 40, textEdge_, Centre);
        g.EndReduceFont();
        g.PopFont();
    }
}
