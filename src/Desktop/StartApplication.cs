using System.Numerics;
using VeltaLibrary;

namespace Desktop;

/// <summary>A plain picture with the game's name.</summary>
sealed class StartApplication : IApplication
{
    protected override void OnUpdate() { }
    protected override void OnDraw() { }
}
