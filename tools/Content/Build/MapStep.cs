using System.Text;

namespace ContentBuilder.Build;

/// <summary>Draws the maps from their plans.</summary>
static class MapStep
{
    public static void Run(string folder, OutputFolder output)
    {
        foreach (var file in Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal))
            output.Write("map/" + Path.GetFileNameWithoutExtension(file) + ".map", Encoding.UTF8.GetBytes(new Maps.MapPlan(file).Build()));
    }
}
