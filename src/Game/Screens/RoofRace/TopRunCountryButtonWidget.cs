using MAVRO.Content.Assets;
using MAVRO.Screens.Settings;

namespace MAVRO.Screens.RoofRace;

/// <summary>A country to race for.</summary>
public sealed class TopRunCountryButtonWidget : SettingsButtonWidget
{
    /// <summary>From next week on, and only until then.</summary>
    [Authored] private SceneObject _pendingImage, _lastSelectionImage;
    [Authored] private ImageLoader _countryIconLoader;

    public void SetCountrySprite(string country) => _countryIconLoader.Request(CountryPicture.NameOf(country), null);
    public void SetPending(bool pending) => _pendingImage.Active = pending;
    public void SetLastSelection(bool last) => _lastSelectionImage.Active = last;
}
