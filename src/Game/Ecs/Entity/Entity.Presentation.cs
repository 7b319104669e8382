/*
 * Gives entities what is seen of them: seb, image, colour, depth, animation, buttons, gauges,
 * speech and effects. An Add… method with values takes a component from the pool, sets its fields
 * and passes it to Add; if the type is already held, Add keeps the present component and the new
 * values have no effect, so the old one must be removed first. Visible, invisible and sync
 * animation are marks without values, each a single static object shared by its holders. Seb,
 * image and animation are stored properties that BaseEntity.Tell updates; the others are looked
 * up.
 */
namespace Town;

public abstract partial class Entity
{
    /// <summary>
    /// Tell fills and empties this, so it is null on an entity without a seb. AddScaleRect
    /// therefore asks hasSeb before it reads the seb of another entity.
    /// </summary>
    public SebComponent seb { get; private protected set; } = null!;
    public bool hasSeb => Contains(ComponentType.Seb);

    /// <summary>
    /// The short form for a single layer: it becomes a list of one, and maxFrame is set to -1.
    /// </summary>
    public Entity AddSeb(int res, int id, int frame, int layer) => AddSeb(res, id, frame, SharedList.Of(layer), -1);

    public Entity AddSeb(int res, int id, int frame, int[] layers, int maxFrame)
    {
        var component = Take<SebComponent>();
        component.res = res;
        component.id = id;
        component.frame = frame;
        // Begins at 0 even when frame does not: an entity that starts at frame 12 has frame 12 and
        // a total of 0.
        component.totalFrame = 0;
        // The array is stored as passed, so a caller that writes to it afterwards changes this seb
        // too.
        component.layers = layers;
        component.maxFrame = maxFrame;
        return Add(ComponentType.Seb, component);
    }

    public Entity RemoveSeb() => RemoveToPool<SebComponent>(ComponentType.Seb);

    public DepthComponent depth => Get<DepthComponent>(ComponentType.Depth);
    public bool hasDepth => Contains(ComponentType.Depth);

    /// <summary>
    /// Both values are set together, so an extra from an earlier holder cannot shift the order of
    /// this one.
    /// </summary>
    public Entity AddDepth(int depth, int extra)
    {
        var component = Take<DepthComponent>();
        component.depth = depth;
        component.extra = extra;
        return Add(ComponentType.Depth, component);
    }

    public Entity RemoveDepth() => RemoveToPool<DepthComponent>(ComponentType.Depth);

    public ColorComponent color => Get<ColorComponent>(ComponentType.Color);
    public bool hasColor => Contains(ComponentType.Color);

    public Entity AddColor(int r, int g, int b, int a)
    {
        var component = Take<ColorComponent>();
        component.r = r;
        component.g = g;
        component.b = b;
        component.a = a;
        return Add(ComponentType.Color, component);
    }

    public Entity RemoveColor() => RemoveToPool<ColorComponent>(ComponentType.Color);

    public ImageComponent image { get; private protected set; } = null!;
    public bool hasImage => Contains(ComponentType.Image);

    /// <summary>
    /// Wraps each number in a list of one, so that a single picture and several take the same path.
    /// A -1 for the area thus comes to the same as leaving it out.
    /// </summary>
    public Entity AddImage(int texId, int resId, int texU, int texV, int texW, int texH)
        => AddImage(SharedList.Of(texId), SharedList.Of(resId), SharedList.Of(texU), SharedList.Of(texV), SharedList.Of(texW), SharedList.Of(texH));

    /// <summary>
    /// The four area lists are left null on purpose; the method below turns each of them into a
    /// single -1.
    /// </summary>
    public Entity AddImage(int[]? texIds, int resId) => AddImage(texIds, SharedList.Of(resId), null, null, null, null);

    /// <summary>A list that is missing or empty becomes a single -1.</summary>
    public Entity AddImage(int[]? texIds, int[]? resIds, int[]? texU, int[]? texV, int[]? texW, int[]? texH)
    {
        // Texture ids 4 and 5 with resource 2 and no area give two texture entries, one resource
        // entry and a single -1 in each area list. The lists may thus differ in length, but none
        // is null or empty, so the first entry can be read without a test.
        var component = Take<ImageComponent>();
        component.texIds = OrWhole(texIds);
        component.resIds = OrWhole(resIds);
        component.texUList = OrWhole(texU);
        component.texVList = OrWhole(texV);
        component.texWList = OrWhole(texW);
        component.texHList = OrWhole(texH);
        return Add(ComponentType.Image, component);

        // The pattern fails for null as well as for length 0, so one test covers both.
        static int[] OrWhole(int[]? list) => list is { Length: > 0 } ? SharedList.Of(list) : SharedList.Of(-1);
    }

    public Entity RemoveImage() => RemoveToPool<ImageComponent>(ComponentType.Image);

    public VisibleComponent visible => Get<VisibleComponent>(ComponentType.Visible);
    public bool hasVisible => Contains(ComponentType.Visible);
    /// <summary>
    /// The same object for all holders, so that marking thousands of entities costs no new
    /// components. It must not hold anything about a single entity.
    /// </summary>
    public Entity AddVisible() => Add(ComponentType.Visible, visibleComponent_);
    /// <summary>
    /// Plain Remove: through RemoveToPool the shared object would be offered to the pool as a
    /// spare.
    /// </summary>
    public Entity RemoveVisible() => Remove(ComponentType.Visible);

    public AnimationComponent animation { get; private protected set; } = null!;
    public bool hasAnimation => Contains(ComponentType.Animation);

    /// <summary>
    /// Only stores the settings. The two frames refer to a seb, which is neither added nor looked
    /// for here; the caller adds it with AddSeb.
    /// </summary>
    public Entity AddAnimation(int speed, int startSebFrame, int endSebFrame, bool loopStop, bool animeStop)
    {
        var component = Take<AnimationComponent>();
        component.animeSpeed = speed;
        component.startSebFrame = startSebFrame;
        component.endSebFrame = endSebFrame;
        component.loopStop = loopStop;
        component.animeStop = animeStop;
        return Add(ComponentType.Animation, component);
    }

    public Entity RemoveAnimation() => Remove(ComponentType.Animation);

    public SyncAnimationComponent syncAnimation => Get<SyncAnimationComponent>(ComponentType.SyncAnimation);
    public bool hasSyncAnimation => Contains(ComponentType.SyncAnimation);
    /// <summary>
    /// A shared mark like visible, and for the same reason removed without the pool.
    /// </summary>
    public Entity AddSyncAnimation() => Add(ComponentType.SyncAnimation, syncAnimationComponent_);
    public Entity RemoveSyncAnimation() => Remove(ComponentType.SyncAnimation);

    public ModifyAnimationComponent modifyAnimation => Get<ModifyAnimationComponent>(ComponentType.ModifyAnimation);
    public bool hasModifyAnimation => Contains(ComponentType.ModifyAnimation);

    public Entity AddModifyAnimation(ModifyAnimationComponent.Type type, float x, float y, float z, float scaleX, float scaleY, int angle,
        int frame, int maxFrame, int anchor, bool destroy)
    {
        var component = Take<ModifyAnimationComponent>();
        component.type = type;
        component.x = x;
        component.y = y;
        component.z = z;
        component.scaleX = scaleX;
        component.scaleY = scaleY;
        component.angle = angle;
        // The one value that depends on the type: a FadeShift starts at 0, any other type at 255.
        // It has to be set in both cases, since a reused component may have stopped anywhere
        // between.
        component.alpha = type == ModifyAnimationComponent.Type.FadeShift ? 0 : 255;
        component.frame = frame;
        component.maxFrame = maxFrame;
        component.anchor = anchor;
        component.destroy = destroy;
        return Add(ComponentType.ModifyAnimation, component);
    }

    public Entity RemoveModifyAnimation() => RemoveToPool<ModifyAnimationComponent>(ComponentType.ModifyAnimation);

    public ButtonComponent button => Get<ButtonComponent>(ComponentType.Button);
    public bool hasButton => Contains(ComponentType.Button);

    public Entity AddButton(int id, int value, bool dynamic, bool autoDestroy, int scale, string? text, int textOffsetX, int textOffsetY)
    {
        var component = Take<ButtonComponent>();
        component.id = id;
        component.value = value;
        component.dynamic = dynamic;
        component.autoDestroy = autoDestroy;
        component.scale = scale;
        component.text = text;
        component.textOffsetX = textOffsetX;
        component.textOffsetY = textOffsetY;
        // A new button can be used at once. The flag is set here because the reused component may
        // come from a button that was switched off.
        component.enable = true;
        return Add(ComponentType.Button, component);
    }

    public Entity RemoveButton() => RemoveToPool<ButtonComponent>(ComponentType.Button);

    public FukidashiComponent fukidashi => Get<FukidashiComponent>(ComponentType.Fukidashi);
    public bool hasFukidashi => Contains(ComponentType.Fukidashi);

    public Entity AddFukidashi(int id, string? text, int type, int offsetX, int offsetY, Entity? parent, int frameMax, int textColor,
        int fontOffsetX, int fontOffsetY, int wait, int iconType, int iconValue)
    {
        var component = Take<FukidashiComponent>();
        component.imageId = id;
        component.text = text;
        component.type = type;
        // The wait is a start below zero: with a wait of 30 the frame begins at -30 and, counted
        // up by one, reaches 0 after 30 steps. frameMax is stored without the wait, so it counts
        // from 0 and not from the moment of adding.
        component.frame = -wait;
        component.frameMax = frameMax;
        component.offX = offsetX;
        component.offY = offsetY;
        component.textColor = textColor;
        component.textOffX = fontOffsetX;
        component.textOffY = fontOffsetY;
        component.iconType = iconType;
        component.iconValue = iconValue;
        // Null is stored too, so that a reused component does not stay tied to the parent of an
        // earlier one.
        component.parent = parent;
        return Add(ComponentType.Fukidashi, component);
    }

    public Entity RemoveFukidashi() => RemoveToPool<FukidashiComponent>(ComponentType.Fukidashi);

    public GaugeComponent gauge => Get<GaugeComponent>(ComponentType.Gauge);
    public bool hasGauge => Contains(ComponentType.Gauge);

    public Entity AddGauge(int type, int fromPoint, int toPoint, int maxPoint, Entity? parent, int frameMax)
    {
        // The type picks a row of the table, which must exist and have at least two entries. It is
        // read before Take, so that an unknown type fails before a component has left the pool.
        var offset = GaugeComponent.DEFUALT_OFFSET[type];
        var component = Take<GaugeComponent>();
        component.gaugeType = type;
        component.fromPt = fromPoint;
        component.toPt = toPoint;
        component.maxPt = maxPoint;
        // Starts over together with the new points; a frame left from an earlier gauge would begin
        // partway through its run.
        component.frame = 0;
        component.frameMax = frameMax;
        component.offX = offset[0];
        component.offY = offset[1];
        component.parent = parent;
        return Add(ComponentType.Gauge, component);
    }

    public Entity RemoveGauge() => RemoveToPool<GaugeComponent>(ComponentType.Gauge);

    public InvisibleComponent invisible => Get<InvisibleComponent>(ComponentType.Invisible);
    public bool hasInvisible => Contains(ComponentType.Invisible);
    /// <summary>
    /// A type of its own and not the opposite of visible: adding one does not take the other away,
    /// so an entity can hold both or neither.
    /// </summary>
    public Entity AddInvisible() => Add(ComponentType.Invisible, invisibleComponent_);
    public Entity RemoveInvisible() => Remove(ComponentType.Invisible);

    public GarbageComponent garbage => Get<GarbageComponent>(ComponentType.Garbage);
    public bool hasGarbage => Contains(ComponentType.Garbage);

    public Entity AddGarbage(int frameToDestroy)
    {
        var component = Take<GarbageComponent>();
        // The number is stored as it comes; nothing is counted or destroyed here.
        component.frame = frameToDestroy;
        return Add(ComponentType.Garbage, component);
    }

    public Entity RemoveGarbage() => RemoveToPool<GarbageComponent>(ComponentType.Garbage);

    public ScaleRectComponent scaleRect => Get<ScaleRectComponent>(ComponentType.ScaleRect);
    public bool hasScaleRect => Contains(ComponentType.ScaleRect);

    public Entity AddScaleRect(int width, int height, int angle)
    {
        var component = Take<ScaleRectComponent>();
        component.width = width;
        component.height = height;
        component.angle = angle;
        return Add(ComponentType.ScaleRect, component);
    }

    /// <summary>As large as the first picture of another entity; nothing happens, and nothing comes back, when that has none.</summary>
    public Entity? AddScaleRect(Entity e)
    {
        // Asks for a seb, so an entity that has only an image counts as having no picture. Callers
        // that chain calls must test the result for null.
        if (!e.hasSeb)
            return null;
        // The seb must be loaded under its resource and id: the marks only quiet the compiler, and
        // a missing one fails here.
        var sprite = AppData.GetInstance().GetResourceManager(e.seb.res)!.seb[e.seb.id]!.Get(0, 0);
        // Without a tween the property is null and the plain size is used with angle 0. With one,
        // a sprite of 40 by 20 scaled by 1.5 and 2 gives 60 by 40 and the angle of the tween. This
        // is the size at the time of the call; later scaling is not followed.
        return e.modifyAnimation is { } tween
            ? AddScaleRect(Numeric.ToInt(sprite.W * tween.scaleX), Numeric.ToInt(sprite.H * tween.scaleY), tween.angle)
            : AddScaleRect(sprite.W, sprite.H, 0);
    }

    public Entity RemoveScaleRect() => RemoveToPool<ScaleRectComponent>(ComponentType.ScaleRect);

    public EffectComponent effect => Get<EffectComponent>(ComponentType.Effect);
    public bool hasEffect => Contains(ComponentType.Effect);

    public Entity AddEffect(int type, int value, bool depth, int frame, int maxFrame, int value2, int valueType, int wait, Entity? posParent)
    {
        var component = Take<EffectComponent>();
        component.type = type;
        component.value = value;
        component.depth = depth;
        component.frame = frame;
        component.maxFrame = maxFrame;
        component.value2 = value2;
        component.valueType = valueType;
        component.wait = wait;
        component.parent = posParent;
        // As in AddCell, only an empty list is used again. Null or a filled list gives way to a
        // new one, so points gathered by an earlier effect do not appear here, and whoever still
        // holds the old list keeps it whole.
        if (component.townEffectPoint is not { Count: 0 })
            component.townEffectPoint = [];
        return Add(ComponentType.Effect, component);
    }

    public Entity RemoveEffect() => RemoveToPool<EffectComponent>(ComponentType.Effect);

    public MoveEffectObjectComponent moveEffectObject => Get<MoveEffectObjectComponent>(ComponentType.MoveEffectObject);
    public bool hasMoveEffectObject => Contains(ComponentType.MoveEffectObject);

    /// <summary>
    /// Copies the two points into single numbers, so the component does not depend on the vectors
    /// afterwards.
    /// </summary>
    public Entity AddMoveEffectObject(int effectType, int moveType, Vector2D<int> start, Vector2D<int> end, int endFrame)
    {
        var component = Take<MoveEffectObjectComponent>();
        component.startPosXi = start.x;
        component.startPosYi = start.y;
        component.endPosXi = end.x;
        component.endPosYi = end.y;
        // The way is counted from 0 to endFrame, so a reused component must not keep the frame it
        // ended on.
        component.nowFrame = 0;
        component.endFrame = endFrame;
        component.effectType = effectType;
        component.moveType = moveType;
        // No shadow is given at the start; clearing the field keeps this object from moving the
        // shadow of an earlier one.
        component.shadow = null;
        return Add(ComponentType.MoveEffectObject, component);
    }

    public Entity RemoveMoveEffectObject() => RemoveToPool<MoveEffectObjectComponent>(ComponentType.MoveEffectObject);
}
