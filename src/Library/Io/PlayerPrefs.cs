/*
 * Keeps numbers and strings as text in the host's settings store, under keys that GetKey prefixes.
 * Every access to a single value goes through GetKey, so a change of ROOT_FOLDER or
 * MULTIPLE_PACKAGE makes values stored earlier unreachable.
 */
using System.Globalization;

namespace VeltaLibrary;

/// <summary>Small named values beside the saves; each key is prefixed so that games which share a store stay apart.</summary>
public static class PlayerPrefs
{
    static ISettingsStore Store => GameHost.Current.Settings;

    /// <summary>
    /// The folder takes precedence over the shared prefix: with ROOT_FOLDER "abc/", "score" becomes
    /// "abc_score".
    /// </summary>
    public static string GetKey(string key) =>
        !string.IsNullOrEmpty(Config.ROOT_FOLDER) ? Config.ROOT_FOLDER.Replace('/', '_') + key
        : Config.MULTIPLE_PACKAGE ? "root_" + key
        : key;

    public static bool HasKey(string key) => Store.GetString(GetKey(key)) != null;
    public static void DeleteKey(string key) => Store.Delete(GetKey(key));

    /// <summary>
    /// A missing value and text that is no whole number, such as a stored "1.5", both give the
    /// default.
    /// </summary>
    public static int GetInt(string key, int defaultValue = 0) =>
        int.TryParse(Store.GetString(GetKey(key)), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : defaultValue;

    public static void SetInt(string key, int value) => Store.SetString(GetKey(key), value.ToString(CultureInfo.InvariantCulture));

    public static float GetFloat(string key, float defaultValue = 0) =>
        float.TryParse(Store.GetString(GetKey(key)), NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : defaultValue;

    /// <summary>
    /// The invariant culture keeps the text readable after the device's language changes.
    /// </summary>
    public static void SetFloat(string key, float value) => Store.SetString(GetKey(key), value.ToString("R", CultureInfo.InvariantCulture));

    public static string GetString(string key, string defaultValue = "") => Store.GetString(GetKey(key)) ?? defaultValue;
    public static void SetString(string key, string value) => Store.SetString(GetKey(key), value);

    /// <summary>Nothing to do: the host writes each value through at once.</summary>
    public static void Save() { }

    public static void DeleteAll()
    {
        // The store is emptied without regard to prefixes, which would take other packages' values
        // too.
        if (Config.MULTIPLE_PACKAGE)
            throw new InvalidOperationException("DeleteAll は使えません。");
        Store.DeleteAll();
    }

    public static bool IsFileSystem() => false;
}
