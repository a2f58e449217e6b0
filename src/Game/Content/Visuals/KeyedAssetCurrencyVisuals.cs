/*
 * Loads a currency's icon and the looks of its packs by asset id, and reports once when every
 * request has ended, well or not. PreloadAssets drops the earlier loads, sets a countdown, then
 * starts the icon's loader and a reload of each pack. The loader in the field also marks the
 * round: answers that belong to an earlier one find another loader there and are ignored.
 */
using System.Globalization;
using MAVRO.Base.Logging;
using MAVRO.Content.Assets;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Drawing;

namespace MAVRO.Content.Visuals;

/// <summary>Whether the look of a currency changes with the season.</summary>
public enum CurrencyVisualAddressType { Default, Season }

[Authored]
public sealed class KeyedAssetCurrencyPackVisuals : BaseCurrencyPackVisuals
{
    private readonly KeyedAssetSeasonalCurrencyVisualSet _itemVisualSet = new();

    public override IItemVisualSet ItemVisualSet => _itemVisualSet;
    public bool IsComplete => _itemVisualSet.IsComplete;

    public void ReloadAssets(Action<bool>? done) => _itemVisualSet.ReloadAssets(done);
    public void CleanupAssets() => _itemVisualSet.CleanupAssets();
}

/// <summary>A currency whose pictures are loaded when a screen needs them.</summary>
public sealed class KeyedAssetCurrencyVisuals : BaseCurrencyVisuals
{
    [Authored] private readonly string _iconAddressFormat = "";
    [Authored] private readonly CurrencyVisualAddressType _addressType;
    [Authored] private readonly List<KeyedAssetCurrencyPackVisuals> _packs = [];
    private AbstractAssetLoader<Sprite>? _assetLoader;
    private Sprite? _currentIcon;
    private int _waiting;

    public override Sprite? Icon => _currentIcon;
    public override int PackCount => _packs.Count;
    public override BaseCurrencyPackVisuals GetPack(int index) => _packs[index];

    /// <summary>
    /// Default returns the text untouched, so a {0} in it would stay.
    /// </summary>
    public static string GetVisualAddress(CurrencyVisualAddressType type, string format) =>
        type == CurrencyVisualAddressType.Season ? string.Format(CultureInfo.InvariantCulture, format, SeasonLook.Currency) : format;

    /// <summary>A picture that cannot be loaded keeps nobody waiting.</summary>
    public override void PreloadAssets(Action<CurrencyType>? done)
    {
        CleanupAssets();
        var address = GetVisualAddress(_addressType, _iconAddressFormat);
        var loader = _assetLoader = new(this, isReady: true);
        // One for the icon and one for each pack: three packs make 4. It is set before any
        // request, since a pack that names no assets answers within ReloadAssets itself.
        _waiting = _packs.Count + 1;
        loader.OnRequestSuccess += icon => Finish(icon);
        loader.OnRequestError += () =>
        {
            EngineLog.Error("Failed to load currency icon with id " + address);
            Finish(null);
        };
        loader.Request(address);
        foreach (var pack in _packs) pack.ReloadAssets(_ => CountDown());

        void Finish(Sprite? icon)
        {
            if (loader != _assetLoader) return;
            // Until this line the previous icon goes on being shown; a failed load sets it to
            // null.
            _currentIcon = icon;
            CountDown();
        }

        void CountDown()
        {
            if (loader != _assetLoader) return;
            _waiting--;
            if (_waiting == 0) done?.Invoke(Type);
        }
    }

    public override void CleanupAssets()
    {
        _assetLoader?.ClearRequest();
        // From here on, answers still under way match no loader, so done isn't called for a round
        // that was cleaned up.
        _assetLoader = null;
        foreach (var pack in _packs) pack.CleanupAssets();
    }
}
