namespace Town;

// The way to the neighbour town.
public sealed partial class MenuSystem
{
    /// <summary>Moves there. Nobody is reached without the service's network, and the player is told so.</summary>
    public static void TransitionNetTown() => apdat_.Push(SubForm.MakeDialog(Define.NetworkNotDetectedText, "了解", 0, "メッセージ", 10, false));
}
