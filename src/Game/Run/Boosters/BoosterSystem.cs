namespace MAVRO.Run.Boosters;

/// <summary>What the player took along for the start of a run.</summary>
public interface BoosterSystem
{
    /// <summary>The character flies over the first stretch.</summary>
    bool HeadstartActive { get; }
}
