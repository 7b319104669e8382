/*
 * Numbers the component types from 0 without gaps. A number is also the type's bit in an entity's
 * 64-bit mask, and it decides the order in which held components are stored and saved. Since a
 * save knows a type only by its number, moving or reusing one would make existing saves load the
 * wrong component.
 */
namespace Town;

/// <summary>The numbers of the component types. They are written into saves.</summary>
public static class ComponentType
{
    public const int Position = 0;
    public const int Speed = 1;
    public const int Seb = 2;
    public const int Depth = 3;
    public const int Cell = 4;
    public const int Color = 5;
    public const int Image = 6;
    public const int Visible = 7;
    public const int Dirty = 8;
    public const int MapChip = 9;
    public const int Animation = 10;
    public const int Map = 11;
    public const int Direction = 12;
    public const int SyncAnimation = 13;
    public const int Resident = 14;
    public const int Human = 15;
    public const int ModifyAnimation = 16;
    public const int Monster = 17;
    public const int Button = 18;
    public const int MapChipRect = 19;
    public const int Territory = 20;
    public const int Construction = 21;
    public const int Queue = 22;
    public const int Fukidashi = 23;
    public const int Gauge = 24;
    public const int AI = 25;
    public const int Invisible = 26;
    public const int Garbage = 27;
    public const int Parameter = 28;
    public const int ScaleRect = 29;
    public const int RandomWalk = 30;
    public const int Vehicle = 31;
    public const int WithDestroy = 32;
    public const int Building = 33;
    public const int AreaGroup = 34;
    public const int Effect = 35;
    public const int Nature = 36;
    public const int OwnerPlayer = 37;
    public const int MoveEffectObject = 38;
    public const int Follow = 39;
    public const int Train = 40;
    public const int EventEnemy = 41;
    /// <summary>
    /// One past the highest number: a new type takes 42 and this becomes 43. The mask has room for
    /// 64 types.
    /// </summary>
    public const int Counts = 42;
}
