/*
 * Keeps a copy of one asset in the current scene while enabled. Prepare has a scene that supports
 * it load the asset in advance; if Enable still can't place it, the asset is requested and Place
 * is tried again on success.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Base.Json;
using MAVRO.Content.Assets;

namespace MAVRO.Track.Mutators;

/// <summary>Adds an object to the scene.</summary>
public sealed class AddTemplateMutator : Mutator
{
    private readonly AbstractAssetLoader<SceneObject> _late = new(isReady: true);
    private string _contentId = "";
    private SceneObject? _instance;

    public AddTemplateMutator() => _late.OnRequestSuccess += _ => Place();

    public override MutatorKind Kind => MutatorKind.AddTemplate;

    public override void Prepare(SceneContext scene) => (scene as IMutatorScene)?.AddMutatorAsset<SceneObject>(_contentId, required: true);

    /// <summary>An event begins before the scene has loaded what it needs.</summary>
    public override void Enable()
    {
        if (!Place()) _late.Request(_contentId);
    }

    public override void Disable()
    {
        // Dropped first, so that a late load doesn't place the object after the mutator has ended.
        _late.ClearRequest();
        if (_instance.IsAlive()) _instance.Destroy();
        _instance = null;
    }

    protected override void OnInitialize(JsonDict settings) => _contentId = settings.GetString("contentId") ?? "";

    private bool Place()
    {
        // A living copy is kept, so enabling twice doesn't make a second one.
        if (!_instance.IsAlive() && AppManagers.Scenes.Current is { } scene) _instance = AssetManager.Instance.TryToInstantiate(_contentId, scene.SceneObject);
        return _instance.IsAlive();
    }
}
