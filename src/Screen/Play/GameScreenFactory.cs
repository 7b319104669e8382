[assembly: Town.Screens(typeof(Town.GameScreenFactory))]

namespace Town;

sealed class GameScreenFactory : ScreenFactory
{
    public override TownView CreateTownView() => new GameForm(GameForm.MODE_NORMAL, false);
    public override BaseSystem[] CreateSystems() => Systems.CreateSystems();
}
