namespace MAVRO.Track.Mutators;

/// <summary>Holds the mutators of a scene: those of its game mode and challenge, and those of live events, which come and go with newer game data.</summary>
public sealed class MutatorController
{
    private readonly OrderedDictionary<int, Mutator> _staticMutators = [], _liveEventsMutators = [];

    public Mutator AddStaticMutator(MutatorData data) => Add(_staticMutators, data);
    public Mutator AddLiveEventMutator(MutatorData data) => Add(_liveEventsMutators, data);

    /// <summary>Whether these entries, and no others, are there already.</summary>
    public bool HasLiveEvents(IEnumerable<MutatorData> entries) => _liveEventsMutators.Keys.SequenceEqual(entries.Select(entry => entry.InstanceId));

    public void EnableAllStatic()
    {
        foreach (var mutator in _staticMutators.Values) mutator.Enable();
    }

    public void CleanLiveEvents()
    {
        foreach (var mutator in _liveEventsMutators.Values)
        {
            mutator.Disable();
            _staticMutators.Remove(mutator.InstanceId);
        }
        _liveEventsMutators.Clear();
    }

    /// <summary>Nothing of them outlives the scene.</summary>
    public void RemoveAllMutators()
    {
        CleanLiveEvents();
        foreach (var mutator in _staticMutators.Values) mutator.Disable();
        _staticMutators.Clear();
    }

    /// <summary>The same entry again takes the place of its first mutator.</summary>
    private static Mutator Add(OrderedDictionary<int, Mutator> mutators, MutatorData data)
    {
        if (mutators.Remove(data.InstanceId, out var known)) known.Disable();
        return mutators[data.InstanceId] = MutatorFactory.CreateMutator(data);
    }
}
