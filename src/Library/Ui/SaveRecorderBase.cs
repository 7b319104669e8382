namespace VeltaLibrary;

/// <summary>The lock between the frame loop and the saves.</summary>
public abstract class SaveRecorderBase
{
    protected static SaveRecorderBase? objectInstance_;

    protected SaveRecorderBase() => objectInstance_ = this;

    /// <summary>The recorder made last; null while there is none.</summary>
    public static SaveRecorderBase? GetInstance() => objectInstance_;

    public abstract void Lock();
    public abstract void Unlock(bool forced);
}
