using System.Text.Json;

namespace Desktop;

/// <summary>Named values in one small file, which is replaced as a whole at every change.</summary>
sealed class SettingsFile : ISettingsStore
{
    readonly Lock lock_ = new();
    readonly string path_;
    readonly SortedDictionary<string, string> values_;

    public SettingsFile(string path)
    {
        path_ = path;
        values_ = Read(path);
    }

    public string? GetString(string key)
    {
        lock (lock_)
            return values_.GetValueOrDefault(key);
    }

    public void SetString(string key, string value)
    {
        lock (lock_)
        {
            if (values_.TryGetValue(key, out string? old) && old == value)
                return;
            values_[key] = value;
            Write();
        }
    }

    public void Delete(string key)
    {
        lock (lock_)
            if (values_.Remove(key))
                Write();
    }

    public void DeleteAll()
    {
        lock (lock_)
        {
            if (values_.Count == 0)
                return;
            values_.Clear();
            Write();
        }
    }

    static SortedDictionary<string, string> Read(string path)
    {
        if (!File.Exists(path))
            return new(StringComparer.Ordinal);
        try
        {
            var values = new SortedDictionary<string, string>(StringComparer.Ordinal);
            using var document = JsonDocument.Parse(File.ReadAllBytes(path));
            foreach (var value in document.RootElement.EnumerateObject())
                values[value.Name] = value.Value.GetString() ?? "";
            return values;
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            // Kept for a look: the next change writes a new file over this one.
            File.Copy(path, path + ".damaged", overwrite: true);
            Console.Error.WriteLine($"The settings can't be read and start anew ({e.Message}); the old file stays as {path}.damaged");
            return new(StringComparer.Ordinal);
        }
    }

    /// <summary>Some values are as good as passwords: other users of the machine can't read them.</summary>
    static FileStreamOptions OwnersOnly()
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return options;
    }

    void Write()
    {
        string temporary = path_ + ".new";
        using (var file = new FileStream(temporary, OwnersOnly()))
        {
            // By hand: the serializer's preparation would take longer than everything else here.
            using (var writer = new Utf8JsonWriter(file))
            {
                writer.WriteStartObject();
                foreach (var (key, value) in values_)
                    writer.WriteString(key, value);
                writer.WriteEndObject();
            }
            file.Flush(flushToDisk: true);
        }
        File.Move(temporary, path_, overwrite: true);
    }
}
