namespace Town;

/// <summary>Waits until the time is known, and looks whether a new day has begun.</summary>
[WindowKindOf(SubForm.TYPE_GET_SERVER_TIME)]
public sealed class ServerTimeWindow : WindowKind
{
    public override void Init()
    {
        // The panel itself asks for the time.
        Form.formMan_.Push(Form, ConnectForm.MakeConnectForm(static () => JThread.Sleep(1), 0, ConnectForm.DISP_TYPE_GET_TIME, dateCheck: true));
        Form.PopAtOnce();
    }
}
