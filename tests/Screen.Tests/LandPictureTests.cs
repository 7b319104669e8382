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

    [ShippedPicturesFact]
    public void The_goal_names_the_land_and_a_button_leads_back_from_the_fog() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "way_home");
        var town = screen.EnterTown();
        var brook = Data.groupAreaData[Brook];
        Assert.Contains(Data.tutorialData, goal => goal.GetExplain().Contains(brook.name, StringComparison.Ordinal)
            && goal.GetExplain().Contains(AppData.YEN(brook.condItemVal), StringComparison.Ordinal));

        int x = town.camX_, y = town.camY_;
        Assert.Null(WayHome());
        town.SetCameraPosition(x, y + 9000);
        screen.Step(15);
        screen.TakePicture("way_home");
        int away = town.camY_;
        var button = WayHome()!;
        float scale = GameView.GetInstance().GetScaleRatio() / 100;
        var middle = new System.Numerics.Vector2((button.x + button.width / 2) * scale, offscreen.Host.Window.Height - (button.y + button.height / 2) * scale);
        offscreen.Host.Input.Add(new(Desktop.InputKind.FingerDown, 1, middle));
        screen.Step(2);
        offscreen.Host.Input.Add(new(Desktop.InputKind.FingerUp, 1, middle));
        screen.Step(15);
        Assert.InRange(town.camY_, y - town.GetGameHeight(), away - town.GetGameHeight());
        Assert.Null(WayHome());
        screen.LeaveTown();

        static TouchComponent? WayHome()
        {
            var view = GameView.GetInstance();
            return Enumerable.Range(0, view.GetComponentLength()).Select(i => view.GetComponent(i)).FirstOrDefault(static area => area.option?.onTouchEvent != null);
        }
    });
}
