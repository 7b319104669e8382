/*
 * Drives a ScrollList by keys, wheel and touch and checks its cursor, its scroll in pixels and its
 * scroll value in lines. Press simulates one whole key stroke around an Update, Touch sends a
 * camera touch, and Registered catches the touch areas that an action adds. The scroll is 0 at the
 * top and grows negative further down. Canvas, GameView and KInput are shared, so the fixture and
 * the keypad are set up and taken down for each test.
 */
namespace Town.Tests;

public sealed class ScrollListTests : IDisposable
{
    /// <summary>
    /// An element of 24 pixels and the gap of 1.
    /// </summary>
    const int Pitch = 25;

    readonly GameFixture fixture_ = new();
    /// <summary>
    /// One column, seven visible rows, 20 lines with 20 elements, 24 pixels high with a gap of 1.
    /// </summary>
    readonly ScrollList lines_ = new(1, 7, 20, 20, 24, 1);

    public ScrollListTests() => Canvas.GetInstance().CurrentKeypad = new Keypad();

    public void Dispose()
    {
        Canvas.GetInstance().CurrentKeypad = null;
        fixture_.Dispose();
    }

    static int Press(ScrollList list, int key)
    {
        var keys = Canvas.GetInstance().CurrentKeypad;
        // DecideKeyState takes over the raw presses, so it has to run before Update. It runs again
        // after the release, so that the next Press counts as a new stroke and not as a key held
        // down.
        keys.Press(key);
        keys.DecideKeyState();
        int flags = list.Update(true);
        keys.Release(key);
        keys.DecideKeyState();
        return flags;
    }

    static void Touch(ScrollList list, int type, int dy = 0) => list.OnTouchCamera(type, 0, new TouchEvent(type, null) { dy = dy });

    [Fact]
    public void TheListFollowsTheCursor()
    {
        // Index 6 is the last of the seven visible rows, so one step down scrolls by one line. The
        // scroll value follows only with the next Update.
        lines_.SetCursorIndex(6);
        Assert.Equal(Canvas.KEY_DOWN, Press(lines_, Canvas.KEY_DOWN));
        Assert.Equal((7, -Pitch, 0), (lines_.GetCursorIndex(), lines_.GetScroll(), lines_.GetScrollValue()));
        lines_.Update(true);
        Assert.Equal(1, lines_.GetScrollValue());

        // The cursor wraps at both ends. At 19 the lowest seven lines are visible, so 20 - 7 = 13
        // lines lie above.
        lines_.SetCursorIndex(19);
        Press(lines_, Canvas.KEY_DOWN);
        Assert.Equal((0, 0, 0), (lines_.GetCursorIndex(), lines_.GetScroll(), lines_.GetScrollValue()));
        Press(lines_, Canvas.KEY_UP);
        Assert.Equal((19, -13 * Pitch, 13), (lines_.GetCursorIndex(), lines_.GetScroll(), lines_.GetScrollValue()));
    }

    [Fact]
    public void TheWheelScrollsAndChoosesNothing()
    {
        fixture_.Host.Input.Wheel = -2;
        KInput.Update();
        // A wheel step in the same update takes precedence over the key: no flag comes back and
        // the cursor stays. The further Update shows that the step is not applied twice.
        Assert.Equal(0, Press(lines_, Canvas.KEY_DOWN));
        Assert.Equal((0, -2 * Pitch), (lines_.GetCursorIndex(), lines_.GetScroll()));
        lines_.Update(true);
        Assert.Equal(-2 * Pitch, lines_.GetScroll());
    }

    [Fact]
    public void TheCursorStaysOnTheElementsOfAGrid()
    {
        // Twelve elements in five columns leave 10 and 11 in the last row. Down from 9 would lead
        // to 14, so the cursor stops at 11, and right from there wraps to 0.
        var grid = new ScrollList(5, 3, 3, 12, 42, 2);
        grid.SetCursorIndex(9);
        Press(grid, Canvas.KEY_DOWN);
        Assert.Equal(11, grid.GetCursorIndex());
        Press(grid, Canvas.KEY_RIGHT);
        Assert.Equal(0, grid.GetCursorIndex());
        Press(grid, Canvas.KEY_LEFT);
        Assert.Equal(11, grid.GetCursorIndex());
    }

    [Fact]
    public void AReleasedListGlidesOn()
    {
        Touch(lines_, TouchEvent.TYPE_DOWN);
        Touch(lines_, TouchEvent.TYPE_GRID_DRAG, -12);
        Touch(lines_, TouchEvent.TYPE_UP);
        var steps = new List<int>();
        for (int i = 0; i < 20; i++)
        {
            int before = lines_.GetScroll();
            lines_.Update(false);
            steps.Add(before - lines_.GetScroll());
        }
        // After the release the list starts with the 12 pixels of the drag and slows down until it
        // rests. The scroll falls, so before minus after is positive.
        Assert.Equal([12, 10, 8, 7, 6, 4, 4, 4, 3, 2, 2, 1, 2, 1, 1, 1, 0, 1, 0, 0], steps);
    }

    /// <summary>
    /// Up to 3 pixels a touch still counts as a tap and the element registers its area; from 4 on
    /// it is a drag and registers none.
    /// </summary>
    [Theory]
    [InlineData(-3, 1)]
    [InlineData(-4, 0)]
    public void ADragIsNoTap(int distance, int areas)
    {
        Touch(lines_, TouchEvent.TYPE_DOWN);
        Touch(lines_, TouchEvent.TYPE_GRID_DRAG, distance);
        Assert.Equal(areas, Registered(() => lines_.AddElementTouch(new Graphics(), 0, 0, 100, 0, 3)).Length);
    }

    [Fact]
    public void ElementsAnswerOnlyInsideTheList()
    {
        var g = new Graphics();
        // The list begins at y 10 and answers from 2 pixels above that. The element reaches from 0
        // to 25, so its area is cut to 8 up to 25, a height of 17.
        Assert.Equal([(10 - 2, 25 - 8)], Registered(() => lines_.AddElementTouch(g, 0, 0, 100, 10, 0)).Select(c => (c.y, c.height)));
        // Starts where the margin of 2 pixels below the list ends, so nothing is left of it.
        Assert.Empty(Registered(() => lines_.AddElementTouch(g, 0, 10 + lines_.GetAreaHeight() + 2, 100, 10, 0)));
        lines_.OnTouchList(TouchEvent.TYPE_DOWN, 0, new(TouchEvent.TYPE_DOWN, Registered(() => lines_.AddElementTouch(g, 0, 10, 100, 10, 9))[0]));
        Assert.Equal(9, lines_.GetTouchingElementIndex());
    }

    static TouchComponent[] Registered(Action add)
    {
        var view = GameView.GetInstance();
        view.registTouch = true;
        view.SetSize(1000, 1000);
        view.SetScaleRatio(100);
        int before = view.GetComponentLength();
        add();
        // The view may hold components already, so only those from the earlier length on belong to
        // the action.
        return [.. Enumerable.Range(before, view.GetComponentLength() - before).Select(i => view.GetComponent(i))];
    }

    [Fact]
    public void AShortListCanBeScrolledByOneElement()
    {
        var list = new ScrollList(1, 7, 2, 2, 60, 0).SetElementSize(100, 60);
        Touch(list, TouchEvent.TYPE_DOWN);
        Touch(list, TouchEvent.TYPE_GRID_DRAG, -500);
        // Both lines fit into the seven rows, yet the list gives way by one element of 60 pixels
        // and no further.
        Assert.Equal(-60, list.GetScroll());
        Assert.Equal((0, 0), (new ScrollList(1, 7, 0, 0, 24, 1).GetLinesNum(), new ScrollList(0, 7, 5, 5, 24, 1).GetLinesNum()));
    }

    /// <summary>Four lines of 75 pixels in an area that has room for three: with rows for four, and with rows to spare.</summary>
    [Theory]
    [InlineData(4)]
    [InlineData(5)]
    public void WhereTheAreaCutsOffTheLastLineItCanBeReached(int rows)
    {
        // Four lines of 75 with three gaps make 303 pixels. The area shows 228, so the furthest
        // scroll is -75, whatever the number of rows.
        var list = new ScrollList(1, rows, 4, 4, 75, 1).SetElementSize(100, 75).SetListAreaHeightMax(228).SetEndRoom(0);
        list.SetCursorIndex(2);
        Press(list, Canvas.KEY_DOWN);
        Assert.Equal((3, 228 - 303), (list.GetCursorIndex(), list.GetScroll()));

        // Dragging must stop at the same limit as the cursor, and moving the cursor back to the
        // first line must show the top again.
        list.ResetScroll();
        Touch(list, TouchEvent.TYPE_DOWN);
        Touch(list, TouchEvent.TYPE_GRID_DRAG, -500);
        Assert.Equal(228 - 303, list.GetScroll());
        list.SetCursorIndex(1);
        Press(list, Canvas.KEY_UP);
        Assert.Equal(0, list.GetScroll());
    }
}
