namespace Town;

/// <summary>A form with one marked choice, which touches and keys move.</summary>
public abstract class ChoiceForm(int id) : MyFormBase(id)
{
    /// <summary>What was touched or chosen last.</summary>
    public int select_ { get; set; }

    public override int GetTouchValue(int type, int index) => (type & ~0xFFFF) == GameView.VALUE_SELECT ? select_ : base.GetTouchValue(type, index);

    public override void SetTouchValue(int type, int value)
    {
        if ((type & ~0xFFFF) == GameView.VALUE_SELECT)
            select_ = value;
        else
            base.SetTouchValue(type, value);
    }
}
