namespace VeltaLibrary;

/// <summary>What a touch area carries besides its place.</summary>
public partial class TouchOption
{
    /// <summary>How many hold it.</summary>
    public int hasCount;
}
