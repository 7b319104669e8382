using BenchmarkDotNet.Attributes;
using VeltaLibrary;

namespace Bench;

/// <summary>What every frame calls many times: none of it may allocate.</summary>
[MemoryDiagnoser]
public class BaseBenchmarks
{
    readonly PointF[] square_ = [new(0, 0, 0), new(4, 0, 0), new(4, 4, 0), new(0, 4, 0)];
    int frame_;

    [Benchmark]
    public int Easing() => Graph.Easing(0, 255, 1000, frame_++ % 1000, 80);

    [Benchmark]
    public bool HitRects() => VeltaMath.CheckHitRect(frame_++ & 63, 0, 5, 5, 50, 0, 5, 5);

    [Benchmark]
    public bool HitPolygon() => VeltaMath.IsContainPoint(square_, frame_++ & 7, 2);

    [Benchmark]
    public bool HitSegments() => VeltaMath.CheckHitLine(square_[0], square_[2], square_[1], square_[3]).IsHit;

    [Benchmark]
    public int BitSets() => BitUtil.Split(BitUtil.On(frame_++, 64))[1];

    [Benchmark]
    public long Clock() => JSystem.CurrentTimeMillis();
}
