using MAVRO.Base.Chance;
using MAVRO.Track.Boundaries;
using MAVRO.Track.Chunks;

namespace MAVRO.Track.Sections;

/// <summary>Chunks that belong together, with a rule for which of them follow one another.</summary>
public abstract class SectionConfig : DataAsset
{
    [Authored] private ConstraintPair[] _constraints = [];
    private ConstraintPair? _chosenBoundary;
    private ISectionIterator? _iterator;

    public virtual void Reset() { }
    public abstract ISectionIterator GetIterator();

    /// <summary>Adds all chunks that this section may place.</summary>
    public abstract void GetChunkTemplates(List<Chunk> templates);

    /// <summary>In units of the world.</summary>
    public abstract float GetEstimatedLength();

    /// <summary>What stands along the sides: drawn once for each use of the section.</summary>
    public ConstraintPair? GetConstraints(MavroRandom random) =>
        _chosenBoundary != null || _constraints.Length == 0 ? _chosenBoundary : _chosenBoundary = random.RandomElement(_constraints);

    public float MaxSize(List<Chunk> helper)
    {
        helper.Clear();
        GetChunkTemplates(helper);
        var longest = 0f;
        foreach (var template in helper) longest = Math.Max(longest, template.TemplateDepth);
        return longest;
    }

    /// <summary>Ends the last use of this section: it is laid once at a time.</summary>
    public SectionInstance MakeInstance(MavroRandom random)
    {
        var iterator = _iterator ??= GetIterator();
        iterator.PrepareSection(random);
        _chosenBoundary = null;
        return new(iterator, this);
    }

    protected override void OnLoaded() => _iterator = GetIterator();
}

/// <summary>Hands out the chunks of one use of a section.</summary>
public interface ISectionIterator
{
    /// <summary>None if the section is broken: the route goes on without.</summary>
    Chunk? GetNextChunkTemplate(MavroRandom random);
    bool HasNextChunk { get; }
    void PrepareSection(MavroRandom random);
}

/// <summary>A section while it is laid.</summary>
public readonly record struct SectionInstance(ISectionIterator? Iterator, SectionConfig Config)
{
    public bool IsValid => Iterator != null;
}
