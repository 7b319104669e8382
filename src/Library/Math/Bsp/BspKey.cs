namespace VeltaLibrary;

/// <summary>What an object keeps for the map that lists it: the map's own entry, as a town has tens of thousands.</summary>
public abstract class BspKey
{
    private protected BspKey() { }
}
