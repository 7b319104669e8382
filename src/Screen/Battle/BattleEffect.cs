namespace Town;

/// <summary>Something that flies, bursts or rises on the screen of a battle.</summary>
public sealed class BattleEffect
{
    public int Type;
    public int X0, Y0, X1, Y1, X, Y;

    /// <summary>Damage, place of an item or type of a skill, by the kind.</summary>
    public int Value;

    /// <summary>Negative while it waits.</summary>
    public int Frame;

    public int MaxFrame;
    public int ImgId;
    public int loopCount;

    /// <summary>0 goes on until the battle ends.</summary>
    public int MaxLoopCount;

    public int ActionFrame = -1;
    public Action? Action;

    /// <summary>1 mixes it with what lies behind.</summary>
    public int RenderMode;

    public int Alpha = 255;

    /// <summary>−1 for its own colours.</summary>
    public int Color = -1;

    public Rect? ClipRect;
    public int Scale = 100;
}
