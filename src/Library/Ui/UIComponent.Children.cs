/*
 * Links a component into the tree and takes it out again. Adding looks for the nearest form up the
 * chain of parents, lets that form take floating components, and otherwise fills in the links
 * before the component's hook runs. Removing only tells the component; once its last container is
 * gone it calls Dispose, which takes it out of the Components lists of its form and parent.
 */
namespace VeltaLibrary;

// Who holds it, and what it holds. Looking up finds direct children only.
public abstract partial class UIComponent
{
    public List<UIComponent> Components { get; } = [];

    /// <summary>The containers that hold it; empty while it belongs to none.</summary>
    public List<IComponentContainer> ParentContainers { get; } = [];

    protected virtual void OnAddComponent(IComponentContainer parent) { }
    protected virtual void OnRemoveComponent(IComponentContainer parent) { }

    public UIComponent AddComponent(UIComponent component) => AddComponent(component, component.DefaultDisplayMode, component.DefaultLayer);

    public virtual UIComponent AddComponent(UIComponent component, DisplayModes mode, int layer)
    {
        // Ends at the first component, this one included, that has a form, or at null when none up
        // the chain has one.
        var owner = this;
        while (owner is { Form: null })
            owner = owner.Parent;
        // Without a form a floating component stays here, where the loops in Update and Draw pass
        // it over.
        if (mode == DisplayModes.Float && owner?.Form is { } form)
            return form.AddComponent(component, mode, layer);
        component.DisplayMode = mode;
        component.Layer = layer;
        Components.Add(component);
        component.Parent = this;
        component.Form = owner?.Form ?? component.Form;
        component.InvokeAddComponent(this);
        return component;
    }

    public virtual void RemoveComponent(UIComponent component) => component.InvokeRemoveComponent(this);

    internal void InvokeAddComponent(IComponentContainer parent)
    {
        ParentContainers.Add(parent);
        OnAddComponent(parent);
        Offscreen.ResetOffscreen();
    }

    /// <summary>Leaves the container, and ends with the last one.</summary>
    internal void InvokeRemoveComponent(IComponentContainer parent)
    {
        ParentContainers.Remove(parent);
        OnRemoveComponent(parent);
        if (ParentContainers.Count == 0)
            Dispose();
        Offscreen.ResetOffscreen();
    }

    public T? GetComponent<T>() where T : UIComponent => Components.OfType<T>().FirstOrDefault();
    public T[] GetComponents<T>() where T : UIComponent => [.. Components.OfType<T>()];
    public T? GetComponent<T>(string name) where T : UIComponent => Components.OfType<T>().FirstOrDefault(child => child.Name == name);
    /// <summary>
    /// Compares the exact type, while the generic lookups also match derived ones: for B derived
    /// from A, GetComponent&lt;A&gt;() finds a B, GetComponent(typeof(A)) does not.
    /// </summary>
    public UIComponent? GetComponent(Type type) => Components.Find(child => child.GetType() == type);
    public UIComponent[] GetComponents(Type type) => [.. Components.FindAll(child => child.GetType() == type)];
    public UIComponent? GetComponent(Type type, string name) => Components.Find(child => child.GetType() == type && child.Name == name);
    public UIComponent? GetComponent(string name) => Components.Find(child => child.Name == name);
}
