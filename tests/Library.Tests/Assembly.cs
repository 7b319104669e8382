// The library and the game keep single instances for the whole run, so tests of one assembly take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
