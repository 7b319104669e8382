namespace Desktop.Tests.Drawing;

/// <summary>A test that needs the content of the game.</summary>
sealed class ShippedPicturesFactAttribute : FactAttribute
{
    public ShippedPicturesFactAttribute()
    {
        if (!File.Exists(Path.Combine(AppContext.BaseDirectory, "content", "Data", "com.dat")))
            Skip = "The content is not built: -p:BuildContent=true.";
    }
}
