namespace VeltaLibrary;

/// <summary>Translates between ids and the application's shared objects. This one knows none; a game sets its own.</summary>
public class CommonControl
{
    public virtual int ToId<T>(T obj) => -1;

    public virtual T? FromId<T>(int id) => default;
}
