namespace Town.Tests;

public sealed class EventSystemTests : IDisposable
{
    readonly TownGround town_ = new("..");

    public void Dispose() => town_.Dispose();

    [Fact]
    public void EventsAreCheckedAtTheirMoments()
    {
        int[][] rich = [[0, 0, 0, 0]];
        Town.Data.eventData =
        [
            GameFixture.Event(0, rich), GameFixture.Event(1, rich, flags: EventData.FLAG_MAIN_TOWN | EventData.FLAG_CHECK_AFTER_BUILD),
            GameFixture.Event(2, flags: EventData.FLAG_MAIN_TOWN | EventData.FLAG_CHECK_AFTER_BUILD),
            GameFixture.Event(3, rich, flags: EventData.FLAG_NET_TOWN_EDO | EventData.FLAG_CHECK_AFTER_BUILD),
        ];
        var system = new EventSystem();
        system.Init(World.world);
        bool holds = town_.State.Game.CheckTerm(1, true);
        World.world.Send(EventType.PlaceMapChips, new List<Entity>());
        Assert.Equal(holds ? [1] : [], system.executableEventIds[EventSystem.EVENT_CHECK_AFTER_BUILD]);
        Assert.Empty(system.executableEventIds[EventSystem.EVENT_CHECK_EVERY_FRAME]);
        system.CheckEvents(EventSystem.EVENT_CHECK_EVERY_FRAME, false);
        Assert.Empty(system.executableEventIds[EventSystem.EVENT_CHECK_EVERY_FRAME]);
    }
}
