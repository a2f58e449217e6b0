using MAVRO.App.Scenes;
using MAVRO.Base.Json;
using MAVRO.Track.Spawning;

namespace MAVRO.Track.Mutators;

/// <summary>Puts more kinds of things on the track, from the next run on.</summary>
public sealed class SpawnSetMutator : Mutator
{
    private string _spawnSetData = "";

    public override MutatorKind Kind => MutatorKind.SpawnSet;

    protected override void OnInitialize(JsonDict settings) => _spawnSetData = settings.GetString("setToAdd") ?? "";
    public override void Enable() => SystemProvider.Instance.GetSystem<ISpawnSystem>()?.AddCustomSpawnSet(_spawnSetData);
    public override void Disable() => SystemProvider.Instance.GetSystem<ISpawnSystem>()?.RemoveCustomSpawnSet(_spawnSetData);
}
