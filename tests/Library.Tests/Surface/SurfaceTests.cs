/*
 * Plays whole touch frames through a surface manager and compares the events its upper surface
 * hears, each written as a short string. Manager.Frame registers the areas, hands the movements to
 * the surfaces, lets the manager deal with them and joins what Upper was told. The state of a
 * touch outlives the call, so the Frame calls of one test are successive frames of one gesture and
 * their order matters. The areas don't outlive it: each frame has to register them again.
 */
using Support;
using VeltaLibrary;

namespace Library.Tests.Surface;

public sealed class SurfaceTests : IDisposable
{
    const int Down = MotionEvent.ACTION_DOWN, Up = MotionEvent.ACTION_UP, Move = MotionEvent.ACTION_MOVE;

    readonly TestHost host_ = new();
    readonly Manager manager_ = new();

    public void Dispose() => host_.Dispose();

    sealed class Ground : SurfaceBase
    {
        public readonly List<string> Told = [];

        public Ground() => SetSize(400, 400);

        /// <summary>
        /// The id comes first, then the event's name, then the way, which is left out if both parts
        /// are zero: area 1 dragged by 15 gives "1drag(15,0)".
        /// </summary>
        public override void OnTouchEvent(TouchEvent e) =>
            Told.Add($"{e.component.id}{TouchName(e)}{(e.dx, e.dy) switch { (0, 0) => "", var (x, y) => $"({x},{y})" }}");

        /// <summary>
        /// The name is what stands between the first underscore and the next space. The limit of 2
        /// keeps later underscores, as in "grid_drag"; a text without any underscore would throw
        /// here.
        /// </summary>
        static string TouchName(TouchEvent e) => e.ToString().Split('_', 2)[1].Split(' ')[0].ToLowerInvariant();

        public override void Draw(Graphics g) { }
        public override bool IsGameSurface() => true;
        public override void RotateClear() { }
    }

    sealed class Manager : SurfaceManagerBase
    {
        public readonly Ground Lower = new(), Upper = new();

        public Manager() => surfaceList_.AddRange([Lower, Upper]);

        public override void AdjustSurfaceLayout() { }

        /// <summary>Registers the areas, takes the movements and deals with them; the answer tells all events of the upper surface.</summary>
        public string Frame(Action<Ground> register, params (int Action, int X, int Y)[] movements)
        {
            ClearTouchComponent();
            BeginTouchRegist(null);
            register(Upper);
            EndTouchRegist(null);
            // Both surfaces get a movement before the next one comes, though only Upper has areas.
            // The pointer is always number 0.
            foreach (var (action, x, y) in movements)
                foreach (var surface in GetSurfaceList())
                    surface.OnReceiveTouchEvent(new MotionEvent(action, [0], [x, y], null, true));
            // Cleared just before the dispatch, so the answer holds only what DoEvents causes, not
            // what came in earlier frames or while registering.
            Upper.Told.Clear();
            DoEvents();
            return string.Join(' ', Upper.Told);
        }
    }

    /// <summary>
    /// Area 1 spans x 0 to 50 and area 2 spans x 100 to 150, with a gap between them. A touch at x
    /// 10 is in the first, one at x 110 in the second.
    /// </summary>
    static void Two(Ground ground)
    {
        ground.AddTouchComponent(1, 0, 0, 50, 50, 0, null);
        ground.AddTouchComponent(2, 100, 0, 50, 50, 0, null);
    }

    [Fact]
    public void ATapOverTwoFrames()
    {
        Assert.Equal("1enter 1on 1down", manager_.Frame(Two, (Down, 10, 10)));
        Assert.Equal("1on", manager_.Frame(Two));
        Assert.Equal("1click 1up 1leave 1lost", manager_.Frame(Two, (Up, 10, 10)));
        Assert.Equal("", manager_.Frame(Two));
    }

    /// <summary>
    /// Press and release meet in a single dispatch, so neither "enter" nor "on" is told. The one
    /// pixel between them counts neither as a drag nor against the click.
    /// </summary>
    [Fact]
    public void ATapBetweenTwoFrames() =>
        Assert.Equal("1down 1click 1up 1leave 1lost", manager_.Frame(Two, (Down, 10, 10), (Up, 11, 10)));

    /// <summary>
    /// Both ways are told as drags while the finger is down. After 10 pixels the release still
    /// clicks; after 15 the drag is told once more in place of the click.
    /// </summary>
    [Theory]
    [InlineData(10, "1click 1up 1leave 1lost")]
    [InlineData(15, "1drag(15,0) 1up 1leave 1lost")]
    public void ATapMayTremble(int way, string released)
    {
        manager_.Frame(Two, (Down, 10, 10));
        Assert.Equal($"1drag({way},0) 1on", manager_.Frame(Two, (Move, 10 + way, 10)));
        Assert.Equal(released, manager_.Frame(Two, (Up, 10 + way, 10)));
    }

    [Fact]
    public void ATouchSlidesOntoAnotherArea()
    {
        manager_.Frame(Two, (Down, 10, 10));
        // The new area is told before the old one. From then on it hears "move" instead of "drag",
        // and its release gives no click, as the press began elsewhere.
        Assert.Equal("2enter 2on 1leave 1lost", manager_.Frame(Two, (Move, 110, 10)));
        Assert.Equal("2move 2on", manager_.Frame(Two, (Move, 112, 10)));
        Assert.Equal("2up 2leave", manager_.Frame(Two, (Up, 112, 10)));
    }

    [Fact]
    public void AnAreaThatIsGoneIsToldSo()
    {
        manager_.Frame(Two, (Down, 10, 10));
        Assert.Equal("1cancel 1cancel", manager_.Frame(_ => { }));
    }

    [Fact]
    public void ListsMoveInWholeRowsAndCellsWithinTheirGrid()
    {
        void Register(Ground ground) => ground.AddTouchComponent(5, 0, 0, 100, 300, 3 << 16, TouchOption.Drag(0, 10).Arg(20, 5));
        manager_.Frame(Register, (Down, 10, 100));
        // The way is counted from the press at y 100: up to 50 is -50 pixels. Down to 135 is 35,
        // which is told as 3, in keeping with whole steps of 10.
        Assert.Equal("5drag(0,-50) 5on", manager_.Frame(Register, (Move, 10, 50)));
        Assert.Equal("5grid_drag(0,3) 5on", manager_.Frame(Register, (Move, 10, 135)));

        // Four cells over 100 are 25 wide, so 60 falls into cell 2; two cells over 50 put 30 into
        // cell 1. Positions outside are held at the ends: -5 gives 0 and 70 gives 1.
        Assert.Equal((2, 1), (SurfaceBase.GetCell(60, 0, 100, 4, [0, 0, 100, 50, 4, 2]), SurfaceBase.GetCell(30, 0, 50, 2, [0, 0, 100, 50, 4, 2])));
        Assert.Equal((0, 1), (SurfaceBase.GetCell(-5, 0, 100, 4, [0, 0, 100, 50, 4, 2]), SurfaceBase.GetCell(70, 0, 50, 2, [0, 0, 100, 50, 4, 2])));
        Assert.Equal((1, 2), (SurfaceBase.GetCell(60, 0, 100, 4, [0, 0, 100, 50, 4, 2, 1, 2]), SurfaceBase.GetCell(80, 0, 100, 4, [0, 0, 100, 50, 4, 2, 1, 2])));
    }

    [Fact]
    public void ThePriorityDecidesWhoIsAskedFirst()
    {
        var log = new List<string>();
        void Register(Ground ground)
        {
            // All three cover the same place. This one is registered first and yet is the only one
            // to hear the press.
            ground.AddTouchComponent(1, 0, 0, 50, 50, 0, TouchOption.Create(TouchOption.FLAG_MAX_PRIORITY).OnTouchEvent(e => Note("high", e)));
            ground.AddTouchComponent(2, 0, 0, 50, 50, 0, TouchOption.Create(TouchOption.FLAG_THROUGH).OnTouchEvent(e => Note("through", e)));
            ground.AddTouchComponent(3, 0, 0, 50, 50, 0, TouchOption.Create().OnTouchEvent(e => Note("plain", e)));
        }
        void Note(string name, TouchEvent e)
        {
            if (e.type == TouchEvent.TYPE_DOWN)
                log.Add(name);
        }
        manager_.Frame(Register, (Down, 10, 10));
        Assert.Equal(["high"], log);
        log.Clear();
        manager_.Frame(Register, (Up, 10, 10));
        // The order of registration is turned round: the later area is asked first, and its
        // FLAG_THROUGH lets the press reach the one registered before it.
        manager_.Frame(ground =>
        {
            ground.AddTouchComponent(3, 0, 0, 50, 50, 0, TouchOption.Create().OnTouchEvent(e => Note("plain", e)));
            ground.AddTouchComponent(2, 0, 0, 50, 50, 0, TouchOption.Create(TouchOption.FLAG_THROUGH).OnTouchEvent(e => Note("through", e)));
        }, (Down, 10, 10));
        Assert.Equal(["through", "plain"], log);
    }

    [Fact]
    public void OptionsAreReusedOnceNothingHoldsThem()
    {
        TouchOption first = null!, held = null!;
        // The finger stays down, so area 1 is still pressed with this option when the next frame
        // asks for one. Create must then give another object.
        manager_.Frame(ground => ground.AddTouchComponent(1, 0, 0, 50, 50, 0, held = TouchOption.Create()), (Down, 10, 10));
        manager_.Frame(ground =>
        {
            first = TouchOption.Create();
            ground.AddTouchComponent(1, 0, 0, 50, 50, 0, first);
        });
        Assert.NotSame(held, first);
    }
}
