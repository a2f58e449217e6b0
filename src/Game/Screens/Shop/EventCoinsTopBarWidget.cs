/*
 * Heads the season's part of the shop with the city's name, a coin counter and the time left, and
 * opens an explanation on demand. SetRenderElements only stores the camera and the viewport
 * callback; RefreshWidget uses them, so it has to come afterwards. The refresh reports true
 * through that callback and then passes it to the viewport catcher, and CleanupElement reports
 * false.
 */
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Shop;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Screens.ItemVisuals;
using MAVRO.Screens.TopBar;
using MAVRO.Track.Themes;
using MAVRO.UI.Controls;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Shop;

/// <summary>Begins what the coins of a season buy: how many there are, and how long they are good for. Gone between two seasons.</summary>
public sealed class EventCoinsTopBarWidget : ShopWidget
{
    private const string CityKey = "ui.hunts.citySeason", EventCoinsKey = "ui.eventCoins.name", ExpireInKey = "ui.eventCoins.expireIn";

    [Authored] private EventCoinsMiniBar _ecMiniBar;
    [Authored] private MAVROButton _infoButton;
    [Authored] private RichTextLocalized _sectionTitle, _expireInText;

    /// <summary>The time with which the sentence ends.</summary>
    [Authored] private UITimeIndicator? _timeIndicator;

    /// <summary>Watches the counter: the card shows its last line longer.</summary>
    [Authored] private ViewportCatcher _viewportCatcher;

    private Action<bool>? _onViewportChange;
    private Camera? _camera;

    public override bool IsNothingAlone => true;

    /// <summary>
    /// Asks for both an active season and a known end, because RefreshWidget reads SeasonEnd.Value.
    /// </summary>
    public override bool ShouldShowWidget(ShopWidgetData? data) => AppManagers.SeasonHunt is { IsWithinActiveSeason: true, SeasonEnd: not null };

    public override void SetRenderElements(Camera? renderCamera, Transform? modelRoot, Camera? orthoCamera, Action<bool>? onViewportChange) =>
        (_camera, _onViewportChange) = (orthoCamera, onViewportChange);

    /// <summary>Cards exist only while they are in sight.</summary>
    public override void CleanupElement()
    {
        base.CleanupElement();
        _onViewportChange?.Invoke(false);
    }

    public override void RefreshWidget()
    {
        SceneObject.Active = ShouldShowWidget(ShopWidgetData);
        // Between seasons the header hides itself and stops here, before the end of the season is
        // read.
        if (!SceneObject.Active) return;
        // The city is read once, so the title keeps the city of this refresh even if its text
        // function runs later.
        var (texts, city) = (AppManagers.Localization, ThemeSystem.Instance.GetFeaturedOrBuiltInCityID());
        _sectionTitle.SetText(() => texts.FormatString(CityKey, texts.GetString("cities", city, "name")));
        _expireInText.SetText(() => texts.FormatString(ExpireInKey, texts.GetString(EventCoinsKey)));
        _ecMiniBar.Init(AppManagers.SeasonHunt.SeasonEnd!.Value);
        _timeIndicator.OrNull()?.SetTargetTime(AppManagers.SeasonHunt.SeasonEnd.Value);
        // True goes out before the catcher is set up. The catcher also gets the rect of a mask
        // above the header, or null if there is none.
        _onViewportChange?.Invoke(true);
        _viewportCatcher.SetRenderElements(_camera, _onViewportChange, SceneObject.GetAbove<RectMask>()?.Rect);
    }

    [Authored]
    public void ShowInfoPopup()
    {
        // The popup can be asked for when no season end is known; DateTime.MinValue is passed
        // then, a time long past, instead of failing on null.
        var end = AppManagers.SeasonHunt.SeasonEnd ?? DateTime.MinValue;
        var info = InfoPopupStateInfo.Build(EventCoinsKey, "pellor_full", end, "ui.eventCoinsInfoPopup.someItems",
        [
            new() { TextKey = "ui.eventCoins.aboutEventCoins_01", Icon = "pictures/icons/icon_info_globe" },
            new() { TextKey = "ui.eventCoins.aboutEventCoins_02", Icon = "pictures/icons/icon_info_bundle_rewards" },
            new() { TextKey = "ui.eventCoins.aboutEventCoins_03", Icon = "pictures/icons/icon_info_calendar" }
        ]);
        UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiInfoWithHeadlinePopupView, info);
    }

    protected override void OnEnabled() => Listen(_infoButton.OnClick, ShowInfoPopup);
}
