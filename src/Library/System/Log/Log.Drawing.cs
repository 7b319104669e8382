/*
 * Gathers two kinds of drawing statistics: draw-call counts summed per name, and a list of mesh
 * images with positions. For both, Start empties the collection and raises a flag, Add records,
 * and End lowers the flag and returns the collection. Add does not test the flag, so that is left
 * to its caller.
 */
namespace VeltaLibrary;

public static partial class Log
{
    public readonly record struct MeshLog(string Image, float X, float Y, float Z);

    static readonly Dictionary<string, int> drawCallLog_ = [];
    static readonly List<MeshLog> meshLog_ = [];

    public static bool IsLoggingDrawCall { get; private set; }
    public static bool IsLoggingMesh { get; private set; }

    public static void StartLogDrawCall()
    {
        drawCallLog_.Clear();
        IsLoggingDrawCall = true;
    }

    public static void AddLogDrawCall(string? name, int count)
    {
        // A null name is dropped, whereas the overloads below count a null image or material under
        // the name "null".
        if (name != null)
            drawCallLog_[name] = drawCallLog_.GetValueOrDefault(name) + count;
    }

    public static void AddLogDrawCall(Image? image, int count) => AddLogDrawCall(image == null ? "null" : GetLogName(image), count);

    public static void AddLogDrawCall(Material? material, int count)
    {
        if (material == null)
        {
            AddLogDrawCall("null", count);
            return;
        }
        string name = $"{material.RenderQueue} {material.GetShader().Name}";
        AddLogDrawCall(material.GetImage() is { } image ? $"{name} : {GetLogName(image)}" : name, count);
    }

    static string GetLogName(Image image) => string.IsNullOrEmpty(image.GetName()) ? "unknown" : image.GetName();

    /// <summary>
    /// Returns the live dictionary, not a copy: the next StartLogDrawCall empties it in the
    /// caller's hands too.
    /// </summary>
    public static Dictionary<string, int> EndLogDrawCall()
    {
        IsLoggingDrawCall = false;
        return drawCallLog_;
    }

    public static void StartLogMesh()
    {
        meshLog_.Clear();
        IsLoggingMesh = true;
    }

    public static void AddLogMesh(string? image, float x, float y, float z) => meshLog_.Add(new MeshLog(image ?? "unknown", x, y, z));

    public static List<MeshLog> EndLogMesh()
    {
        IsLoggingMesh = false;
        return meshLog_;
    }
}
