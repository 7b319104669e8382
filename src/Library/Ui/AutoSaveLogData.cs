namespace VeltaLibrary;

/// <summary>How a background save went.</summary>
public struct AutoSaveLogData
{
    public long LockTotalTime; // milliseconds that the frame loop was held
    public long LockTime; // of the last hold
    public int TryCount;
    public int[] DataIds; // slots in the order in which they are packed
    public int[] DataMis; // how often the slot at the same position differed between two packs
}
