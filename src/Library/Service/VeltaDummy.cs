namespace VeltaLibrary;

/// <summary>Stands in for the service until the game registers its own.</summary>
sealed class VeltaDummy : VeltaBase
{
    public override void Save() { }
    public override void SaveAll() { }
}
