using MAVRO.Base.Work;
using MAVRO.Content.Assets;

namespace MAVRO.Track.Themes;

/// <summary>Loads the settings of one city, or of the one that stands in for it.</summary>
public sealed class ThemeLoading : BaseProcessQueueProcess
{
    private readonly string _themeId;
    private readonly AbstractAssetLoaderGroup _groupLoader;

    public ThemeLoading(string themeId)
    {
        _themeId = Theme.ToContentId(themeId);
        _groupLoader = new(this);
        _groupLoader.Register<ThemeConfig>(_themeId);
        _groupLoader.OnRequestsSuccess += HandleSuccess;
        _groupLoader.OnRequestsError += ThemeSystem.Instance.NotifyThemeFailed;
    }

    public ThemeConfig? Current { get; private set; }

    public float GetLoadingProgress() => _groupLoader is { HasRequest: true, IsFullyLoaded: true } ? 1 : 0;

    /// <summary>A fallback may have one of its own.</summary>
    public void RegisterThemeFallback(string? themeId, string? fallbackId)
    {
        if (string.IsNullOrEmpty(themeId) || string.IsNullOrEmpty(fallbackId) || string.Equals(themeId, fallbackId, StringComparison.OrdinalIgnoreCase)) return;
        _groupLoader.RegisterFallback<ThemeConfig>(Theme.ToContentId(themeId), Theme.ToContentId(fallbackId));
    }

    protected override void OnExecute() => _groupLoader.Load();

    protected override void OnDestroy()
    {
        _groupLoader.OnRequestsSuccess -= HandleSuccess;
        _groupLoader.OnRequestsError -= ThemeSystem.Instance.NotifyThemeFailed;
        _groupLoader.ClearFallbacks();
        _groupLoader.ReleaseAll();
    }

    private void HandleSuccess()
    {
        Current = _groupLoader.GetRawAssets<ThemeConfig>()[0]!; // a fallback has taken the place of the one asked for
        ThemeSystem.Instance.NotifyThemeLoaded(Current);
        Finish();
    }
}
