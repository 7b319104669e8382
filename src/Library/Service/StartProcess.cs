namespace VeltaLibrary;

/// <summary>One step of the start; its tasks and weight make the progress that the boot screen shows.</summary>
public sealed class StartProcess(string name, int taskCount, int weight)
{
    public readonly string Name = name;
    public readonly int Weight = weight;
    public readonly int TaskCount = taskCount;
    public int TaskIndex;
}
