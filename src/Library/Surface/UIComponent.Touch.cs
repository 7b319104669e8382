namespace VeltaLibrary;

public abstract partial class UIComponent
{
    /// <summary>The part of the user interface that is drawing now.</summary>
    public static UIComponent? Current { get; set; }

    /// <summary>Present when the component holds this touch value.</summary>
    public virtual TouchValue DoGetTouchValue(int key, TouchValue usual) => usual;

    /// <summary>False when the component does not hold this touch value.</summary>
    public virtual bool DoSetTouchValue(int key, int value) => false;
}
