/*
 * Reads the name and friend ID of an entity's owner; the numeric form throws when the ID isn't an
 * integer.
 */
namespace Town;

/// <summary>The player to whom an entity belongs.</summary>
public static class OwnerPlayerComponentExt
{
    public static string GetName(this OwnerPlayerComponent owner) => owner.name;

    public static string GetFrindId(this OwnerPlayerComponent owner) => owner.friendId;

    public static int GetFrindIdInt(this OwnerPlayerComponent owner) => owner.friendId.ToInt();
}
