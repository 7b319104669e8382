namespace Town;

// What waits until the town is in normal play.
public sealed partial class GameForm
{
    /// <summary>Events that wait for the main state: an id, or an id with the cell that the camera goes to first.</summary>
    public readonly List<int[]> stackEvents_ = [];

    readonly List<DelayForm> delayForms_ = [];

    public void AddStackEvent(int id) => AddStackEvent([id]);
    public void AddStackEvent(int id, int x, int y) => AddStackEvent([id, x, y]);

    void AddStackEvent(int[] entry)
    {
        if (!stackEvents_.Exists(other => other[0] == entry[0]))
            stackEvents_.Add(entry);
    }

    /// <summary>Shows a window after some frames of normal play.</summary>
    public void AddDelayForm(FormBase form, int delay) => delayForms_.Add(new DelayForm(form, delay));
}
