/*
 * Tests an entity reference for null and destruction at once, informing the compiler's null
 * analysis.
 */
namespace Town;

public static class EntityExtension
{
    public static bool IsAlive([NotNullWhen(true)] this Entity? entity) => entity is { isDestroyed: false };

    public static bool IsNullOrDestroyed([NotNullWhen(false)] this Entity? entity) => !entity.IsAlive();
}
