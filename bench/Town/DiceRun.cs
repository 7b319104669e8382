using System.Security.Cryptography;
using Town;

namespace Bench;

/// <summary>
/// Whether a change of speed has left the rules alone: the same dice must give the same town, byte for byte. Prints a sum of the full town's save
/// after each month; run it with both versions and compare.
/// </summary>
static class DiceRun
{
    const int MonthSteps = 4800;

    public static void Run(int months, int seed)
    {
        var town = new FullTown(seed);
        for (int month = 0; month < months; month++)
        {
            for (int i = 0; i < MonthSteps; i++)
                town.Step();
            World.world.entityManager.UpdateSerializationEntities();
            using var stream = new VeltaLibrary.ByteArrayOutputStream();
            World.world.Serialize(stream);
            byte[] bytes = stream.ToByteArray();
            Console.WriteLine($"month {month}: {bytes.Length} bytes, {Convert.ToHexString(SHA256.HashData(bytes), 0, 12)}, {town.Game.GetMoney()} in the purse");
        }
    }
}
