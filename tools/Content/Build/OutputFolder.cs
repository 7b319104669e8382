namespace ContentBuilder.Build;

/// <summary>Where a step writes its files; remembers their names.</summary>
public sealed class OutputFolder(string root)
{
    readonly List<string> written_ = [];

    public IReadOnlyCollection<string> Written
    {
        get
        {
            lock (written_)
                return [.. written_];
        }
    }

    public void Write(string name, byte[] data)
    {
        var path = Path.Combine(root, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, data);
        lock (written_)
            written_.Add(name);
    }
}
