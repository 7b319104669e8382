using System.Reflection;

namespace VeltaLibrary;

/// <summary>One piece of loading: fills a field with a resource folder, or calls a method with a name.</summary>
public class LoadTask
{
    public delegate void TaskMethod(string? name);

    public enum States
    {
        None = 0,
        Loading = 1,
        Complete = 2,
        Failure = 3,
    }

    const int M3dVersion = 3;
    const int ResourceStore = 1;

    internal volatile States state_;
    internal Exception? error_;

    public LoadTask(FieldInfo fieldInfo, int resRecord, object? obj, ResourceManager? res)
    {
        FieldInfo = fieldInfo;
        ResRecord = resRecord;
        Object = obj;
        Resource = res;
    }

    public LoadTask(FieldInfo fieldInfo, string resDirectory, object? obj, ResourceManager? res)
    {
        FieldInfo = fieldInfo;
        ResDirectory = resDirectory;
        Object = obj;
        Resource = res;
    }

    public LoadTask(TaskMethod method, string name)
    {
        Method = method;
        Name = name;
    }

    /// <summary>The owner of the field; not needed for a static one.</summary>
    public object? Object { get; }
    public string? Name { get; }
    public FieldInfo? FieldInfo { get; }

    /// <summary>A record of the resource store, or -1 to load from <see cref="ResDirectory"/>.</summary>
    public int ResRecord { get; } = -1;
    public string? ResDirectory { get; }
    public TaskMethod? Method { get; }

    /// <summary>The folder object to fill; a new one when null.</summary>
    public ResourceManager? Resource { get; }

    public void Execute()
    {
        if (FieldInfo == null)
        {
            Method?.Invoke(Name);
            return;
        }
        object? owner = FieldInfo.IsStatic ? null : Object;
        if (FieldInfo.GetValue(owner) != null)
            return;
        var resource = Resource ?? new ResourceManager();
        if (ResRecord == -1)
            resource.Load(ResDirectory!, M3dVersion);
        else
            resource.Load(RecordStore.ReadRecord(ResourceStore, ResRecord)!, M3dVersion);
        FieldInfo.SetValue(owner, resource);
    }
}
