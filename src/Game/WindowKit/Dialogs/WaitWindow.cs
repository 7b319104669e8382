namespace Town;

/// <summary>Shows nothing: the window's own wait has held the screens below it, and now it goes.</summary>
[WindowKindOf(SubForm.TYPE_WAIT)]
public sealed class WaitWindow : WindowKind
{
    public override void Update()
    {
        if (Form.value1_-- <= 1)
            Form.Pop();
    }
}
