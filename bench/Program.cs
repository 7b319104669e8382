using Bench;
using BenchmarkDotNet.Running;

// "town 3" runs a full town for three months and tells how long its steps take, "dice 12 1" what has become of it after each of twelve months with dice 1,
// "pace 10 1" plays a new town for ten years with dice 1, with "rivals" behind it each battle against stronger and weaker ones, too,
// "save DIR" keeps a full town for the game's --data, "start 10" starts the built game ten times, "start 10 DIR" in turns with another build in DIR, "memory" tells how much it takes with a full town,
// "years DIR 60" lets the game run with a saved town for 60 months and tells each month how much memory is in use,
// "allocations" tells which methods of the town's steps allocate, "allocations view DIR" those of its pictures, with a town that "save" has kept,
// "view" drags the map of a full town; TOWN_GRAPHICS=card or processor says what draws in the last three. "paint" compares both for typical draws. Everything else is a benchmark's name.
if (args is ["town", ..])
    TownSteps.Run(Number(1, 1));
else if (args is ["dice", ..])
    DiceRun.Run(Number(1, 12), Number(2, 0));
else if (args is ["allocations", "view", var seen])
    ViewRun.TellAllocations(seen);
else if (args is ["allocations", ..])
    AllocationStacks.Run(Number(1, 3));
else if (args is ["save", var folder])
{
    var town = new FullTown();
    town.Settle();
    town.PrepareForPlay();
    town.SaveTo(folder);
}
else if (args is ["pace", ..])
    return PaceRun.Run(Number(1, 10), Number(2, 1), args.Contains("rivals"));
else if (args is ["start", ..])
    StartRun.Run(Number(1, 5), args.Length > 2 ? args[2] : null);
else if (args is ["years", var saved, ..])
    LongRun.Run(saved, Number(2, 36));
else if (args is ["memory"])
    MemoryRun.Run();
else if (args is ["paint"])
    PaintRun.Run();
else if (args is ["view"])
    ViewRun.Run();
else if (args is ["view", var data])
    ViewRun.Run(data);
else
    BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
return 0;

int Number(int index, int usual) => args.Length > index ? int.Parse(args[index], System.Globalization.CultureInfo.InvariantCulture) : usual;
