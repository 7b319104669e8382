namespace Town;

// What flies over the battle.
public sealed partial class TownBattleForm
{
    public const int EFFECT_TYPE_COM = 0;
    public const int EFFECT_TYPE_DAMAGE = 1;
    public const int EFFECT_TYPE_BULLET = 2;
    public const int EFFECT_TYPE_TRAIL = 3;
    public const int EFFECT_TYPE_SUPPORT_ATTACK = 4;
    public const int EFFECT_TYPE_ITEM = 5;
    public const int EFFECT_TYPE_SKILL_USE = 6;

    const int UsualBurstFrames = 12;
    const int TrailFrames = 12, ItemTrailImage = 30;

    readonly List<BattleEffect> effects_ = [];

    /// <summary>Plays once from here; the caller sets what differs.</summary>
    BattleEffect AddEffect(int type, int x, int y, int value, int frames, int image)
    {
        var effect = new BattleEffect { Type = type, X0 = x, Y0 = y, X = x, Y = y, X1 = x, Y1 = y, Value = value, MaxFrame = frames, ImgId = image, MaxLoopCount = 1, Frame = -1 };
        effects_.Add(effect);
        return effect;
    }

    BattleEffect AddComEffect(int x, int y, int image) =>
        AddEffect(EFFECT_TYPE_COM, x, y, 0, SpritePart.FindSeb(apdat_.resEffect_, 0)?.GetMaxFrame() ?? UsualBurstFrames, image);

    void UpdateEffect()
    {
        // By index: what is added on the way moves in the same step.
        for (int i = 0; i < effects_.Count; i++)
        {
            var effect = effects_[i];
            effect.Frame++;
            Move(effect);
            if (effect.Action != null && effect.Frame == effect.ActionFrame)
                effect.Action();
            if (effect.Frame < effect.MaxFrame)
                continue;
            effect.Frame = 0;
            if (effect.MaxLoopCount != 0 && ++effect.loopCount >= effect.MaxLoopCount)
                effects_.RemoveAt(i--);
        }
    }

    void Move(BattleEffect effect)
    {
        int frame = effect.Frame, frames = effect.MaxFrame;
        switch (effect.Type)
        {
            case EFFECT_TYPE_DAMAGE:
                effect.Y = effect.Y0 + (effect.Value < 1 ? Graph.Easing(-10, 10, 5, frame, 80) : Graph.Easing(0, -25, 10, frame, 80));
                break;
            case EFFECT_TYPE_BULLET:
                effect.X = Graph.Easing(effect.X0, effect.X1, frames - 10, frame - 10, -80);
                effect.Y = Graph.Easing(effect.Y0, effect.Y1, frames, frame, -80);
                AddTrail(effect, ShotImage);
                break;
            case EFFECT_TYPE_TRAIL:
                effect.Scale = Graph.Easing(50, 0, frames, frame, -100);
                effect.Alpha = Graph.Easing(255, 0, frames, frame, -100);
                break;
            case EFFECT_TYPE_ITEM:
                effect.X = Graph.Easing(effect.X0, effect.X1, frames - 10, frame - 10, 80);
                effect.Y = Graph.Easing(effect.Y0, effect.Y1, frames - 10, frame - 10, 80);
                effect.Scale = (int)Easing.ElasticOut(0, 100, 10, frame);
                if (frame % 2 == 0)
                    AddTrail(effect, ItemTrailImage);
                break;
        }
    }

    void AddTrail(BattleEffect effect, int image)
    {
        var trail = AddEffect(EFFECT_TYPE_TRAIL, effect.X, effect.Y, 0, TrailFrames, image);
        (trail.RenderMode, trail.Color) = (1, effect.Color);
    }
}
