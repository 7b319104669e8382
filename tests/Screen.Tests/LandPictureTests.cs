using Desktop.Tests;
using Town;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Screen.Tests;

/// <summary>Lands that the town can have.</summary>
[Collection(nameof(OffscreenHost))]
public sealed class LandPictureTests(OffscreenHost offscreen)
{
    const int Brook = 1;

    [ShippedPicturesFact]
    public void A_land_names_its_price_wherever_it_is_touched() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "land");
        offscreen.Host.Window.Resize(800, 1280);
        var town = screen.EnterTown();
        var land = Data.groupAreaData[Brook];
        // Its corner is in view, its middle is not.
        var map = World.world.map!;
        var corner = Enumerable.Range(0, map.width * map.height).Select(cell => (X: cell % map.width, Y: cell / map.width))
            .First(cell => GroupAreaData.GetGroupNumber(cell.X, cell.Y) == Brook);
        var point = Coordinate.CellLocationToIsometric(corner.X, corner.Y, map.stepX, map.stepZ);
        town.SetCameraPosition(point.x - town.GetGameWidth() / 2, point.y - town.GetGameHeight() / 2);
        land.Find(true);
        AreaGroupSystem.SelectGroupArea(Brook, true);
        screen.Step(5);
        screen.TakePicture("land_offer");
        Assert.NotNull(GameView.GetInstance().GetComponent(GameView.ID_BUTTON, GameView.VALUE_CLOSE_LAND_SELECT | Brook));

        // A narrow view beside the land's lower side shows a part of it, but not the nearest cell.
        var end = Enumerable.Range(0, map.width * map.height).Select(cell => (X: cell % map.width, Y: cell / map.width))
            .Last(cell => GroupAreaData.GetGroupNumber(cell.X, cell.Y) == Brook);
        point = Coordinate.CellLocationToIsometric(end.X + 6, end.Y - 4, map.stepX, map.stepZ);
        town.SetCameraPosition(point.x - town.GetGameWidth() / 2, point.y - town.GetGameHeight() / 2);
        screen.Step(5);
        screen.TakePicture("land_beside");
        Assert.NotNull(GameView.GetInstance().GetComponent(GameView.ID_BUTTON, GameView.VALUE_CLOSE_LAND_SELECT | Brook));

        int price = land.condItemVal;
        var cheap = Price("land_price");
        land.condItemVal = 8888;
        Assert.NotEqual(cheap, Price("land_dear"));
        land.condItemVal = price;
        screen.LeaveTown();

        // Nothing else moves where the price stands.
        Rgba32[] Price(string name)
        {
            var picture = screen.Show(name, SubForm.MakeOpenGroupArea(Brook));
            return [.. Enumerable.Range(455, 50).SelectMany(y => picture.Skip((1280 - 1 - y) * 800 + 400).Take(140))];
        }
    });
}
