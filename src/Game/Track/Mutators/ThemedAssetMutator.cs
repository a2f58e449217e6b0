using MAVRO.App.Scenes;
using MAVRO.Base.Json;
using MAVRO.Content.Assets;
using MAVRO.Track.Spawning;
using MAVRO.Track.Themes;

namespace MAVRO.Track.Mutators;

/// <summary>Brings assets that are loaded with the city.</summary>
public abstract class ThemedAssetMutator<T> : Mutator, IThemedAssetMutator where T : EngineObject
{
    protected string[] _contentIds = [];

    public abstract void EnableForTheme();

    public override void Prepare(SceneContext scene)
    {
        if (scene is not IMutatorScene loader) return;
        foreach (var id in _contentIds) loader.AddThemeDependedAsset<T>(id, this);
    }

    protected override void OnInitialize(JsonDict settings) => _contentIds = [.. settings.GetList("contentIds").Select(id => id as string ?? "")];

    protected IEnumerable<T> LoadedAssets => _contentIds.Select(id => AssetManager.Instance.GetRequest<T>(id)?.GetAsset<T>()).OfType<T>();
}

/// <summary>Changes models of the city.</summary>
public sealed class AssetOverrideMutator : ThemedAssetMutator<ThemedAssetOverrides>
{
    private readonly AbstractAssetLoaderGroup _late = new();
    private Theme? _theme;
    private bool _isOver;

    public AssetOverrideMutator() => _late.OnRequestsSuccess += EnableForTheme;

    public override MutatorKind Kind => MutatorKind.AssetOverride;

    /// <summary>An event begins while its city is there.</summary>
    public override void Enable()
    {
        if (_theme != null || ThemeSystem.Instance.Theme == null) return;
        foreach (var id in _contentIds) _late.Register<ThemedAssetOverrides>(id);
        _late.Load();
    }

    public override void EnableForTheme()
    {
        if (_isOver) return; // it ended while the city was on its way
        List<ThemedAssetOverrides> overrides = [.. LoadedAssets];
        foreach (var one in overrides) one.Process();
        _theme = ThemeSystem.Instance.Theme?.Theme;
        _theme?.ApplyThemeOverrides(overrides);
    }

    /// <summary>The city is shared: what comes after must find it as it was.</summary>
    public override void Disable()
    {
        _late.ReleaseAll();
        _theme?.ApplyThemeOverrides(null);
        (_theme, _isOver) = (null, true);
    }
}

/// <summary>Changes how pick-ups look.</summary>
public sealed class SpawnVisualsOverrideMutator : ThemedAssetMutator<SpawnVisualsOverride>
{
    public override MutatorKind Kind => MutatorKind.SpawnVisualsOverride;

    public override void EnableForTheme()
    {
        foreach (var overrides in LoadedAssets) SystemProvider.Instance.GetSystem<ISpawnSystem>()?.AddSpawnOverrides(overrides);
    }
}
