namespace VeltaLibrary;

/// <summary>Where a text stands in other languages than the one that its place was made for.</summary>
public partial class TextFormat;
