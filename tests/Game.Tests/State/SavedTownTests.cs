using System.IO.Compression;

namespace Town.Tests;

/// <summary>
/// Towns as players have them on their disks: they must load for ever. A file in Saves is never made anew; a program that saves in another way
/// adds one of its own. Each holds the files of the system save and of the town, with their lengths before them.
/// </summary>
public sealed class SavedTownTests : IDisposable
{
    readonly GameFixture fixture_ = new();

    public void Dispose()
    {
        World.ResetWorld();
        fixture_.Dispose();
    }

    [Theory]
    [InlineData("town10", 10, 23, 129)]
    [InlineData("town6", 6, 12, 73)]
    public void ATownSavedByAnEarlierProgramLoadsAndIsSavedAgain(string name, int rank, int residents, int diamonds)
    {
        using (var packed = new BrotliStream(typeof(SavedTownTests).Assembly.GetManifestResourceStream(name)!, CompressionMode.Decompress))
        using (var reader = new BinaryReader(packed))
            foreach (int record in (int[])[AppData.RSSYS_SYSSAVE, AppData.RSSYS_SAVE1])
                File.WriteAllBytes(Path.Combine(fixture_.Host.Machine.DataFolder, "rs", $"{record:0000}"), reader.ReadBytes(reader.ReadInt32()));
        Assert.Equal(SaveRecovery.Result.Loaded, fixture_.Restart());
        ShippedContent.LoadTables();
        ShippedContent.AddHomeMap(fixture_.Host);

        for (int time = 0; time < 2; time++)
        {
            Assert.Equal(SaveRecovery.Result.Loaded, new SaveRecovery(fixture_.Game).ContinueGame());
            int count = 0;
            World.world.Init(ref count);
            Assert.Equal((rank, residents, diamonds),
                (fixture_.Game.GetSaveI(AppData.SAVEI_TOWN_RANK), HumanSystem.CountResidents(), fixture_.Game.GetCoin()));
            fixture_.Game.SyncSaveGame();
        }
    }
}
