/*
 * Checks that a build step clears away the output of a source file that no longer exists. The
 * local Build runs the step over the source folder and returns the names it finds in the output,
 * once with two files and once after one was deleted.
 */
using ContentBuilder.Build;

namespace Content.Tests;

public sealed class BuildStepTests : IDisposable
{
    readonly string root_ = Directory.CreateTempSubdirectory("town-build-").FullName;

    public void Dispose() => Directory.Delete(root_, recursive: true);

    [Fact]
    public void AFileGoesWithItsSource()
    {
        string source = Directory.CreateDirectory(Path.Combine(root_, "source")).FullName, output = Path.Combine(root_, "output");
        string[] Build()
        {
            // A new step for each run, so the second does not lean on fields of the first.
            new BuildStep("copies", [source], folder =>
            {
                foreach (string file in Directory.GetFiles(source))
                    folder.Write("fonts/" + Path.GetFileName(file), File.ReadAllBytes(file));
            }).Run(output, source, null);
            // Sorted, because the file system promises no order.
            return [.. Directory.GetFiles(Path.Combine(output, "fonts")).Select(file => Path.GetFileName(file)).Order(StringComparer.Ordinal)];
        }

        File.WriteAllText(Path.Combine(source, "a"), "1");
        File.WriteAllText(Path.Combine(source, "b"), "2");
        Assert.Equal(["a", "b"], Build());
        File.Delete(Path.Combine(source, "b"));
        // The step writes just "a" this time, so the old "b" can vanish only if Run removes it.
        Assert.Equal(["a"], Build());
    }
}
