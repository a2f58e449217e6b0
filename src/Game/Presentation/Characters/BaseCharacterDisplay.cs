/*
 * Turns a character and its outfits into asset requests, and reports the result to a derived
 * display through two hooks. Load drops the earlier requests, registers one per outfit and
 * purpose, and starts the loader, whose events then set LoadingStatus and call OnAssetsLoaded or
 * OnAssetsFailed. SetLoadingPurpose has to come before Load, because the purposes are read while
 * the requests are registered.
 */
using MAVRO.Base.Components;
using MAVRO.Content.Assets;

namespace MAVRO.Presentation.Characters;

public enum AssetLoadingStatus { Default, Loading, Done, Failed }

/// <summary>Loads the outfits of one character. What is shown stays until the new look is there.</summary>
public abstract class BaseCharacterDisplay : CacheBehavior
{
    /// <summary>
    /// Spares the single-outfit Load a new array per call; the other Load reads the list only while
    /// it runs.
    /// </summary>
    private readonly string[] _cachedArray = new string[1];
    private OutfitVisualMode _purpose = OutfitVisualMode.Menu;
    private OutfitVisualMode[] _additionalPurposes = [];
    private AbstractAssetLoaderGroup? _assetLoader;
    private string _loadedCharacterId = "";

    public AssetLoadingStatus LoadingStatus { get; set; }

    /// <summary>A grey silhouette stands in for what can't be loaded.</summary>
    [Authored] public bool EnableFallback { get; set; }

    public bool IsFullyLoaded => _assetLoader is { IsFullyLoaded: true };
    protected OutfitVisualMode Purpose => _purpose;

    /// <summary>What the next load is for.</summary>
    public void SetLoadingPurpose(OutfitVisualMode purpose, params OutfitVisualMode[] additionalPurposes) => (_purpose, _additionalPurposes) = (purpose, additionalPurposes);

    public void Load(string characterId, string outfitId)
    {
        _cachedArray[0] = outfitId;
        Load(characterId, _cachedArray);
    }

    /// <summary>Lets go what an earlier call loaded or began to load.</summary>
    public void Load(string characterId, IReadOnlyList<string> outfitIds)
    {
        // Created once and kept, so the handlers are subscribed a single time however often Load
        // is called.
        if (_assetLoader == null)
        {
            _assetLoader = new(this);
            _assetLoader.OnRequestsSuccess += HandleAssetsLoaded;
            _assetLoader.OnRequestsError += HandleAssetsFailed;
        }
        _assetLoader.ReleaseAll();
        _loadedCharacterId = characterId;
        foreach (var outfitId in outfitIds)
        {
            // Two outfits with one additional purpose register as first main, first additional,
            // second main, second additional.
            Register(characterId, outfitId, _purpose);
            foreach (var purpose in _additionalPurposes) Register(characterId, outfitId, purpose);
        }
        // Set before the loader starts, so that a handler running inside that call isn't
        // overwritten.
        LoadingStatus = AssetLoadingStatus.Loading;
        _assetLoader.Load();
    }

    /// <summary>
    /// Looks up the main purpose only, as it is set now, for the character of the last Load. Null
    /// before the first one.
    /// </summary>
    public OutfitBaseConfig? GetLoadedOutfit(string outfitId) => _assetLoader?.GetAsset<OutfitBaseConfig>(OutfitBaseConfig.IdToOutfitConfig(_loadedCharacterId, outfitId, _purpose));

    /// <summary>
    /// LoadingStatus keeps its last value here, while IsFullyLoaded asks the loader.
    /// </summary>
    public void Clean() => _assetLoader?.ReleaseAll();

    /// <summary>In the order they were asked for.</summary>
    protected virtual void OnAssetsLoaded(OutfitBaseConfig?[] outfits) { }

    protected virtual void OnAssetsFailed() { }

    private void Register(string characterId, string outfitId, OutfitVisualMode purpose)
    {
        var id = OutfitBaseConfig.IdToOutfitConfig(characterId, outfitId, purpose);
        if (EnableFallback) _assetLoader!.RegisterFallback<OutfitBaseConfig>(id, OutfitBaseConfig.FallbackId(purpose));
        _assetLoader!.Register<OutfitBaseConfig>(id);
    }

    private void HandleAssetsLoaded()
    {
        LoadingStatus = AssetLoadingStatus.Done;
        OnAssetsLoaded(_assetLoader!.GetRawAssets<OutfitBaseConfig>());
    }

    private void HandleAssetsFailed()
    {
        LoadingStatus = AssetLoadingStatus.Failed;
        OnAssetsFailed();
    }
}
