namespace Town;

/// <summary>The slots in which industries are researched.</summary>
public partial class IndustyStackSystem
{
    public static readonly long[]?[] industyStackData_ = new long[]?[3];

    public static long[]?[] industyStackData => industyStackData_;

    public static bool IsSetting(int num) => industyStackData_[num] != null;

    /// <summary>The first slot without a research, or −1.</summary>
    public static int GetFreeSlot() => Array.IndexOf(industyStackData_, null);
}
