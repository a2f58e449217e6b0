using MAVRO.Foundation.Chance;

namespace MAVRO.Track.Chunks;

/// <summary>Makes each use of a chunk a little different.</summary>
public abstract class ChunkRandomizer : Component
{
    public virtual void Initialize() { }
    public abstract void ApplyRandomizer(MavroRandom random);
}
