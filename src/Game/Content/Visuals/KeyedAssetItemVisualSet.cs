using System.Globalization;
using MAVRO.Base.Logging;
using MAVRO.Content.Assets;
using MAVRO.Engine.Drawing;

namespace MAVRO.Content.Visuals;

/// <summary>Looks that are loaded when a screen needs them. The ids of the assets may have a gap, {0}, for what changes with the season.</summary>
[Authored]
public class KeyedAssetItemVisualSet : IItemVisualSet
{
    private readonly string _iconAddressFormat = "", _menuModelAddressFormat = "";
    private Loaded? _loaded;

    public Sprite? Icon => _loaded?.Icon;
    public SceneObject? MenuModel => _loaded?.MenuModel;
    public bool IsComplete => _loaded?.Group.IsFullyLoaded == true;

    /// <summary>What stands in the gap of the ids.</summary>
    protected virtual string Variant => "";

    /// <summary>Also picks up the look of a new season.</summary>
    /// <param name="done">Told whether both could be loaded.</param>
    public void ReloadAssets(Action<bool>? done)
    {
        CleanupAssets();
        var loaded = _loaded = new(new(this)) { Icon = Icon, MenuModel = MenuModel }; // a screen may ask before the new ones are there
        var (icon, model) = (Fill(_iconAddressFormat), Fill(_menuModelAddressFormat));
        loaded.Group.OnRequestsSuccess += () =>
        {
            (loaded.Icon, loaded.MenuModel) = (loaded.Group.GetAsset<Sprite>(icon), loaded.Group.GetAsset<SceneObject>(model));
            done?.Invoke(true);
        };
        loaded.Group.OnRequestsError += () =>
        {
            EngineLog.Error($"Failed to load visuals with ids: {icon} (Icon) and / or {model} (Model) ");
            done?.Invoke(false);
        };
        loaded.Group.Register<Sprite>(icon);
        loaded.Group.Register<SceneObject>(model);
        loaded.Group.Load();
        if (!loaded.Group.HasRequest) done?.Invoke(true); // content names neither
    }

    public void CleanupAssets() => _loaded?.Group.ReleaseAll();

    private string Fill(string format) => string.Format(CultureInfo.InvariantCulture, format, Variant);

    private sealed class Loaded(AbstractAssetLoaderGroup group)
    {
        public AbstractAssetLoaderGroup Group => group;
        public Sprite? Icon;
        public SceneObject? MenuModel;
    }
}

/// <summary>The token that one collects in the present season.</summary>
[Authored]
public sealed class KeyedAssetSeasonHuntTokenVisualSet : KeyedAssetItemVisualSet
{
    protected override string Variant => SeasonLook.Token;
}

/// <summary>The currency of the present season.</summary>
[Authored]
public sealed class KeyedAssetSeasonalCurrencyVisualSet : KeyedAssetItemVisualSet
{
    protected override string Variant => SeasonLook.Currency;
}
