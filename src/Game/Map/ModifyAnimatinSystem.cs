namespace Town;

/// <summary>Plays the short movements of pictures: hops, swings, fades.</summary>
public partial class ModifyAnimatinSystem : BaseSystem, IInitSystem, IUpdateSystem
{
    readonly List<Entity> removeList_ = [];
    Subset subset_ = null!;

    public void Init(World world) => subset_ = world.GetSubSet(Filter.And(ComponentType.ModifyAnimation));

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Update(int frameCount)
    {
        foreach (var entity in subset_.entities)
            if (!entity.IsAlive() || entity.modifyAnimation is not { } tween || Run(tween))
                removeList_.Add(entity);
        foreach (var entity in removeList_)
        {
            if (!entity.IsAlive() || entity.modifyAnimation is not { } tween)
                continue;
            if (tween.destroy)
            {
                entity.Destroy();
                continue;
            }
            entity.RemoveModifyAnimation();
            if (apdat_.frmGame_ is { } form)
                form.LookAtStillPart(3);
        }
        removeList_.Clear();
    }

    /// <summary>A step of a movement; true when it has ended.</summary>
    static bool Run(ModifyAnimationComponent tween)
    {
        if (tween.type == ModifyAnimationComponent.Type.Non)
            return false;
        if (tween.maxFrame == 0)
            return true;
        if (tween.frame < 0)
        {
            tween.frame++;
            return false;
        }
        int frame = tween.frame;
        int max = tween.maxFrame;
        Shape(tween, frame, max, Math.Min(frame * 100 / max, 100));
        tween.frame = (frame + 1) % 32767;
        return max != -1 && frame >= max;
    }

    static void Shape(ModifyAnimationComponent tween, int frame, int max, int p)
    {
        switch (tween.type)
        {
            case ModifyAnimationComponent.Type.Pop:
                int half = Math.Max(1, max / 2);
                tween.y = -13 * FastMath.Sin(Math.Min(frame * 100 / half, 100) * 180 / 100);
                tween.scaleY = Graph.Easing(0.25f, 1f, 7f, frame, -80f);
                tween.angle = Numeric.ToInt(4 * FastMath.Sin((frame - half) * 100 / half * 360 / 100));
                break;
            case ModifyAnimationComponent.Type.Swing:
                tween.angle = Numeric.ToInt(3 * FastMath.Sin(p * 1800 / 100));
                break;
            case ModifyAnimationComponent.Type.Fold:
                tween.scaleX = Graph.Easing(1f, 0f, max, frame, 80f);
                tween.scaleY = Graph.Easing(1f, 4f, max, frame, 80f);
                break;
            case ModifyAnimationComponent.Type.Blink:
                tween.scaleX = frame % 2;
                break;
            case ModifyAnimationComponent.Type.Shrink:
                tween.scaleX = tween.scaleY = Easing.BackIn(1, 0, max, frame);
                break;
            case ModifyAnimationComponent.Type.FadeShift:
                tween.alpha = p <= 15 ? Numeric.ToInt(p * 100 / 15 / 100f * 255) : p <= 84 ? 255 : Numeric.ToInt(255 - (p * 100 - 8500) / 15 / 100f * 255);
                tween.y = p <= 15 ? p * 100 / -150 + 10 : 0;
                break;
            case ModifyAnimationComponent.Type.SpinUpOut:
                tween.y = -Graph.Easing(0, 300, max, frame, -100);
                tween.angle += Math.Clamp(p - 30, 0, 50);
                break;
            case ModifyAnimationComponent.Type.Bound:
                tween.scaleY = Easing.ElasticOut(0, 1, max, frame);
                break;
            case ModifyAnimationComponent.Type.Shake:
                tween.x = 3 * FastMath.Sin(frame * 20);
                break;
        }
    }
}
