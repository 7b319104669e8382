using BenchmarkDotNet.Attributes;
using Town;

namespace Bench;

/// <summary>A way across a full town: under 0.5 ms, with nothing allocated but the way itself.</summary>
[ShortRunJob]
[MemoryDiagnoser]
public class PathBenchmarks
{
    const int Size = 128;

    readonly Blocks town_ = new();

    [Benchmark]
    public Node[]? AcrossTheTown() => Astar.FindPath(town_, 0, 0, Size - 7, Size - 7, false);

    /// <summary>The worst case: the whole town is searched in vain.</summary>
    [Benchmark]
    public Node[]? OutOfReach() => Astar.FindPath(town_, 0, 0, Size / 2, 0, false);

    /// <summary>Blocks of 6 x 6 cells between streets, and a walled cell at the top.</summary>
    sealed class Blocks : NodeGraph
    {
        public Blocks() : base(0, Size, Size) => Init();

        protected override bool CanConnectNode(Node node, int dir) => node is { xi_: Size / 2, yi_: 0 }
            ? dir == -1
            : node.xi_ % 8 < 2 || node.yi_ % 8 < 2;

        public override void UpdateNodeCost(int xi, int yi, bool updateConnection) { }
    }
}
