namespace Town;

/// <summary>Plain access to the values of both saves.</summary>
public sealed partial class AppData
{
    /// <summary>The save of the town; asking before there is one is a mistake of the caller.</summary>
    Property Save => save_ ?? throw new InvalidOperationException("No town is loaded.");

    public int GetSaveI(int i) => Save.ints![i];
    public long GetSaveL(int i) => Save.lngs![i];
    public string GetSaveS(int i) => Save.strs![i] ?? "";
    public void SetSaveI(int i, int value) => Save.ints![i] = value;
    public void SetSaveL(int i, long value) => Save.lngs![i] = value;
    public void SetSaveS(int i, string? value) => Save.strs![i] = value;

    public int GetSysSaveI(int i) => sysSave_.ints![i];
    public long GetSysSaveL(int i) => sysSave_.lngs![i];
    public string GetSysSaveS(int i) => sysSave_.strs![i] ?? "";
    public void SetSysSaveI(int i, int value) => sysSave_.ints![i] = value;
    public void SetSysSaveL(int i, long value) => sysSave_.lngs![i] = value;
    public void SetSysSaveS(int i, string? value) => sysSave_.strs![i] = value;

    /// <summary>Subtracts without a limit and returns what is left.</summary>
    public int SubSysSaveI(int i, int value) => unchecked(sysSave_.ints![i] -= value);
}
