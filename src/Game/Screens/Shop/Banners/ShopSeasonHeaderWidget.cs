/*
 * Shows the picture of the featured or built-in city, and hides it once the current season hunt
 * has expired.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Content.Assets;
using MAVRO.Track.Themes;

namespace MAVRO.Screens.Shop.Banners;

/// <summary>The city of the season, on a page that sells.</summary>
public sealed class ShopSeasonHeaderWidget : Component
{
    [Authored] private ImageLoader _seasonImageLoader;
    [Authored] private SceneObject _cityImageRoot;

    protected override void OnEnabled()
    {
        Listen(GameDataManager.Instance.OnGameDataProcessed, Refresh);
        Refresh();
    }

    private void Refresh()
    {
        // Only a hunt that exists and has expired hides the city: with no hunt at all the picture
        // stays.
        _cityImageRoot.Active = AppManagers.SeasonHunt.CurrentSeasonHunt is not { IsExpired: true };
        if (_cityImageRoot.Active) _seasonImageLoader.Request($"pictures/icons/icon_city_{ThemeSystem.Instance.GetFeaturedOrBuiltInCityID()}_01", null);
    }
}
