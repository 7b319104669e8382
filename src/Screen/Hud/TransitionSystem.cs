namespace Town;

/// <summary>Covers the screen with a colour, lets the screens change under it, and uncovers it again.</summary>
public static class TransitionSystem
{
    public const int TRANSITION_CURTAIN = 1;
    public const int TRANSITION_FALL = 2;
    public const int TRANSITION_DIAGONAL = 3;
    public const int TRANSITION_CIRCLE = 4;
    public const int TRANSITION_DIAGONAL_R = 5;

    public delegate void DelegateFunction();

    /// <param name="func">Runs while the screen is covered.</param>
    /// <param name="finishFunc">Runs when the screen is free again.</param>
    /// <param name="changeScene">The screens are replaced; the second half plays over the new one.</param>
    public static void MakeTransition(int type, DelegateFunction? func, DelegateFunction? finishFunc, bool changeScene, int color)
    {
        var manager = FormManager.GetInstance();
        manager.Push(manager.GetCurrentForm(), new TransitionForm(type, func, finishFunc, changeScene, color));
    }

    public static void MakeTransition(int type, DelegateFunction? func, bool changeScene, int color) => MakeTransition(type, func, null, changeScene, color);
}
