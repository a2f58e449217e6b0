/*
 * Deals each chunk of the deck once per use, in an order drawn from the route's random source.
 * PrepareSection refills and shuffles the hand, and GetNextChunkTemplate gives the prelude first
 * and then takes cards until the hand is empty.
 */
using MAVRO.Base.Chance;
using MAVRO.Track.Chunks;

namespace MAVRO.Track.Sections;

/// <summary>All chunks, shuffled like cards, after a prelude if there is one.</summary>
public sealed class SectionDeckConfig : SectionConfig
{
    [Authored] public Chunk? PreludeChunk { get; private set; }
    [Authored] public Chunk[] DeckChunks { get; private set; } = [];

    public override ISectionIterator GetIterator() => new Iterator(this);

    public override void GetChunkTemplates(List<Chunk> templates)
    {
        if (PreludeChunk != null) templates.Add(PreludeChunk);
        templates.AddRange(DeckChunks);
    }

    /// <summary>
    /// The whole deck is laid, so depths add up: a prelude of 90 and two chunks of 60 give 210.
    /// </summary>
    public override float GetEstimatedLength() => (PreludeChunk.OrNull()?.TemplateDepth ?? 0) + DeckChunks.Sum(chunk => chunk.TemplateDepth);

    private sealed class Iterator(SectionDeckConfig config) : ISectionIterator
    {
        private readonly List<Chunk> _hand = new(config.DeckChunks.Length);
        private bool _isInPrelude;

        public bool HasNextChunk => _hand.Count > 0;

        public void PrepareSection(MavroRandom random)
        {
            // Cards left from a use that was cut short must not come twice.
            _hand.Clear();
            _hand.AddRange(config.DeckChunks);
            random.Shuffle(_hand);
            _isInPrelude = config.PreludeChunk != null;
        }

        public Chunk? GetNextChunkTemplate(MavroRandom random)
        {
            // The prelude takes no card from the hand: with four deck chunks there are five to
            // hand out.
            if (_isInPrelude)
            {
                _isInPrelude = false;
                return config.PreludeChunk;
            }
            if (_hand.Count == 0) return null;
            // Taken from the end, so that no other card has to move up.
            var card = _hand[^1];
            _hand.RemoveAt(_hand.Count - 1);
            return card;
        }
    }
}
