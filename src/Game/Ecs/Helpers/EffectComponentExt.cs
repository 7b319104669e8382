/*
 * Adds point effects to a component and creates its list on first use.
 */
namespace Town;

public static class EffectComponentExt
{
    public static void AddTownEffectPoint(this EffectComponent effect, TownEffectPoint townEff) => (effect.townEffectPoint ??= []).Add(townEff);
}
