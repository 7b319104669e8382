namespace Town;

/// <summary>The loaded resource folders.</summary>
public sealed partial class AppData
{
    /// <summary>Frees the common pictures when memory is short.</summary>
    void ReleaseCommonResources() { }
}
