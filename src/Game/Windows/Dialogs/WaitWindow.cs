namespace Town;

/// <summary>Holds the town for some frames, unseen.</summary>
[WindowKindOf(SubForm.TYPE_WAIT)]
public sealed class WaitWindow : WindowKind
{
    public override void Update()
    {
        if (Form.value1_-- <= 1)
            Form.Pop();
    }
}
