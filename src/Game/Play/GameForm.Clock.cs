namespace Town;

// The steps of a frame and the clock of the town.
public sealed partial class GameForm
{
    public const int AUTO_SAVE_DISP_TIME = 5;

    /// <summary>Frames of play since the form was made.</summary>
    public int loopCounter_;

    /// <summary>Frames for which the sign of a save stays.</summary>
    internal int autoSaveDispTime_;

    /// <summary>The measured frame rate is low.</summary>
    public new bool frameSkip_;

    /// <summary>One step of the clock.</summary>
    /// <param name="frameCount">The step within the frame, from 0.</param>
    public void ProgressTime(int add, int frameCount) => throw new NotImplementedException();
}
