namespace Town.Tests;

public sealed class TourismTests : IDisposable
{
    readonly VisitTown town_ = new();
    readonly TourismSystem tourism_ = World.world.GetSystem<TourismSystem>();

    public void Dispose() => town_.Dispose();

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(30, 3, 5)]
    [InlineData(9000, 50, 50)]
    public void AnAttractivePortBringsAGroup(int popularity, int least, int most)
    {
        foreach (int id in (int[])[5, 6, 7])
            (Town.Data.charaData[id].flag_, Town.Data.charaData[id].tourismCondBuilding) = (CharaData.FLAG_TOURISM, VisitTown.Port);
        town_.Pave(3);
        var port = town_.Build(VisitTown.Port, 6, 2);
        port.parameter[Param.Popularity].Set(popularity);
        Assert.Equal(least > 0, tourism_.CreateTourismCustomer(false));
        Assert.InRange(tourism_.Arrivals.Count, least, most);
        Assert.All(tourism_.Arrivals.Select((arrival, i) => (arrival, i)), item =>
        {
            Assert.InRange(item.arrival.Wait, 10 * item.i + 3, 10 * item.i + 5);
            Assert.InRange(item.arrival.CharaId, 5, 7);
        });
        if (least == 0)
            return;
        for (int step = 0; step < 5; step++)
            tourism_.Update(0);
        var guest = Assert.Single(HumanSystem.GetHumanListAll());
        Assert.Equal((true, 300), (guest.human.isTourism(), guest.parameter[Param.PocketMoney].value));

        // Who arrives at a port that is gone never comes.
        port.Destroy();
        for (int step = 0; step < 1000; step++)
            tourism_.Update(0);
        Assert.Single(HumanSystem.GetHumanListAll());
        Assert.Empty(tourism_.Arrivals);
    }

    /// <summary>Months count from 0; summer begins with 5.</summary>
    [Theory]
    [InlineData(5, true)]
    [InlineData(6, false)]
    public void GuestsComeWithTheSeason(int month, bool come)
    {
        (Town.Data.charaData[5].flag_, Town.Data.charaData[5].tourismCondBuilding) = (CharaData.FLAG_TOURISM, VisitTown.Port);
        town_.Pave(3);
        town_.Build(VisitTown.Port, 6, 2).parameter[Param.Popularity].Set(10);
        town_.Game.SetMonth(month);
        while (town_.Game.GetHour() < 8)
        {
            town_.Game.AddGameTime(town_.Game.GetAddTime());
            World.world.GetSystem<BuildingSystem>().Update(0);
        }
        Assert.Equal(come, tourism_.Arrivals.Count > 0);
    }

    [Theory]
    [InlineData(156, 1 + 200 * 11)]
    [InlineData(157, 4 + 200 * 11)]
    public void ArrivalsAreSaved(int version, int length)
    {
        town_.Game.SetSaveI(AppData.SAVEI_SAVEDATA_APPLI_VERSION, version);
        var port = town_.Build(VisitTown.Port, 6, 2);
        for (int i = 0; i < 200; i++)
            tourism_._CreateTourismCustomer(port, i, -1, 1, null, 3 * i);
        var stream = new ByteArrayOutputStream();
        tourism_.SerializeExtra(stream);
        Assert.Equal(length, stream.Size());
        var loaded = new TourismSystem();
        loaded.DeserializeExtra(new ByteArrayInputStream(stream.ToByteArray()));
        Assert.Equal(tourism_.Arrivals.Select(Values), loaded.Arrivals.Select(Values));

        static (int, int, int, int, int) Values(TouristArrival arrival) => (arrival.CharaId, arrival.Wait, arrival.Xi, arrival.Yi, arrival.EventId);
    }
}
