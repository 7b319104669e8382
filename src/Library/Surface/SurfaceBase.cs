namespace VeltaLibrary;

/// <summary>A part of the screen that is drawn and touched on its own.</summary>
public abstract partial class SurfaceBase;
