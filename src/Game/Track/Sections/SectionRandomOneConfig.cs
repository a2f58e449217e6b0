/*
 * Lays a single chunk per use. The iterator only notes whether it has handed one out and leaves
 * the choice to Choose: the base class draws at random, while the alternating one overrides it and
 * keeps its place between uses.
 */
using MAVRO.Base.Chance;
using MAVRO.Base.Logging;
using MAVRO.Track.Chunks;

namespace MAVRO.Track.Sections;

/// <summary>One of its chunks.</summary>
public class SectionRandomOneConfig : SectionConfig
{
    [Authored] public Chunk[] Chunks { get; private set; } = [];

    public sealed override ISectionIterator GetIterator() => new Iterator(this);
    public override void GetChunkTemplates(List<Chunk> templates) => templates.AddRange(Chunks);
    /// <summary>
    /// Only one chunk is laid, so the deepest sets the estimate: 60 and 90 give 90, and no chunks
    /// give 0.
    /// </summary>
    public override float GetEstimatedLength() => Chunks.Select(chunk => chunk.TemplateDepth).DefaultIfEmpty().Max();

    protected virtual Chunk Choose(MavroRandom random) => random.RandomElement(Chunks);

    private sealed class Iterator(SectionRandomOneConfig config) : ISectionIterator
    {
        private bool _isReturned;

        public bool HasNextChunk => !_isReturned;
        public void PrepareSection(MavroRandom random) => _isReturned = false;

        public Chunk GetNextChunkTemplate(MavroRandom random)
        {
            _isReturned = true;
            return config.Choose(random);
        }
    }
}

/// <summary>One of its chunks, in turn from use to use.</summary>
public sealed class SectionAlternatingOneConfig : SectionRandomOneConfig
{
    private const int Undecided = -1;
    /// <summary>
    /// Lives in the config and not in the iterator, so PrepareSection leaves it alone and the turn
    /// carries over to the next route.
    /// </summary>
    private int _nextIndex = Undecided;

    /// <summary>
    /// The next Choose draws its starting chunk anew, which a forced seed needs to repeat a route.
    /// </summary>
    public override void Reset() => _nextIndex = Undecided;

    protected override Chunk Choose(MavroRandom random)
    {
        if (_nextIndex == Undecided)
        {
            if (Chunks.Length > 2) EngineLog.Warning($"SectionAlternatingOneConfig {Name} has more than two chunk entries. This might lead to unintended behavior");
            _nextIndex = random.Range(0, Chunks.Length);
        }
        var chosen = Chunks[_nextIndex];
        // Wraps at the end: with two chunks, 1 is followed by 2 % 2 = 0.
        _nextIndex = (_nextIndex + 1) % Chunks.Length;
        return chosen;
    }
}
