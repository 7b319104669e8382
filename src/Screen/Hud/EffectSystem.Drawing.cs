/*
 * Draws the floating effects of subset_, one method for each kind of effect. DrawDynamic runs
 * through the entities and picks the method by type; frame comes from Update, and the methods turn
 * it into movement. Places come from ToScreenPos, whose shared vector PlaceOf and OwnPlaceOf copy
 * into a tuple at once. Nearly all of this only reads the effect, but DrawPointGetEffect also
 * moves its entity and lets go of the parent.
 */
namespace Town;

// Numbers, hearts and marks.
public partial class EffectSystem
{
    const int DamageMark = 205;
    const int NumberMedium = 26;
    const int NumberSmall = 4;
    const int SmallSpacing = -2;
    const int PointsComplete = 186;
    const int Heart = 130;
    const int WorkBoard = 197;
    const int StudyBoard = 201;
    const int WaitingPerson = 64;
    const int TicketBar = 216;
    const int NetTicket = 164;

    /// <summary>The answer of <see cref="ToScreenPos"/>, until it is asked again.</summary>
    static readonly VecI2D screenPos_ = new();

    /// <summary>
    /// Keyed by amount, and valid only for the unit kept in moneyUnit_.
    /// </summary>
    static readonly Dictionary<int, string> moneyTexts_ = [];
    static string moneyUnit_ = "";

    public bool NeedsDrawDynamic() => enabled;

    public void DrawDynamic(Graphics g)
    {
        foreach (var entity in subset_.entities)
        {
            var effect = entity.effect;
            // An effect stays invisible until Update has counted its wait down to 0.
            if (effect.wait > 0)
                continue;
            // A type without a case draws nothing, as with TYPE_TIME.
            switch (effect.type)
            {
                case EffectComponent.TYPE_DAMAGE_NUM: DrawDamageNumEffect(g, entity, effect); break;
                case EffectComponent.TYPE_NUMBER: DrawNumberEffect(g, entity, effect); break;
                case EffectComponent.TYPE_YEN_NUMBER: DrawYenNumberEffect(g, entity, effect); break;
                case EffectComponent.TYPE_POINT_GET: DrawPointGetEffect(g, entity, effect); break;
                case EffectComponent.TYPE_STATUS_UP: DrawStatusUpEffect(g, entity, effect); break;
                case EffectComponent.TYPE_JOB_POINT_UP: DrawPointUpEffect(g, entity, effect, AppData.RSRES_COM, JobIcon); break;
                case EffectComponent.TYPE_EVO_POINT_UP: DrawPointUpEffect(g, entity, effect, AppData.RSRES_GAME, EvolutionIcon); break;
                case EffectComponent.TYPE_FAVORABILITY: DrawFavorabilityEffect(g, entity, effect); break;
                case EffectComponent.TYPE_WORKING: DrawPersonEffect(g, entity, effect, WorkBoard, Language.LT("仕事中")); break;
                case EffectComponent.TYPE_STUDYING: DrawPersonEffect(g, entity, effect, StudyBoard, Language.LT("勉強中")); break;
                case EffectComponent.TYPE_TICKET_GAUGE: DrawTicketGaugeEffect(g, entity, effect); break;
                case EffectComponent.TYPE_NET_TICKET: DrawNetTicketEffect(g, entity, effect); break;
            }
        }
    }

    /// <summary>Where a place of the map is on the screen. The next call overwrites the answer.</summary>
    public static VecI2D ToScreenPos(PositionComponent position)
    {
        // One long carries both numbers: x in the low 32 bits, y in the high ones. The cast and
        // the signed shift keep negative places negative.
        long point = apdat_.PositionComponentToScreenPos(position, true);
        (screenPos_.x, screenPos_.y) = ((int)point, (int)(point >> 32));
        return screenPos_;
    }

    /// <summary>Over whom the effect stands, or where it was made.</summary>
    static (int X, int Y) PlaceOf(Entity entity, EffectComponent effect)
    {
        // An effect with a parent follows it from frame to frame; without a parent, or without a
        // position there, its own position counts.
        var at = ToScreenPos(effect.parent?.position ?? entity.position);
        return (at.x, at.y);
    }

    /// <summary>
    /// Ignores the parent, for effects that stay at or keep their own position.
    /// </summary>
    static (int X, int Y) OwnPlaceOf(Entity entity)
    {
        var at = ToScreenPos(entity.position);
        return (at.x, at.y);
    }

    static void DrawDamageNumEffect(Graphics g, Entity entity, EffectComponent effect)
    {
        var (x, y) = PlaceOf(entity, effect);
        // The number climbs 2 pixels a frame and stops 20 higher, at frame 10.
        y -= Math.Clamp(2 * effect.frame, 0, 20);
        apdat_.DrawSeb(g, x, y, AppData.RSRES_GAME, DamageMark, 2, -1, -1);
        // For number effects seb.id names the font of the digits, not a picture.
        apdat_.DrawNumImage(g, effect.value, entity.seb.id, x, y - 2, Graphics.ANCHOR_CENTER, true, 100);
    }

    static void DrawNumberEffect(Graphics g, Entity entity, EffectComponent effect)
    {
        var (x, y) = PlaceOf(entity, effect);
        int font = entity.seb.id, width = apdat_.GetNumImageWidth(effect.value, font, 100);
        // False means that the number would not be seen, so drawing is skipped. Half the width is
        // taken off because the number is centred on x.
        if (!apdat_.IsInOffscreen(x - width / 2, y, width, apdat_.GetNumImageHeight(AppData.RSRES_COM, font, 100)))
            return;
        // valueType 1 puts ":" before the amount, but a negative amount is drawn as a plain
        // number.
        if (effect.valueType == 1 && effect.value >= 0)
            apdat_.DrawNumImage(g, ":" + effect.value, font, x, y, Graphics.ANCHOR_CENTER, false, 100);
        else
            apdat_.DrawNumImage(g, effect.value, font, x, y, Graphics.ANCHOR_CENTER, false, 100);
    }

    static void DrawYenNumberEffect(Graphics g, Entity entity, EffectComponent effect)
    {
        var (x, y) = PlaceOf(entity, effect);
        int alpha = 255;
        // The animation's shift is added before the visibility test, so the test is about the
        // place where the amount is really drawn.
        if (entity.hasModifyAnimation)
        {
            var tween = entity.modifyAnimation;
            x += Numeric.ToInt(tween.x);
            y += Numeric.ToInt(tween.y);
            alpha = tween.alpha;
        }
        string text = MoneyText(effect.value);
        var (res, font) = (entity.seb.res, entity.seb.id);
        var folder = apdat_.GetResourceManager(res);
        int width = apdat_.GetNumImageWidth(text, folder, font, 100);
        if (!apdat_.IsInOffscreen(x - width / 2, y, width, apdat_.GetNumImageHeight(res, font, 100)))
            return;
        // The render mode is pushed only for a translucent amount, and the pop below has the same
        // condition; the two have to stay a pair.
        if (alpha != 255)
            g.PushRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        apdat_.DrawNumImage(g, folder, text, font, x, y, font == NumberSmall ? SmallSpacing : 0, effect.valueType, 0, 0, false, 100, -1);
        if (alpha != 255)
            g.PopRenderMode();
    }

    /// <summary>The same few amounts pop up all the time, each for many frames.</summary>
    static string MoneyText(int value)
    {
        const int MostTexts = 512;

        string unit = AppData.LT("万");
        // Texts made with another unit are out of date once the language changes. The count keeps
        // the cache bounded: it is emptied as a whole when it holds more than 512.
        if (unit != moneyUnit_ || moneyTexts_.Count > MostTexts)
        {
            moneyTexts_.Clear();
            moneyUnit_ = unit;
        }
        if (!moneyTexts_.TryGetValue(value, out string? text))
            moneyTexts_[value] = text = AppData.YEN(value);
        return text;
    }

    static void DrawPointGetEffect(Graphics g, Entity entity, EffectComponent effect)
    {
        // On the first draw the parent's coordinates are copied and the link is cut, so the icons
        // stay where the points were gained while the parent moves on.
        if (effect.parent is { } parent)
        {
            if (parent.position is { } place)
                (entity.position.x, entity.position.y, entity.position.z) = (place.x, place.y, place.z);
            effect.parent = null;
        }
        var (x, y) = OwnPlaceOf(entity);
        (x, y) = (x - 20, y - 40);
        if (!apdat_.IsInOffscreen(x, y, 100, 12))
            return;
        // A further point appears every 8 frames, up to value: frame 0 shows 1, frame 8 shows 2,
        // and with a value of 3 the count stays at 3 from frame 16.
        int count = Math.Min(effect.frame / FramesPerPoint + 1, effect.value);
        // Only the two newest icons are drawn, each climbing from its own start to 10 pixels. At
        // frame 12 the first is 10 up and the second 4.
        for (int k = Math.Max(count - 2, 0); k < count; k++)
            apdat_.DrawSeb(g, x, y - Math.Clamp(effect.frame - FramesPerPoint * k, 0, 10), entity.seb.res, entity.seb.id, effect.valueType, -1, -1);
        // Shows once the last point has had its 8 frames; Advance keeps the effect for
        // RestAfterPoints more.
        if (effect.frame / FramesPerPoint >= effect.value)
            apdat_.DrawSeb(g, x, y + 8, AppData.RSRES_COM, PointsComplete, 0, -1, -1);
        apdat_.GetResourceManager(AppData.RSRES_NUM)?.DrawNum(g, count, x + 22, y - 7, NumberSmall, Graphics.ANCHOR_LEFT, SmallSpacing);
    }

    static void DrawFavorabilityEffect(Graphics g, Entity entity, EffectComponent effect)
    {
        var (x, y) = OwnPlaceOf(entity);
        // The parent only decides the shift; the place itself is still the entity's own.
        if (effect.parent != null)
            (x, y) = (x - 9, y - 45);
        if (apdat_.IsInOffscreen(x, y, 24, 24))
            apdat_.DrawSeb(g, x, y, AppData.RSRES_GAME, Heart, effect.frame, -1, -1);
    }

    static void DrawPersonEffect(Graphics g, Entity entity, EffectComponent effect, int board, string? text)
    {
        var (x, y) = PlaceOnPlate(entity, effect);
        if (!apdat_.IsInOffscreen(x - 32, y - 48, 64, 48))
            return;
        apdat_.DrawSeb(g, x, y, AppData.RSRES_GAME, board, 0, -1, -1);
        g.PushFont(8);
        g.DrawFitted(text ?? "", x - 18, y - 29, 36, AppData.ColorBlack, Graphics.ANCHOR_CENTER);
        g.PopFont();
        // The figure is cut to a window of 36 by 20 on the board. The clip has to be popped, or
        // later drawing would be cut as well.
        g.PushImageClip(x - 18, y - 24, 36, 20);
        apdat_.DrawHuman(g, x, y, WaitingPerson, effect.frame, effect.value, AppData.EMOTION_TYPE_NORMAL, 100, -1, -1, -1, false);
        g.PopImageClip();
    }

    static void DrawTicketGaugeEffect(Graphics g, Entity entity, EffectComponent effect)
    {
        const int Rest = 10, BarLeft = 20, BarWidth = 28;

        var (x, y) = OwnPlaceOf(entity);
        if (!apdat_.IsInOffscreen(x, y, 50, 14) || SpritePart.FindImage(apdat_.GetResourceManager(AppData.RSRES_GAME), TicketBar) is not { } bar)
            return;
        // The gauge rests for 10 frames at each end. With a maxFrame of 60 it holds value until
        // frame 10, then moves to value2 over 40 frames.
        int percent = effect.frame < Rest ? effect.value : Graph.Easing(effect.value, effect.value2, effect.maxFrame - 2 * Rest, effect.frame - Rest, 0);
        // This is the width of the part missing from 100 percent: 75 gives 25 * 28 / 100 = 7
        // pixels, 100 gives none.
        int filled = (100 - Math.Clamp(percent, 0, 100)) * BarWidth / 100;
        g.DrawImage(bar, x, y, 0, 0, 50, 14);
        // The missing part is taken from the lower half of the picture, 14 pixels down, and laid
        // over the bar from its left end.
        if (filled > 0)
            g.DrawImage(bar, x + BarLeft, y, BarLeft, 14, filled, 14);
    }

    static void DrawNetTicketEffect(Graphics g, Entity entity, EffectComponent effect)
    {
        var (x, y) = PlaceOf(entity, effect);
        if (apdat_.IsInOffscreen(x - 20, y - 16, 40, 16))
            apdat_.DrawSeb(g, x, y, AppData.RSRES_GAME, NetTicket, effect.frame, -1, -1);
    }
}
