using System.Text.Json;
using VeltaLibrary;

namespace Desktop;

/// <summary>Named values in one small file, which is replaced as a whole at every change.</summary>
sealed class SettingsFile : ISettingsStore
{
    readonly Lock lock_ = new();
    readonly string path_;
    readonly SortedList<string, string> values_;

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

    static SortedList<string, string> Read(string path)
    {
        if (!File.Exists(path))
            return new(StringComparer.Ordinal);
        try
        {
            var values = new SortedList<string, string>(StringComparer.Ordinal);
            byte[] text = File.ReadAllBytes(path);
            if (!PlainJson.TryRead(text, values))
                ReadAny(text, values);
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

    static void ReadAny(byte[] json, SortedList<string, string> values)
    {
        using var document = JsonDocument.Parse(json);
        foreach (var value in document.RootElement.EnumerateObject())
            values[value.Name] = value.Value.GetString() ?? "";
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
            if (PlainJson.TryWrite(values_) is { } text)
                file.Write(text);
            else
                WriteAny(file);
            file.Flush(flushToDisk: true);
        }
        AtomicFile.Replace(path_, temporary);
    }

    void WriteAny(Stream file)
    {
        using var writer = new Utf8JsonWriter(file);
        writer.WriteStartObject();
        foreach (var (key, value) in values_)
            writer.WriteString(key, value);
        writer.WriteEndObject();
    }
}
