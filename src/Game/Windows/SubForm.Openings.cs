namespace Town;

public partial class SubForm
{
    public const int TYPE_SHOP_NEW_OPEN = 64;

    /// <summary>The thing on the map that the window is about.</summary>
    public Entity? entity_;

    /// <summary>Shows a shop of a kind that has never stood in the town before.</summary>
    public static SubForm MakeShopNewOpen(Entity shop) => new(TYPE_SHOP_NEW_OPEN) { entity_ = shop };
}
