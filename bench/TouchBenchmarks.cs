using BenchmarkDotNet.Attributes;
using Support;
using Town;
using VeltaLibrary;

namespace Bench;

/// <summary>A frame with 500 touch areas, registered while drawing and offered to a moving finger: under 0.3 ms and without allocation.</summary>
[ShortRunJob]
[MemoryDiagnoser]
public class TouchBenchmarks
{
    const int Columns = 25;
    const int Areas = 500;

    readonly TestHost host_ = new();
    readonly MotionEvent[] moves_ = new MotionEvent[40];
    Manager manager_ = null!;
    int frame_;

    sealed class Manager : SurfaceManagerBase
    {
        public Manager() => surfaceList_.Add(GameView.GetInstance());
        public override void AdjustSurfaceLayout() { }
    }

    [GlobalSetup]
    public void Setup()
    {
        Config.Create(typeof(MyConfig));
        GameView.GetInstance().SetScaleRatio(100);
        GameView.GetInstance().SetSize(1280, 800);
        manager_ = new();
        for (int i = 0; i < moves_.Length; i++)
            moves_[i] = new(MotionEvent.ACTION_MOVE, [0], [i * 25, i * 15], null, true);
        Register();
        GameView.GetInstance().OnReceiveTouchEvent(new MotionEvent(MotionEvent.ACTION_DOWN, [0], [5, 5], null, true));
        manager_.DoEvents();
    }

    [GlobalCleanup]
    public void Cleanup() => host_.Dispose();

    [Benchmark]
    public void Frame()
    {
        Register();
        GameView.GetInstance().OnReceiveTouchEvent(moves_[frame_++ % moves_.Length]);
        manager_.DoEvents();
    }

    void Register()
    {
        manager_.ClearTouchComponent();
        manager_.BeginTouchRegist(null);
        for (int i = 0; i < Areas; i++)
            GameView.GetInstance().AddTouchComponent(
                GameView.ID_DLGSEL, i % Columns * 40, i / Columns * 30, 36, 26, i, TouchOption.Create(i % 2 == 0 ? TouchOption.FLAG_THROUGH : 0));
        manager_.EndTouchRegist(null);
    }
}
