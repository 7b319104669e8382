// The library keeps single instances for the whole run, so the tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
