namespace VeltaLibrary.Tasks;

/// <summary>Lays the frames of a task out as segments, one after another: "if (Check(10)) … else if (Check(20)) …".</summary>
public sealed class TaskFrameChecker(Task task)
{
    int frame_;

    /// <summary>The frame within the segment that was asked for last.</summary>
    public int Frame { get; private set; }

    /// <summary>Of all segments so far.</summary>
    public int Length { get; private set; }

    public bool IsFinished => task.Frame >= Length;

    /// <summary>Before each run of the task.</summary>
    public void Init() => (frame_, Length) = (task.Frame, 0);

    /// <summary>Whether the task is in the next segment. One without a length is a single moment.</summary>
    public bool Check(int length)
    {
        Advance(length);
        return length == 0 ? Frame == 0 : Frame >= 0 && Frame < length;
    }

    /// <summary>Whether the task has reached the next segment.</summary>
    public bool End(int length)
    {
        Advance(length);
        return length == 0 ? Frame == 0 : Frame >= 0;
    }

    void Advance(int length)
    {
        Frame = frame_;
        frame_ -= length;
        Length += length;
    }

    public static implicit operator int(TaskFrameChecker checker) => checker.Frame;
}
