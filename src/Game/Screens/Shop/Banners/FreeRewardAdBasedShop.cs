/*
 * Runs a shop card that gives a reward for a watched ad. RefreshWidget fills in the texts and then
 * calls UpdateAd, which also runs after each successful watch. UpdateAd asks ShouldShowWidget
 * again: while the placement exists and isn't capped the ad control is set up anew, otherwise the
 * card leaves.
 */
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Screens.Films;

namespace MAVRO.Screens.Shop.Banners;

/// <summary>Gives something for a film, as often as that is allowed.</summary>
public sealed class FreeRewardAdBasedShop : ShopWidget
{
    [Authored] private RewardedAdWatchingControl _adsWatchingControl;
    [Authored] private RichTextLocalized _headlineText;
    [Authored] private RichTextLocalized? _descriptionText;

    public override bool ShouldShowWidget(ShopWidgetData? data) =>
        AppManagers.AdPlacements.GetAdPlacementData(_adsWatchingControl.GetAdPlacementOptionsId) is { } placement && !AppManagers.AdPlacements.IsAdPlacementCapped(placement);

    public override void RefreshWidget()
    {
        Show(_headlineText, ShopWidgetData!.Text);
        Show(_descriptionText, ShopWidgetData.Description);
        UpdateAd(null);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _adsWatchingControl.OnAdWatchedSuccess.Add(UpdateAd);
    }

    /// <summary>
    /// A label that isn't there is skipped, and one with a null or empty key is switched off rather
    /// than shown blank.
    /// </summary>
    private static void Show(RichTextLocalized? text, string? key)
    {
        if (!text.IsAlive()) return;
        text.SceneObject.Active = !string.IsNullOrEmpty(key);
        text.SetText(() => AppManagers.Localization.GetString(key ?? ""));
    }

    /// <summary>Ready for the next one.</summary>
    private void UpdateAd(RewardItemData? _)
    {
        if (ShouldShowWidget(ShopWidgetData)) _adsWatchingControl.Initialize(AppManagers.AdPlacements.GetAdPlacementData(_adsWatchingControl.GetAdPlacementOptionsId));
        else Leave();
    }
}
