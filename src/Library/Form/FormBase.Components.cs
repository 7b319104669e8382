namespace VeltaLibrary;

// A look-up that finds nothing here goes on among the floating components of the other forms.
public partial class FormBase
{
    public virtual List<UIComponent> Components { get; set; } = [];

    public virtual UIComponent AddComponent(UIComponent component) => AddComponent(component, component.DefaultDisplayMode, component.DefaultLayer);

    public virtual UIComponent AddComponent(UIComponent component, UIComponent.DisplayModes mode, int layer)
    {
        component.DisplayMode = mode;
        component.Layer = layer;
        Components.Add(component);
        component.Form = this;
        component.InvokeAddComponent(this);
        return component;
    }

    public virtual void RemoveComponent(UIComponent component) => component.InvokeRemoveComponent(this);

    public virtual T? GetComponent<T>() where T : UIComponent => (T?)Find(static (c, _, _) => c is T, null, null);
    public virtual T? GetComponent<T>(string name) where T : UIComponent => (T?)Find(static (c, _, name) => c is T && c.Name == name, null, name);
    public virtual UIComponent? GetComponent(Type type) => Find(static (c, type, _) => c.GetType() == type, type, null);
    public virtual UIComponent? GetComponent(Type type, string name) => Find(static (c, type, name) => c.GetType() == type && c.Name == name, type, name);
    public virtual UIComponent? GetComponent(string name) => Find(static (c, _, name) => c.Name == name, null, name);
    public virtual T[] GetComponents<T>() where T : UIComponent => [.. FindAll(static (c, _) => c is T, null).Cast<T>()];
    public virtual UIComponent[] GetComponents(Type type) => [.. FindAll(static (c, type) => c.GetType() == type, type)];

    UIComponent? Find(Func<UIComponent, Type?, string?, bool> match, Type? type, string? name)
    {
        foreach (var component in Components)
            if (match(component, type, name))
                return component;
        var stack = FormManagerBase.GetInstance();
        for (int i = 0; i < (stack?.GetFormsNum() ?? 0); i++)
            if (stack!.GetForm(i) is { } form && form != this)
                foreach (var component in form.Components)
                    if (component.DisplayMode == UIComponent.DisplayModes.Float && match(component, type, name))
                        return component;
        return null;
    }

    List<UIComponent> FindAll(Func<UIComponent, Type?, bool> match, Type? type)
    {
        var found = Components.FindAll(c => match(c, type));
        var stack = FormManagerBase.GetInstance();
        for (int i = 0; i < (stack?.GetFormsNum() ?? 0); i++)
            if (stack!.GetForm(i) is { } form && form != this)
                found.AddRange(form.Components.FindAll(c => c.DisplayMode == UIComponent.DisplayModes.Float && match(c, type)));
        return found;
    }

    /// <summary>From the last to the first, as one may remove itself.</summary>
    public void UpdateComponents()
    {
        for (int i = Components.Count - 1; i >= 0; i--)
            if (i < Components.Count && Components[i].DisplayMode != UIComponent.DisplayModes.Float)
                Components[i].Update();
    }

    public void DrawComponents(Graphics g) => DrawComponents(g, int.MinValue, int.MaxValue);
    public void DrawComponents(Graphics g, int layer) => DrawComponents(g, layer, layer);

    public void DrawComponents(Graphics g, int beginLayer, int lastLayer)
    {
        for (int i = 0; i < Components.Count; i++)
            if (Components[i] is { DisplayMode: UIComponent.DisplayModes.Form } component && component.Layer >= beginLayer && component.Layer <= lastLayer)
                component.Draw(g);
    }

    internal void DrawFloatingComponents(Graphics g)
    {
        for (int i = 0; i < Components.Count; i++)
            if (Components[i].DisplayMode == UIComponent.DisplayModes.Float)
                Components[i].Draw(g);
    }

    public bool IsSubFormEx()
    {
        if (Config.USE_FORMEDITOR)
            for (var type = GetType(); type != null; type = type.BaseType)
                if (type.Name == "SubFormEx")
                    return true;
        return false;
    }
}
