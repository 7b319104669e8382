namespace Desktop.Tests;

/// <summary>Needs the game's own pictures.</summary>
sealed class ShippedPicturesFactAttribute : FactAttribute
{
    public ShippedPicturesFactAttribute()
    {
        if (!File.Exists(Path.Combine(AppContext.BaseDirectory, "content", "Data", "com.dat")))
            Skip = "The content is not built: -p:BuildContent=true.";
    }
}
