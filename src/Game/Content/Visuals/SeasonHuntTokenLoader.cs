using MAVRO.Content.Assets;

namespace MAVRO.Content.Visuals;

/// <summary>Puts what this season is about finding below this object, in the round.</summary>
public sealed class SeasonHuntTokenLoader : AbstractAssetLoaderBehavior<SceneObject>
{
    [Authored] private bool _loadOnEnable = true;

    /// <summary>All of it, for a camera that sees no other.</summary>
    [Authored] private bool _setLayer;

    private SceneObject? _instance;

    public event Action<SceneObject>? OnTokenLoaded;

    public void LoadToken()
    {
        _instance.OrNull()?.Destroy();
        Clean();
        Request($"prizes/hunt_token_{SeasonLook.Token}");
    }

    protected override void OnInnerEnabled()
    {
        if (_loadOnEnable) LoadToken();
    }

    protected override void OnRequestSuccess(SceneObject asset)
    {
        _instance = asset.Copy(SceneObject);
        if (_setLayer)
            foreach (var part in _instance.GetAllBelow<Component>()) part.SceneObject.Layer = SceneObject.Layer;
        OnTokenLoaded.Raise(_instance);
    }

    protected override void OnRequestStarted() { }
    protected override void OnRequestStopped() { }
    protected override void OnRequestError() { }
}
