namespace Town;

/// <summary>A window that is shown later.</summary>
/// <param name="delay">Frames of normal play.</param>
public sealed class DelayForm(FormBase form, int delay)
{
    public readonly FormBase Form = form;
    public int Delay = delay;
}
