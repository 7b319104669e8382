namespace VeltaLibrary;

/// <summary>A speech balloon.</summary>
public partial class Balloon
{
    public static bool HasTemplate() => true;
    public static void MakeTemplate() { }
}
