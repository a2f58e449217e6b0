using MAVRO.Base.Chance;
using MAVRO.Track.Chunks;

namespace MAVRO.Track.Sections;

/// <summary>Decides which section comes next.</summary>
public abstract class Scheduler : DataAsset
{
    /// <summary>Through which the route leads: some have sections of their own.</summary>
    public string City { get; set; } = "";

    /// <summary>Forgets what sections remember from route to route.</summary>
    public virtual void Reset() { }

    /// <summary>A new route begins.</summary>
    public virtual void OnPrepare(MavroRandom random) { }

    public abstract bool HasQueuedSection { get; }

    /// <param name="distance">Along the route.</param>
    /// <param name="helper">A list to work with.</param>
    /// <param name="requestedPosition">Where the section has to be, or 0: at the end of the track.</param>
    public abstract SectionConfig? GetNextSection(int distance, MavroRandom random, List<Chunk> helper, out float requestedPosition);

    public SectionConfig? GetNextSection(int distance, MavroRandom random, out float requestedPosition) => GetNextSection(distance, random, [], out requestedPosition);

    /// <summary>Fills the list with every chunk of a route.</summary>
    public abstract void GetAllChunkTemplates(List<Chunk> templates);

    public List<Chunk> GetAllChunkTemplates()
    {
        var templates = new List<Chunk>(256);
        GetAllChunkTemplates(templates);
        return templates;
    }
}
