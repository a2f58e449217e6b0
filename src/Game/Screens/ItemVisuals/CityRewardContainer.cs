/*
 * Shows a city reward by its name and by a picture loaded under the city's id. SetData registers
 * the fallback asset before it requests the picture, and Cleanup clears the loader.
 */
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Track.Themes;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>A city as a prize: its name and its picture.</summary>
public sealed class CityRewardContainer : ModularRewardContainer
{
    [Authored] private ImageLoader _iconLoader;

    private string _cityId = "";

    public override void SetData(RewardItemData? item)
    {
        base.SetData(item);
        _cityId = item!.ID ?? "";
        ShowName(() => LocalizationHelper.GetCityName(_cityId));
        // Without a living icon there is nowhere to show a picture, so none is requested.
        if (!_iconImage.IsAlive()) return;
        _iconLoader.RegisterAssetFallback(_cityId, "pictures/icons/" + ThemeSystem.Instance.GetCityIconId(_cityId));
        _iconLoader.Request(_cityId);
    }

    public override void Cleanup() => _iconLoader.Clean();
}
