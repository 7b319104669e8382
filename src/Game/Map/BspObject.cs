namespace Town;

/// <summary>A map entity as the screen query stores it: with the rectangle that its sprite covers.</summary>
public sealed class BspObject(Entity? entity, RectF rect) : IBspObject
{
    BspKey? key_;
    RectF rect_ = rect;

    public BspObject(Entity entity) : this(entity, default) { }

    /// <summary>None while the entry waits for its next entity.</summary>
    public Entity? entity { get; internal set; } = entity;

    public void UpdateRect(int x, int y, int width, int height) => rect_ = new(x, y, width, height);

    public bool GetBspRect(out RectF rect)
    {
        rect = rect_;
        return true;
    }

    public BspKey? GetBspKey() => key_;
    public void SetBspKey(BspKey? key) => key_ = key;
}
