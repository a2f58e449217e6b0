namespace MAVRO.Base.Chance;

/// <summary>A source of 32-bit draws.</summary>
public interface IRandomGen
{
    uint NextUint();
}

/// <summary>A source that can be rebuilt from its seed and the number of draws taken so far.</summary>
public interface IMTRandomGen : IRandomGen
{
    uint Seed { get; }
    int SeedIncrement { get; }
}
