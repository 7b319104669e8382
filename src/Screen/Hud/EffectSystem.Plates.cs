/*
 * Draws the plates for changed status values and for job or evolution points. Both methods split
 * maxFrame into equal phases with Phase and show another number in each. They read the effect
 * differently: for a status, value is the gain and value2 the new total, while for points value is
 * the old total and value2 the new one.
 */
namespace Town;

// Plates that tell what somebody gained: the gain, and the old value growing into the new one.
public partial class EffectSystem
{
    const int Plate = 188;
    const int PlateOpens = 187;
    const int StatusIcon = 189;
    const int Sparkle = 190;
    const int JobIcon = 160;
    const int EvolutionIcon = 174;
    const int NumberDark = 78;
    const int PointBar = 6;

    /// <summary>Above whom the plate belongs to.</summary>
    static (int X, int Y) PlaceOnPlate(Entity entity, EffectComponent effect)
    {
        var (x, y) = PlaceOf(entity, effect);
        // With a parent the plate moves 25 left and 50 up from its place; without one it stands
        // right at the effect's own place.
        return effect.parent == null ? (x, y) : (x - 25, y - 50);
    }

    /// <summary>
    /// A length of 0, from a very short effect, stays in phase 0 and avoids the division. The clamp
    /// gives leftover frames to the last phase: 50 / 3 is 16, and frame 49 / 16 = 3 becomes 2.
    /// </summary>
    static int Phase(int frame, int length, int last) => length == 0 ? 0 : Math.Clamp(frame / length, 0, last);

    /// <summary>
    /// A missing sprite has 0 frames, so the comparisons with this count fail and its animation is
    /// left out.
    /// </summary>
    static int FramesOf(int seb) => SpritePart.FindSeb(apdat_.GetResourceManager(AppData.RSRES_COM), seb)?.GetMaxFrame() ?? 0;

    static void DrawCommon(Graphics g, int x, int y, int seb, int frame, int layer) => apdat_.DrawSeb(g, x, y, AppData.RSRES_COM, seb, frame, -1, layer);

    static void DrawCentred(Graphics g, int value, int font, int x, int y, bool sign) =>
        apdat_.DrawNumImage(g, value, font, x, y, Graphics.ANCHOR_CENTER, sign, 100);

    static void DrawStatusUpEffect(Graphics g, Entity entity, EffectComponent effect)
    {
        var (x, y) = PlaceOnPlate(entity, effect);
        if (!apdat_.IsInOffscreen(x, y, 53, 17))
            return;
        bool loss = effect.value < 0;
        int third = effect.maxFrame / 3, phase = Phase(effect.frame, third, 2), layer = loss ? 1 : 0;
        DrawCommon(g, x, y, Plate, 0, layer);
        // The icons for losses lie 5 frames after those for gains.
        DrawCommon(g, x + 13, y + 3, StatusIcon, effect.valueType + (loss ? 5 : 0), layer);

        // Gain, old value, new value: with a gain of 5 and a new value of 15 the plate shows 5,
        // 10, 15.
        int shown = phase switch { 0 => effect.value, 1 => effect.value2 - effect.value, _ => effect.value2 };
        // Counted from the start of the last third, so the sparkle plays once from its first
        // frame, and only for a gain.
        int sparkle = effect.frame - 2 * third;
        if (phase == 2 && !loss && sparkle < FramesOf(Sparkle))
            DrawCommon(g, x + 40, y + 6, Sparkle, sparkle, -1);
        DrawCentred(g, shown, NumberMedium, x + 42, y + 3, false);
        // Drawn last, so that the opening animation lies over the number.
        if (phase == 0 && effect.frame < FramesOf(PlateOpens))
            DrawCommon(g, x + 25, y + 2, PlateOpens, effect.frame, layer);
    }

    /// <summary>Points of a job or of an evolution, with the bar that they fill.</summary>
    static void DrawPointUpEffect(Graphics g, Entity entity, EffectComponent effect, int iconRes, int icon)
    {
        var (x, y) = PlaceOnPlate(entity, effect);
        if (!apdat_.IsInOffscreen(x, y, 53, 17))
            return;
        bool loss = effect.value < 0;
        int half = effect.maxFrame / 2, layer = loss ? 1 : 0, points = effect.value;
        DrawCommon(g, x, y, Plate, 0, layer);
        apdat_.DrawSeb(g, x + 4, y, iconRes, icon, effect.valueType + (loss ? 4 : 0), -1, layer);
        // In the first half the signed change climbs 15 pixels out of the plate while the plate
        // still shows the old points. In the second half the points run to the new total within 10
        // frames.
        if (Phase(effect.frame, half, 1) == 0)
            DrawCentred(g, effect.value2 - effect.value, NumberMedium, x + 42, y - Graph.Easing(0, 15, 15, effect.frame, 0), true);
        else
            points = Graph.Easing(effect.value, effect.value2, 10, effect.frame - half, 0);
        DrawCentred(g, points, NumberDark, x + 42, y + 3, false);
        // The bar gets the same running points as the number, so both grow together.
        GaugeSystem.DrawGauge(g, x, y + 18, PointBar, points, 65, true);
    }
}
