namespace Town;

/// <summary>What is drawn over persons: who rests at home and how fit they are, who is a visitor, who goes along, whom the camera follows.</summary>
public partial class HumanSystem
{
    const int FaceBox = 82, VisitorMark = 121, AreaMark = 198, AccompanyMark = 69, FollowMark = 0;
    const int VisitorBars = 172, StaminaGauge = 8;
    const int CoupleOffset = 16;

    public bool NeedsDrawDynamic() => enabled;

    public void DrawDynamic(Graphics g)
    {
        if (apdat_.frmGame_ is not { } form)
            return;
        var held = form.GetCatchHuman();
        bool info = apdat_.IsDrawingInfo();
        foreach (var person in subset_.Entities)
        {
            var human = person.human;
            if (person.hasInvisible && (!info || human.state != STATE_HOME || human.myHouse is not { } house || !BuildingSystem.IsNearView(house.x, house.y)))
                continue;
            if (info && human.state == STATE_HOME && !DrawAtHome(g, form, person) || person.hasInvisible)
                continue;
            var (x, y) = form.ToView(person.position);
            if (person.hasModifyAnimation)
            {
                x += Numeric.ToInt(person.modifyAnimation.x);
                y += Numeric.ToInt(person.modifyAnimation.y);
            }
            if (human.isTourism())
                DrawVisitor(g, person, x, y);
            if (human.state == STATE_FOLLOW && apdat_.IsInOffscreen(x + 4, y - 32, 7, 7))
                apdat_.DrawSeb(g, x + 4, y - 32, AppData.RSRES_COM, AccompanyMark, 0, -1, -1);
            if (held != null && held.id == person.id)
                apdat_.DrawSeb(g, x + 2, y + frame_ / 6 % 2 - 28, AppData.RSRES_COM, FollowMark, 0, -1, -1);
        }
    }

    /// <summary>The face of a resident who rests, over the house; a couple's stand side by side. False without a home.</summary>
    static bool DrawAtHome(Graphics g, TownView form, Entity person)
    {
        if (GetMyHome(person) is not { } home)
            return false;
        var human = person.human;
        var map = World.world.map!;
        int cellX = home.cell.xi * map.stepX, cellZ = home.cell.yi * map.stepZ;
        int x = AppData.TransormIsometricViewX(cellX, cellZ) - form.camX_;
        int y = AppData.TransormIsometricViewY(cellX, cellZ) - form.camY_ - 18;
        if (human.IsMarried() && human.engagement!.human.state == STATE_HOME)
            x += human.GetChara().gender == CharaData.GENDER_FEMALE ? CoupleOffset : -CoupleOffset;
        if (human.houseEffectList_.Count == 0 && apdat_.IsInOffscreen(x, y, 70, 24) && !BuildingSystem.HasSign(person))
            DrawResidentFaceGaugeBox(g, x, y, person);
        return true;
    }

    public static void DrawResidentFaceGaugeBox(Graphics g, int x, int y, Entity e)
    {
        const int face = 2, calm = 3, faceLayer = 3;
        apdat_.DrawSeb(g, x, y, AppData.RSRES_GAME2, FaceBox, 0, -1, -1);
        apdat_.DrawHuman(g, x, y, face, 0, e.human.GetChara(), calm, 100, -1, -1, faceLayer, false);
        GaugeSystem.DrawGauge(g, x - 16, y - 10, StaminaGauge, e.parameter[Param.Energy].rate, 100, true);
    }

    static void DrawVisitor(Graphics g, Entity person, int x, int y)
    {
        if (TownView.IsMainMode())
        {
            if (apdat_.IsInOffscreen(x - 16, y - 32, 32, 12))
                apdat_.DrawSeb(g, x - 16, y - 32, AppData.RSRES_GAME, VisitorMark, 0, -1, -1);
            return;
        }
        if (person.hasOwnerPlayer)
            apdat_.DrawSeb(g, x - 6, y - 36, AppData.RSRES_COM, AreaMark, person.ownerPlayer.areaNum, -1, -1);
        if (SpritePart.FindImage(apdat_.GetResourceManager(AppData.RSRES_GAME), VisitorBars) is not { } image)
            return;
        DrawBar(g, image, x, y + 2, VisitorBarWidth(person.parameter[Param.EnergyMax].value / 7), person.parameter[Param.Energy].rate, 0);
        DrawBar(g, image, x, y + 4, VisitorBarWidth(person.parameter[Param.PocketMoney].value / 5), person.parameter[Param.PocketMoney].rate, 4);
    }

    static int VisitorBarWidth(int width) => Math.Clamp(width, 7, 25);

    /// <param name="row">Where the empty bar lies in the picture; the full one follows it.</param>
    internal static void DrawBar(Graphics g, Image image, int x, int y, int width, int rate, int row)
    {
        x -= (width + 1) / 2;
        g.DrawScaledImage(image, x, y, width + 1, 2, 0, row, 15, 2);
        if (rate >= 1)
            g.DrawImage(image, x, y, 0, row + 2, 1, 2);
        g.DrawScaledImage(image, x + 1, y, width * rate / 100, 2, 1, row + 2, 14, 2);
    }
}
