namespace Town;

// What the play screen looks after besides the steps of the town.
public sealed partial class GameForm
{
    public void ActiveForm() => throw new NotImplementedException();

    /// <summary>Counts the mails that wait for the player.</summary>
    public void MailCheck() => throw new NotImplementedException();

    public void UpdateNotifyValue() => throw new NotImplementedException();
}
