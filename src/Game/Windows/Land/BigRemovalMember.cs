/*
 * Holds one challenger's place, power and state for BigRemovalWindow.
 */
namespace Town;

/// <summary>Someone who fights a big obstacle until the own power is spent.</summary>
sealed class BigRemovalMember(int charaId, string name, int power, int slot)
{
    public const int WalksIn = 0, Waits = 1, IsReady = 2, Fights = 3, Falls = 4, IsGone = 5;

    public readonly int CharaId = charaId;
    public readonly string Name = name;
    public readonly int FullPower = power;
    public int Power = power;
    public int X = -20 - 10 * slot - 45 * (slot / 3);
    public int Y = 116 + 10 * slot - 30 * (slot / 3);
    public int State, Frame, Style;
    public int Slot = slot;
    public int SpeedX, SpeedY, Rotation;

    /// <summary>
    /// Computed from the current Slot, in groups of three. Slot 4 starts at X -105 and belongs at
    /// 35, a walk of 140.
    /// </summary>
    public int Place => 120 - 10 * Slot - 45 * (Slot / 3);
    public int Swing => Style == 2 ? 72 : 40;
}
