namespace Town;

/// <summary>Raises the level of buildings.</summary>
public partial class LevelingSystem
{
    /// <summary>Looks again whether a building has the experience for its next level.</summary>
    public static void SetLevelingAll(Entity building) => throw new NotImplementedException();
}
