/*
 * Lays its chunks in the authored order, with an index that PrepareSection sets back to the first.
 */
using MAVRO.Base.Chance;
using MAVRO.Track.Chunks;

namespace MAVRO.Track.Sections;

/// <summary>All chunks in their order.</summary>
public sealed class SectionSequentialConfig : SectionConfig
{
    [Authored] public Chunk[] Chunks { get; private set; } = [];

    public override ISectionIterator GetIterator() => new Iterator(Chunks);
    public override void GetChunkTemplates(List<Chunk> templates) => templates.AddRange(Chunks);
    public override float GetEstimatedLength() => Chunks.Sum(chunk => chunk.TemplateDepth);

    private sealed class Iterator(Chunk[] chunks) : ISectionIterator
    {
        private int _index;

        public bool HasNextChunk => _index < chunks.Length;
        public void PrepareSection(MavroRandom random) => _index = 0;
        /// <summary>
        /// Ask HasNextChunk first: after the last chunk this throws an IndexOutOfRangeException,
        /// where the deck would return null.
        /// </summary>
        public Chunk GetNextChunkTemplate(MavroRandom random) => chunks[_index++];
    }
}
