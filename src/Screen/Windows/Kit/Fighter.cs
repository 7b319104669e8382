namespace Town;

/// <summary>Someone who fights something big until the own power is spent.</summary>
/// <param name="aura">The strength of the aura round the figure, from 1 on; 0 for none.</param>
sealed class Fighter(int charaId, string name, int power, int slot, int aura = 0)
{
    public const int WalksIn = 0, Waits = 1, IsReady = 2, Fights = 3, Falls = 4, IsGone = 5;
    public const int HitFrame = 9, Fall = 68;
    const int LightSwing = 40, StrongSwing = 72;

    public readonly int CharaId = charaId;
    public readonly string Name = name;
    public readonly int FullPower = power;
    public readonly int Aura = aura;
    public int Power = power;
    public int X = -20 - 10 * slot - 45 * (slot / 3);
    public int Y = 116 + 10 * (slot % 3);
    public int State, Frame, Style;
    public int Slot = slot;
    public int SpeedX, SpeedY, Rotation;

    public int Place => 120 - 10 * Slot - 45 * (Slot / 3);
    public int Swing => Style == 2 ? StrongSwing : LightSwing;

    /// <summary>Falls out of the fight, from where the last swing has carried the figure.</summary>
    public void BeginFall(ResourceManager? figures)
    {
        if (SpritePart.FindSeb(figures, Swing)?.GetSprite(HitFrame, Style == 2 ? 1 : 0) is { } swing && SpritePart.FindSeb(figures, Fall)?.GetSprite(0, 0) is { } fall)
        {
            X += swing[Seb.SP_TRANS_X] - fall[Seb.SP_TRANS_X];
            Y += swing[Seb.SP_TRANS_Y] - fall[Seb.SP_TRANS_Y];
        }
        int speed = AppData.Random(16) - 8;
        (SpeedX, SpeedY) = (speed < -2 ? speed : -4, -6 - AppData.Random(4));
        (State, Style) = (Falls, AppData.Random(3));
    }
}
