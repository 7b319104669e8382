namespace VeltaLibrary;

/// <summary>A part of a text-input panel.</summary>
public abstract class Component;
