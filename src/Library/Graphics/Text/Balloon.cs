/*
 * Holds the scale of a balloon, 1 unless it is set, which the copying constructor takes over from
 * another balloon.
 */
namespace VeltaLibrary;

/// <summary>A speech balloon.</summary>
public partial class Balloon
{
    public float scale2_ = 1;

    public Balloon() { }

    public Balloon(Balloon from) => scale2_ = from.scale2_;

    public static bool HasTemplate() => true;
    public static void MakeTemplate() { }

    public void Draw(Graphics g, float x, float y, Matrix4x4 transform) => throw new NotImplementedException();
}
