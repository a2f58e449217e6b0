/*
 * Chooses sections in two steps: TakeDue serves the queue of intro, tutorial and landings, and
 * Draw picks by weight among the entries that IsAllowed lets through. OnPrepare must run before
 * each route, as it builds the pool for City and starts the queue. During the route the landing
 * event adds to that queue, and GetNextSection notes where each chosen section ends, which
 * IsAllowed reads to keep repeats apart.
 */
using MAVRO.App;
using MAVRO.Base.Chance;
using MAVRO.Base.Logging;
using MAVRO.Events;
using MAVRO.Track.Chunks;
using MAVRO.Track.Routes;

namespace MAVRO.Track.Sections;

/// <summary>Draws sections by weight, each only where it is allowed and not again too soon. What is due, like a landing, comes first.</summary>
public sealed class WeightedScheduler : Scheduler
{
    private const int Often = 3;

    [Authored] private readonly List<SpawnEntry> _entries = [];

    /// <summary>What each city adds.</summary>
    [Authored] private readonly List<CitySections> _cities = [];
    [Authored] private SectionConfig _introSection;
    [Authored] private SectionConfig _tutorialSection;
    [Authored] private SectionConfig _fallbackSection;
    [Authored] private SectionConfig _headstartLandingSection;
    [Authored] private SectionConfig _jetpackLandingSection;

    /// <summary>How far past the end of its last use a section must be.</summary>
    [Authored] private float _minimumRepeatDistance = 1900;

    private readonly List<SpawnEntry> _entryPool = [], _candidates = [];
    /// <summary>
    /// Kept in rising order of RequestedZ, so that TakeDue need only look at the first.
    /// </summary>
    private readonly List<(SectionConfig Section, float RequestedZ)> _entryQueue = new(4);
    private readonly Dictionary<SectionConfig, float> _lastSpawnEndPositions = [];

    /// <summary>
    /// While this is true the route system goes on placing beyond its usual distance, so that a
    /// landing is reached in time.
    /// </summary>
    public override bool HasQueuedSection => _entryQueue.Count > 0;

    public override void Reset()
    {
        foreach (var entry in _entries) entry.Section?.Reset();
        // Goes through all cities, not just the present one, for another may have been played
        // since.
        foreach (var city in _cities)
            foreach (var entry in city.Entries) entry.Section?.Reset();
    }

    public override void OnPrepare(MavroRandom random)
    {
        var city = _cities.Find(city => city.City == City);
        _entryPool.Clear();
        _entryPool.AddRange(_entries);
        // Written for each entry on every route, also back to 1, since the entries outlive the
        // route and the last city may have favoured others.
        foreach (var entry in _entries) entry.Favour = city != null && city.Often.Contains(entry.Section?.Name) ? Often : 1;
        if (city != null) _entryPool.AddRange(city.Entries);
        _entryQueue.Clear();
        // A position of 0 is due at once, so the intro comes first and the tutorial right after
        // it.
        _entryQueue.Add((_introSection, 0));
        if (AppManagers.Profiles.Current is { Tutorial.RunTutorialCompleted: false }) _entryQueue.Add((_tutorialSection, 0));
        // This runs for every route; a second listener would queue each landing twice.
        if (!EventProvider.Route_LandingScheduled.HasListener(HandleOnLandingScheduled))
            EventProvider.Route_LandingScheduled.AddListener(HandleOnLandingScheduled);
        _lastSpawnEndPositions.Clear();
        _lastSpawnEndPositions.EnsureCapacity(2 * _entryPool.Count);
        _candidates.EnsureCapacity(_entryPool.Count);
    }

    public override SectionConfig? GetNextSection(int distance, MavroRandom random, List<Chunk> helper, out float requestedPosition)
    {
        // Null from both steps means that nothing is due and nothing could be drawn. The fallback
        // is not noted below, so it may come again at once.
        if ((TakeDue(distance) ?? Draw(distance, random)) is not var (section, requestedZ))
        {
            EngineLog.Warning("LevelGen: No available section to spawn. Using fallback");
            requestedPosition = 0;
            return _fallbackSection;
        }
        requestedPosition = requestedZ;
        // Counts the longest chunk of the section: at 1000 with a longest chunk of 120 it ends at
        // 1120, and with the default distance it may be drawn again from 3020 on.
        _lastSpawnEndPositions[section] = section.MaxSize(helper) + distance;
        return section;
    }

    /// <summary>Intro, fallback and landings too: the first jetpack must not wait for its landing to be built.</summary>
    public override void GetAllChunkTemplates(List<Chunk> templates)
    {
        templates.Clear();
        foreach (var entry in _entryPool) entry.Section?.GetChunkTemplates(templates);
        _introSection.GetChunkTemplates(templates);
        _fallbackSection.GetChunkTemplates(templates);
        _headstartLandingSection.GetChunkTemplates(templates);
        _jetpackLandingSection.GetChunkTemplates(templates);
    }

    private void HandleOnLandingScheduled(RouteLandingInfo info)
    {
        // Searches from the back and stops at an equal position, so the earlier request stays
        // ahead. With 0, 0 and 1500 queued, a landing at 900 goes to index 2.
        var place = _entryQueue.Count;
        while (place > 0 && _entryQueue[place - 1].RequestedZ > info.Position) place--;
        _entryQueue.Insert(place, (info.Mode == FlightMode.Jetpack ? _jetpackLandingSection : _headstartLandingSection, info.Position));
    }

    private (SectionConfig, float RequestedZ)? TakeDue(int distance)
    {
        // A landing at 900 is not yet due at 899, but is at 900.
        if (_entryQueue.Count == 0 || _entryQueue[0].RequestedZ > distance) return null;
        var due = _entryQueue[0];
        _entryQueue.RemoveAt(0);
        return due;
    }

    private (SectionConfig, float RequestedZ)? Draw(int distance, MavroRandom random) =>
        ChooseFromList(_entryPool, distance, random) is { } entry ? (entry.Section!, entry.RequestedZ) : null;

    private SpawnEntry? ChooseFromList(List<SpawnEntry> entries, float position, MavroRandom random)
    {
        _candidates.Clear();
        foreach (var entry in entries)
            if (IsAllowed(entry, position)) _candidates.Add(entry);
        return random.WeightedElement(_candidates);
    }

    /// <summary>
    /// The limits themselves are outside: a MinimumZ of 500 allows 501 but not 500. The repeat
    /// distance is met when it is reached exactly.
    /// </summary>
    private bool IsAllowed(SpawnEntry entry, float position) =>
        entry.Section != null
        && (entry.MinimumZ <= 0 || position > entry.MinimumZ)
        && (entry.MaximumZ <= 0 || position < entry.MaximumZ)
        && (!_lastSpawnEndPositions.TryGetValue(entry.Section, out var end) || position >= end + _minimumRepeatDistance);
}
