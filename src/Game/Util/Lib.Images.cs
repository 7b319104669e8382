namespace Town;

public static partial class Lib
{
    static readonly Vector<Image?[]> lifeImages_ = new();

    /// <summary>From now on the folder's textures go when memory runs out.</summary>
    public static void AddLifeImage(ResourceManager res) => lifeImages_.AddElement(res.img);

    /// <summary>Releases the textures of the registered image folders.</summary>
    public static void AllUnuseImage()
    {
        if (lifeImages_.Size() == 0)
            return;
        for (int folder = 0; folder < lifeImages_.Size(); folder++)
        {
            var images = lifeImages_.ElementAt(folder);
            for (int i = images.Length - 1; i >= 0; i--)
            {
                if (images[i] is not { } image)
                    continue;
                image.Unuse();
                VeltaLibrary.Log.Info("unuse " + image.GetName());
            }
        }
        Gc();
    }
}
