namespace Town;

/// <summary>The effects of all surfaces, drawn over everything.</summary>
public sealed class TouchEffectManager
{
    static readonly TouchEffectManager instance_ = new();

    readonly List<TouchEffect> effectsBuffer_ = [];
    public readonly List<TouchEffect> effects = [];

    public static TouchEffectManager GetInstance() => instance_;

    public TouchEffect AddEffect(SurfaceBase surface, int id, float x, float y, TouchComponent? component, object? arg = null)
    {
        var effect = effectsBuffer_.Find(spare => !effects.Contains(spare));
        if (effect == null)
            effectsBuffer_.Add(effect = new());
        effect.Init(surface, id, x, y, component, arg);
        effects.Add(effect);
        return effect;
    }

    public void Add(TouchEffect effect) => effects.Add(effect);
    public void RemoveEffect(int index) => effects.RemoveAt(index);
    public void RemoveEffect(TouchEffect effect) => effects.Remove(effect);
    public void RemoveId(int id) => effects.RemoveAll(effect => effect.id_ == id);
    public void RemoveSurface(SurfaceBase surface) => effects.RemoveAll(effect => effect.surface_ == surface);

    public void RemoveComponentId(SurfaceBase surface, int componentId) =>
        effects.RemoveAll(effect => effect.surface_ == surface && TouchComponent.GetId(effect.key_) == componentId);

    public void RemoveComponentKey(SurfaceBase surface, long key) => effects.RemoveAll(effect => effect.surface_ == surface && effect.key_ == key);
    public void Clear() => effects.Clear();

    public void Draw(Graphics g)
    {
        foreach (var effect in effects)
        {
            try
            {
                effect.Draw(g);
            }
            catch (Exception e) when (e is not JThreadAbortException)
            {
                if (Config.PRINT)
                    Log.Info(e);
            }
        }
    }

    public void Frame()
    {
        for (int i = effects.Count - 1; i >= 0; i--)
            if (effects[i].Frame())
                effects.RemoveAt(i);
    }
}
