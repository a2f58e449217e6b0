/*
 * Shows a factor, its graphics and the time left, in one of two modes. Show follows the upgrades
 * of the player and refreshes when they change. ForceShowProduct ends that and pins a product that
 * is for sale. Both modes end in SetState, and _overrideProduct tells GetFactor where the number
 * comes from.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Content.Localization;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Upgrades;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Shop.Multipliers;

/// <summary>By how much something is multiplied: by a product that is for sale, or by what the player has.</summary>
public sealed class MultiplierUpgradeWidget : Component
{
    [Authored] private RichTextLocalized _textLocalized;
    [Authored] private SceneObject _graphics;
    [Authored] private SceneObject? _background;
    [Authored] private UITimeIndicator? _timeIndicator;
    [Authored] private bool _autoShow = true, _forceEnabled;
    [Authored] private ModifierSubType _modifierSubType;

    private ProductData? _overrideProduct;

    private static UpgradesModel Upgrades => AppManagers.Profiles.Current.Upgrades;

    /// <summary>Follows what the player has.</summary>
    public void Show()
    {
        // Removing first leaves one subscription even if Show is called twice.
        StopFollowing();
        Upgrades.OnUpgradesChanged.Add(Refresh);
        Refresh();
    }

    public void ForceShowProduct(string? productId, ModifierSubType subType)
    {
        // Still subscribed, the next change of upgrades would run Refresh, which could hide a
        // product that the player doesn't have yet.
        StopFollowing();
        (_modifierSubType, _overrideProduct) = (subType, GameDataManager.Instance.Products?.GetProduct(productId));
        SetState(true);
    }

    protected override void OnCreated()
    {
        // ForceShowProduct may have run before this. Its product then wins, and the widget doesn't
        // start to follow the player.
        if (_autoShow && _overrideProduct == null) Show();
    }

    protected override void OnEnabled()
    {
        if (_autoShow && _overrideProduct == null) Refresh();
    }

    protected override void OnDisabled()
    {
        if (_background.IsAlive()) _background.Active = false;
    }

    protected override void OnDestroyed() => StopFollowing();

    private void Refresh() => SetState(Upgrades.HasModifierFor(ModifierType.RunMultiplier, _modifierSubType));

    private void SetState(bool isOn)
    {
        // With _forceEnabled the widget stays on even when the player has no such modifier.
        isOn |= _forceEnabled;
        _textLocalized.SceneObject.Active = _graphics.Active = isOn;
        if (_background.IsAlive()) _background.Active = isOn && SceneObject.Active;
        if (!isOn) return;
        // The cast drops the fraction: a factor of 2.5 is shown as 2.
        _textLocalized.SetText(() => AppManagers.Localization.FormatString("ui.tokenDoubler.xFactor", (int)GetFactor()));
        var left = Upgrades.GetRemainingTimeFor(AppCore.Time.ClientUnixTime, ModifierType.RunMultiplier, _modifierSubType);
        // The milliseconds left come from the upgrades of the player in both modes, and are turned
        // into a point in time here.
        _timeIndicator.OrNull()?.SetTargetTime(AppCore.Time.ClientTime.AddMilliseconds(left));
    }

    /// <summary>
    /// A pinned product without a modifier gives 0.
    /// </summary>
    private float GetFactor() => _overrideProduct == null
        ? Upgrades.GetTotalModifierFor(ModifierType.RunMultiplier, _modifierSubType)
        : TimeLimitedShopWidget.GetModifier(_overrideProduct)?.GetTotalMultipliedModifier(_modifierSubType) ?? 0;

    private void StopFollowing() => Upgrades.OnUpgradesChanged.Remove(Refresh);
}
