namespace Town;

/// <summary>Clears the view and lets the player take a picture of the town.</summary>
[WindowKindOf(SubForm.TYPE_SCREEN_SHOT)]
public sealed class ScreenshotWindow : WindowKind
{
    public override void Update()
    {
        Game.CurrentGameForm()?.CaptureMode(Form.bool1_, false, true);
        Game.PopAllSubForms();
    }
}
