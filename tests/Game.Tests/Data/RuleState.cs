namespace Town.Tests;

/// <summary>A fresh game over tables that a test fills with the rows it needs.</summary>
sealed class RuleState : IDisposable
{
    readonly ConfigScope config_ = new();
    readonly TestHost host_ = new();

    public RuleState()
    {
        GameView.GetInstance().SetScaleRatio(100); // the view outlives each test
        Config.DEBUG = false;
        AppData.Reset();
        Game = AppData.GetInstance();
        Game.InitSystemSaveData();
        Game.save_ = AppData.NewGameSave();

        var lines = new string[Town.Data.num][];
        Array.Fill(lines, []);
        int count = 0;
        Town.Data.instance.Load(lines, ref count);
        SpecialItemSystem.ResetEffects();
    }

    public AppData Game { get; }

    public TestHost Host => host_;

    public int TownRank
    {
        set => Game.save_!.ints![AppData.SAVEI_TOWN_RANK] = value;
    }

    public long Money
    {
        set => Game.sysSave_.lngs![AppData.SYSSAVEL_MONEY] = value;
    }

    public long MoneyMax
    {
        set => Game.sysSave_.lngs![AppData.SYSSAVEL_MONEY_MAX] = value;
    }

    /// <summary>Numbers the rows by their place, as the loader does by their id.</summary>
    public static T[] Rows<T>(params T[] rows) where T : BaseData
    {
        for (int i = 0; i < rows.Length; i++)
            if (rows[i] != null)
                rows[i].id_ = i;
        return rows;
    }

    /// <summary>Gives the town one special item that carries a bonus.</summary>
    public static void SetSpecialEffect(int effect, int value)
    {
        Town.Data.itemData = Rows(new ItemData { effectType = SpecialItemSystem.GetItemCategory(effect), effectValue = value, stock_ = 1 });
        SpecialItemSystem.ResetEffects();
    }

    public void Dispose()
    {
        AppData.Reset();
        SpecialItemSystem.ResetEffects();
        host_.Dispose();
        config_.Dispose();
    }
}
