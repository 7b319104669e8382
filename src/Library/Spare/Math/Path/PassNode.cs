namespace VeltaLibrary;

/// <summary>What a path search knows of one cell.</summary>
public class PassNode
{
    public const sbyte FLAG_FIX = 1;
    public const sbyte FLAG_QUEUE = 2;
    public const sbyte FLAG_GOAL = 4;
    public const sbyte FLAG_GOAL_GROUP = 8;

    /// <summary>Cost from the start; the largest number for a cell that the search has not come to.</summary>
    public int Cost;

    /// <summary>The cost with the straight way to the nearest goal added.</summary>
    public int Hcost;

    public short Xi;
    public short Yi;

    /// <summary>Steps from the start.</summary>
    public short Dist;

    public PassNode? From;
    public sbyte Flag;

    public PassNode(short xi, short yi)
    {
        Xi = xi;
        Yi = yi;
        Reset();
    }

    PassNode()
    {
    }

    public bool IsFix => BitUtil.Check(Flag, FLAG_FIX);

    public bool IsQueue => BitUtil.Check(Flag, FLAG_QUEUE);

    public bool IsGoal => BitUtil.Check(Flag, FLAG_GOAL);

    public bool IsGoalGroup => BitUtil.Check(Flag, FLAG_GOAL_GROUP);

    public PassNode Clone() => new()
    {
        Cost = Cost,
        Hcost = Hcost,
        Xi = Xi,
        Yi = Yi,
        Dist = Dist,
        From = From,
        Flag = Flag,
    };

    internal void Reset()
    {
        Cost = int.MaxValue;
        Hcost = int.MaxValue;
        Dist = 0;
        From = null;
        Flag = 0;
    }
}
