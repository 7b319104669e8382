namespace Town;

public interface ISystem;

public interface IInitSystem : ISystem
{
    void Init(World world);
}

public interface IUpdateSystem : ISystem
{
    /// <param name="frameCount">The step within the frame, from 0.</param>
    bool NeedsUpdate(int frameCount);
    void Update(int frameCount);
}

/// <summary>Updates on a thread of its own beside the steps of the town. What it shares with them it must guard itself.</summary>
public interface IAsyncUpdateSystem : ISystem
{
    /// <param name="frameCount">Always 0.</param>
    bool NeedsUpdate(int frameCount);
    void Update(int frameCount);
}

public interface ILateUpdateSystem : ISystem
{
    bool NeedsLateUpdate();
    void LateUpdate();
}

public interface IDrawable;

public interface IDrawSystem : IDrawable
{
    bool NeedsDraw();
    void Draw(Graphics g);
}

public interface IDynamicDrawSystem : IDrawable
{
    bool NeedsDrawDynamic();
    void DrawDynamic(Graphics g);
}

public interface IPausable
{
    void Pause(bool pauseStatus);
}
