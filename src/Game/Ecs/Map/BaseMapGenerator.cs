namespace Town;

public abstract class BaseMapGenerator
{
    /// <param name="skipSavedData">Leaves cells empty that hold a chip from a save.</param>
    public abstract Map Generate(int width, int height, bool skipSavedData);
}
