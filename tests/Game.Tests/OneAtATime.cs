// The bus, the global variables and the managers are one for the whole program, so tests run one after the other.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
