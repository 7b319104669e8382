namespace VeltaLibrary;

/// <summary>Holds components of the user interface. Looking one up gives null when there is none.</summary>
public interface IComponentContainer
{
    List<UIComponent> Components { get; }
    UIComponent AddComponent(UIComponent component, UIComponent.DisplayModes mode, int layer);
    UIComponent AddComponent(UIComponent component);
    void RemoveComponent(UIComponent component);
    T? GetComponent<T>() where T : UIComponent;
    T[] GetComponents<T>() where T : UIComponent;
    T? GetComponent<T>(string name) where T : UIComponent;

    /// <summary>Of exactly this class.</summary>
    UIComponent? GetComponent(Type type);

    UIComponent[] GetComponents(Type type);
    UIComponent? GetComponent(Type type, string name);
    UIComponent? GetComponent(string name);
}
