using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Chance;
using MAVRO.Base.Json;

namespace MAVRO.Track.Mutators;

/// <summary>Takes the runs to one of several cities, or to any.</summary>
public sealed class RandomCityMutator : Mutator
{
    private string[] _availableCities = [];

    public override MutatorKind Kind => MutatorKind.RandomCity;

    /// <summary>It must be prepared before the scene reads its city.</summary>
    public override void Prepare(SceneContext scene)
    {
        string[] cities = _availableCities.Length > 0 ? _availableCities : [.. GameDataManager.Instance.Cities?.Cities.Keys ?? Enumerable.Empty<string>()];
        if (cities.Length == 0) return;
        BaseRunnerSceneInfo.GetOrCreateFromScene(scene).CityId = cities[EngineRandomGen.Range(0, cities.Length)];
    }

    protected override void OnInitialize(JsonDict settings) => _availableCities = [.. settings.GetList("availableCities").OfType<string>()];
}
