using ContentBuilder.Build;

namespace Content.Tests;

/// <summary>The content that was built with the program.</summary>
static class BuiltContent
{
    static readonly string[] small_ = ["num", "gauge", "veltalib"];

    public static string Folder => Path.GetFullPath(Path.Combine(ContentFolder.Find(""), "..", "src", "Desktop", "obj", "content", "Data"));

    /// <summary>The resource folders as they are now; when none of them is built, some are painted here.</summary>
    public static (string Name, byte[] Data)[] GetFolders()
    {
        string source = ContentFolder.Find("");
        var folders = PictureSteps.GetFolders(source).ToDictionary(folder => folder.Name, folder => folder.Paint);
        var built = Directory.Exists(Folder) ? new ContentBuild(source, Folder).GetBuiltFiles().Where(file => folders.ContainsKey(Path.GetFileNameWithoutExtension(file))).ToArray() : [];
        return built.Length > 0
            ? Array.ConvertAll(built, file => (Path.GetFileNameWithoutExtension(file), File.ReadAllBytes(Path.Combine(Folder, file))))
            : Array.ConvertAll(small_, name => (name, folders[name]().Pack()));
    }
}
