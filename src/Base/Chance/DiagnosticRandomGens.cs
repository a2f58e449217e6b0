using MAVRO.Base.Logging;

namespace MAVRO.Base.Chance;

/// <summary>Writes every draw of another generator to the log, to find where two runs part.</summary>
public sealed class LoggingRandomGen(IMTRandomGen gen) : IMTRandomGen
{
    public uint Seed => gen.Seed;
    public int SeedIncrement => gen.SeedIncrement;

    public uint NextUint()
    {
        var drawn = gen.NextUint();
        EngineLog.Warning($"NextUint: {drawn}");
        return drawn;
    }
}

/// <summary>Stands where a synchronised generator should have been set, and says so with every draw.</summary>
public sealed class UnsyncedMTRandomGen : IMTRandomGen
{
    private readonly MTRandomGen _gen = new(666);

    public uint Seed => _gen.Seed;
    public int SeedIncrement => _gen.SeedIncrement;

    public uint NextUint()
    {
        EngineLog.Error("Retrieving Random value from unsynced random generator. Client game state diverged");
        return _gen.NextUint();
    }
}
