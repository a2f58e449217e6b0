/*
 * Draws an upgradable power-up as a row of level markers with its current duration and a buy
 * button. The product must be set first, because SetProductItemVisuals stores the upgrade id by
 * which SetUpgradeData finds durations in the upgrade system. DescribeDuration is static, so the
 * same text can be had without a card.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Economy.Shop;
using MAVRO.Engine.Text;
using MAVRO.Runner.Powers;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Shop.Boosts;

/// <summary>A power-up and its levels, the next of which can be bought.</summary>
public sealed class PowerupUpgradeProductWidget : ProductWidget
{
    [Authored] private SceneObject _upgradeCompletedBanner;
    [Authored] private PowerupUpgradeLevelWidget[] _levelWidgets = [];
    [Authored] private MAVROButton _buyButton;

    /// <summary>How long it lasts by now.</summary>
    [Authored] private Label? _durationNow;

    private string _upgradeId = "";

    public void SetUpgradeData(int currentLevel, int maxLevel)
    {
        var isFull = currentLevel == maxLevel;
        // At level 2 of 6, markers 0 and 1 show as owned, marker 2 as next with the duration of
        // level 3, and later ones are hidden. At level 6 the markers take the full look and only
        // the last carries a duration.
        for (var i = 0; i < _levelWidgets.Length; i++)
        {
            var level = _levelWidgets[i];
            // Switched on first, since an earlier call may have hidden this marker.
            level.SceneObject.Active = true;
            if (isFull) level.ShowMaxLevelVisuals(i == _levelWidgets.Length - 1 ? GetDuration(_upgradeId, currentLevel) : 0);
            else if (i < currentLevel) level.ShowOwnedLevel();
            else if (i == currentLevel) level.ShowNextLevel(GetDuration(_upgradeId, currentLevel + 1));
            else level.SceneObject.Active = false;
        }
        _upgradeCompletedBanner.Active = isFull;
        _buyButton.SceneObject.Active = !isFull;
        if (!_durationNow.IsAlive()) return;
        _durationNow.SceneObject.Active = !isFull;
        _durationNow.Text = DescribeDuration(_upgradeId, currentLevel);
    }

    /// <summary>How long it works at a level, in words.</summary>
    public static string DescribeDuration(string powerup, int level) =>
        AppManagers.Localization.FormatString("ui.store.upgradeDurationFormat", GetDuration(powerup, level));

    /// <summary>How long it works at a level, in whole seconds.</summary>
    private static int GetDuration(string powerup, int level)
    {
        var powers = SystemProvider.Instance.GetSystem<UpgradeSystem>()?.GetPowerConfigSet(powerup);
        // Rounded up, so 7.2 seconds show as 8. Without an upgrade system or a config the duration
        // is 0.
        return (int)MathF.Ceiling(powers?.GetPowerAtLevel(level).BaseDuration ?? 0);
    }

    protected override void SetProductItemVisuals(ProductData product)
    {
        base.SetProductItemVisuals(product);
        _upgradeId = product.GetMainItem()?.ID ?? "";
    }
}
