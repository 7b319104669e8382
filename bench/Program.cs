using Bench;
using BenchmarkDotNet.Running;

// "town 3" runs a full town for three months and tells how long its steps take; everything else is a benchmark's name.
if (args is ["town", ..])
    TownSteps.Run(args.Length > 1 ? int.Parse(args[1], System.Globalization.CultureInfo.InvariantCulture) : 1);
else
    BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
