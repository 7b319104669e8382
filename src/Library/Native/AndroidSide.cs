namespace VeltaLibrary;

/// <summary>The one place that says whether the program runs on a phone with an Android runtime behind it.</summary>
public static class AndroidSide
{
    /// <summary>False: this is a desktop program that keeps the phone build's settings.</summary>
    public static bool IsPresent => false;
}
