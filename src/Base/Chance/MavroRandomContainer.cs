namespace MAVRO.Base.Chance;

/// <summary>Random numbers for all that never has to be repeated exactly.</summary>
public sealed class MavroRandomContainer
{
    public static readonly MavroRandomContainer Instance = new();

    public readonly MavroRandom Random = new();

    /// <summary>-1, 0 or 1, from left to right.</summary>
    public int RandomLaneNumber => (int)(Random.NextUint() % 3) - 1;
}
