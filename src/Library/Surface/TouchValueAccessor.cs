namespace VeltaLibrary;

/// <summary>Keeps what touch areas change: list positions, chosen tabs and the like.</summary>
public interface TouchValueAccessor
{
    int GetTouchValue(int type, int index);
    void SetTouchValue(int type, int value);
}
