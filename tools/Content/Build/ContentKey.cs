using VeltaLibrary;

namespace ContentBuilder.Build;

/// <summary>Archives at the top level are shipped scrambled with the game's key.</summary>
static class ContentKey
{
    public static byte[] Scramble(JarWriter archive)
    {
        var data = archive.ToByteArray();
        Encrypter.Encode(data, Town.MyConfig.GetSaveKey());
        return data;
    }
}
