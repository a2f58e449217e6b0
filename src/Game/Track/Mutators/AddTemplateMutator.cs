using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Base.Json;
using MAVRO.Content.Assets;

namespace MAVRO.Track.Mutators;

/// <summary>Adds an object to the scene.</summary>
public sealed class AddTemplateMutator : Mutator
{
    private string _contentId = "";
    private SceneObject? _instance;

    public override MutatorKind Kind => MutatorKind.AddTemplate;

    public override void Prepare(SceneContext scene) => (scene as IMutatorScene)?.AddMutatorAsset<SceneObject>(_contentId, required: true);

    public override void Enable()
    {
        if (!_instance.IsAlive() && AppManagers.Scenes.Current is { } scene) _instance = AssetManager.Instance.TryToInstantiate(_contentId, scene.SceneObject);
    }

    public override void Disable()
    {
        if (_instance.IsAlive()) _instance.Destroy();
        _instance = null;
    }

    protected override void OnInitialize(JsonDict settings) => _contentId = settings.GetString("contentId") ?? "";
}
