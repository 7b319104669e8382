namespace VeltaLibrary;

/// <summary>An object that a <see cref="BspMap{T}"/> can find by its place.</summary>
public interface IBspObject
{
    /// <summary>False: it has no place now.</summary>
    bool GetBspRect(out RectF rect);

    BspKey? GetBspKey();

    /// <summary>Keeps the key for <see cref="GetBspKey"/>.</summary>
    void SetBspKey(BspKey key);
}
