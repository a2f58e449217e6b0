/*
 * Plays its sections as if they were one. The iterator keeps the instance of the section it is in,
 * takes chunks from it until it has none left, and then makes an instance of the next.
 */
using MAVRO.Base.Chance;
using MAVRO.Base.Logging;
using MAVRO.Track.Chunks;

namespace MAVRO.Track.Sections;

/// <summary>Other sections, one after the other.</summary>
public sealed class SectionCompositeConfig : SectionConfig
{
    [Authored] public SectionConfig[] Sections { get; private set; } = [];

    public override ISectionIterator GetIterator() => new Iterator(this);

    public override void GetChunkTemplates(List<Chunk> templates)
    {
        foreach (var section in Sections) section.GetChunkTemplates(templates);
    }

    public override float GetEstimatedLength() => Sections.Select(section => section.GetEstimatedLength()).DefaultIfEmpty().Max();

    private sealed class Iterator(SectionCompositeConfig config) : ISectionIterator
    {
        private int _finished;
        private SectionInstance _current;

        /// <summary>
        /// With three sections the first two answer true without asking their iterator; only in the
        /// last does its own answer count. An empty list gives false before _current is touched.
        /// </summary>
        public bool HasNextChunk => _finished < config.Sections.Length - 1 || _finished == config.Sections.Length - 1 && _current.Iterator!.HasNextChunk;

        public void PrepareSection(MavroRandom random)
        {
            _finished = 0;
            if (config.Sections.Length > 0) _current = config.Sections[0].MakeInstance(random);
        }

        public Chunk? GetNextChunkTemplate(MavroRandom random)
        {
            if (_finished == config.Sections.Length) return null;
            if (!_current.Iterator!.HasNextChunk)
            {
                _finished++;
                if (_finished == config.Sections.Length) return null;
                // Made only when its turn comes: a section has a single iterator, which
                // MakeInstance starts over, so one that is listed twice still plays in full twice.
                _current = config.Sections[_finished].MakeInstance(random);
            }
            var chunk = _current.Iterator!.GetNextChunkTemplate(random);
            if (chunk == null) EngineLog.Error($"Sub section {_current.Config.Name} (index {_finished}) in composite section {config.Name} returned null chunk");
            return chunk;
        }
    }
}
