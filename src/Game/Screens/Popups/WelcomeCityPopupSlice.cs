/*
 * Presents a season's city, its token and the time left, and lets the player start a run from
 * there. PrepareShow fills the popup from the WelcomeCityPopupStateInfo in the navigation context,
 * and OnCreated ties the two tooltip buttons to one shared tooltip helper. Run queues the way back
 * and then announces the run.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.Content;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Engine.Drawing;
using MAVRO.Events;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;
using MAVRO.UI.Tooltips;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Popups;

/// <summary>Where a season takes place.</summary>
public sealed class WelcomeCityPopupStateInfo : StateInfo
{
    public required string cityId { get; init; }
    public required string tokenVisualsId { get; init; }
    public DateTime endSeasonTime { get; init; }
}

/// <summary>A season begins in a city: what lies on its streets, and how long.</summary>
public sealed class WelcomeCityPopupSlice : Slice
{
    private const string WelcomeToKey = "ui.seasonAndCityPopup.welcomeToCity";
    private const string TooltipTokenKey = "ui.seasonAndCityPopup.tooltipSeasonTokens", TooltipEventCoinsKey = "ui.seasonAndCityPopup.tooltipEventcoins";
    private const string CityPicture = "pictures/icons/icon_city_{0}_01", TokenPicture = "pictures/icons/hunt_token_{0}_preview";

    [Authored] private RichTextLocalized _headerText;
    [Authored] private ImageLoader _tokenLoader;
    [Authored] private ImageLoader? _cityIconLoader;
    [Authored] private UITimeIndicator _timer;
    [Authored] private MAVROButton _tokenButton, _eventCoinsButton;
    [Authored] private SceneObject _timerRoot, _seasonEndRoot;
    [Authored] private Transform _tooltipContainer;

    public override void PrepareShow()
    {
        base.PrepareShow();
        // Without a state info nothing below happens, so the popup isn't flagged as shown either.
        if (!NavigationContext!.TryGet<WelcomeCityPopupStateInfo>(out var info)) return;
        AppManagers.SeasonHunt.FlagFeaturedCityPopupAsShown();
        _cityIconLoader.OrNull()?.Request(Format(CityPicture, info!.cityId), null);
        // The default token sprite is fetched from the library at once and handed along as the
        // second argument; its path needs the ".png" that the requested one goes without.
        _tokenLoader.Request(Format(TokenPicture, info!.tokenVisualsId), GameContent.Library.Get<Sprite>(Format(TokenPicture, "default") + ".png"));
        // A missing hunt counts as not over: the timer shows then, and the end notice stays off.
        var isOver = AppManagers.SeasonHunt.CurrentSeasonHunt is { IsExpired: true };
        (_seasonEndRoot.Active, _timerRoot.Active) = (isOver, !isOver);
        if (!isOver) _timer.SetTargetTime(info.endSeasonTime);
        HoldsUntil = info.endSeasonTime;
        _headerText.SetText(() => AppManagers.Localization.FormatString(WelcomeToKey, LocalizationHelper.GetCityName(info.cityId)));
    }

    [Authored]
    public void Run()
    {
        UIManager.Instance?.NavigationManager.QueueGoBackNavigation();
        EventProvider.State_PlayerStartedRun.DispatchEvent();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _tokenButton.OnClick.Add(ShowTokenTooltip);
        _eventCoinsButton.OnClick.Add(ShowEventcoinsTooltip);
    }

    /// <summary>
    /// Picture names are lower case, so the id is lowered independently of the player's language:
    /// "Paris" gives "pictures/icons/icon_city_paris_01".
    /// </summary>
    private static string Format(string picture, string id) => string.Format(CultureInfo.InvariantCulture, picture, id.ToLowerInvariant());

    private void ShowTokenTooltip() => ShowTooltip(_tokenButton, TooltipTokenKey);
    private void ShowEventcoinsTooltip() => ShowTooltip(_eventCoinsButton, TooltipEventCoinsKey);

    private void ShowTooltip(MAVROButton at, string key) => GenericTooltip.Tell(at.Transform, _tooltipContainer, key, TooltipArrowAnchor.TopCenter);
}
