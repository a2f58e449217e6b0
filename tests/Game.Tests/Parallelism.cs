// The event bus and the registry of managers belong to the whole program, so its tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
