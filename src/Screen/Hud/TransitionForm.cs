namespace Town;

/// <summary>A change of screens on its way.</summary>
public sealed partial class TransitionForm(int type, TransitionSystem.DelegateFunction? func, TransitionSystem.DelegateFunction? finishFunc, bool changeScene, int baseColor)
    : MyFormBase(AppData.FORMID_TRANS)
{
    const int CURTAIN_PRODUCION_TIME = 60;
    const int FALL_PRODUCION_TIME = 80;
    const int DIAGONAL_PRODUCION_TIME = 120;
    const int CIRCLE_PRODUCION_TIME = 120;

    /// <summary>Advances by two in every frame.</summary>
    int frame_;

    int maxFrame_;

    /// <summary>The screens have changed: the cover goes away.</summary>
    bool uncovering_;

    public override string ToString() => "TransitionForm:";

    public override bool Init()
    {
        base.Init();
        maxFrame_ = type switch
        {
            TransitionSystem.TRANSITION_CURTAIN => CURTAIN_PRODUCION_TIME,
            TransitionSystem.TRANSITION_FALL => FALL_PRODUCION_TIME,
            TransitionSystem.TRANSITION_CIRCLE => CIRCLE_PRODUCION_TIME,
            _ => DIAGONAL_PRODUCION_TIME,
        };
        return true;
    }

    public override bool Update()
    {
        SetSoftLabel(0, 0, -1, -1);
        frame_ += 2;
        if (frame_ > maxFrame_)
        {
            // A screen that has only been uncovered never asked for the parked transition.
            formMan_.DropTmpTransStack(this);
            finishFunc?.Invoke();
            Pop(1);
        }
        else if (frame_ == maxFrame_ / 2)
        {
            func?.Invoke();
            if (changeScene)
                formMan_.PushTmpTransStack(this);
            uncovering_ = true;
        }
        return true;
    }
}
