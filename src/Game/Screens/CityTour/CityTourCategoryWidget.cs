/*
 * Builds the headings that part the city tour into sections, and the row that stands in when no
 * season runs. The base class fills label and sub-label from the category's setup; its heirs
 * extend Initialize, one with the reason why a section is empty, the other with the featured city
 * and the season's timer. Both call the base first, because it stores the setup that the label
 * functions read and may show a sub-label that is to be hidden afterwards. The no-season row needs
 * no setup: its button opens the store.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Challenges.Data;
using MAVRO.Content.Localization;
using MAVRO.Engine.UI.Layout;
using MAVRO.Track.Themes;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.CityTour;

/// <summary>Begins a section of the tour.</summary>
public abstract class CityTourCategoryWidget : Component
{
    [Authored] private RichTextLocalized _label, _subLabel;

    private ChallengeUiCategory _categorySetup = null!;

    /// <param name="isEmptyCategory">None of its challenges is on.</param>
    public virtual void Initialize(ChallengeUiCategory setup, bool isEmptyCategory)
    {
        _categorySetup = setup;
        // An empty label key leaves the label as the template has it, whereas a missing sub-label
        // hides its object.
        if (setup.Label.Length > 0) _label.SetText(GetLabelText);
        if (string.IsNullOrEmpty(setup.SubLabel)) HideSubLabel();
        else _subLabel.SetText(GetSubLabelText);
    }

    protected void HideSubLabel() => _subLabel.SceneObject.Active = false;

    private string GetLabelText() => AppManagers.Localization.GetString(_categorySetup.Label);
    private string GetSubLabelText() => AppManagers.Localization.GetString(_categorySetup.SubLabel);
}

/// <summary>A heading that also says why its section is empty, if it is.</summary>
public sealed class CityTourSectionWidget : CityTourCategoryWidget
{
    [Authored] private SceneObject _emptySectionContainer;
    [Authored] private RichTextLocalized _emptySectionText;

    public override void Initialize(ChallengeUiCategory setup, bool isEmptyCategory)
    {
        base.Initialize(setup, isEmptyCategory);
        _emptySectionContainer.Active = isEmptyCategory;
        // A section with challenges is done here. An empty one trades its sub-label for the
        // reason, so HideSubLabel has to run after the base, which may just have filled it.
        if (!isEmptyCategory) return;
        _emptySectionText.SetText(() => AppManagers.Localization.GetString(setup.EmptyLabel));
        HideSubLabel();
    }
}

/// <summary>The season's section: its city, its coins, and how long it lasts.</summary>
public sealed class CityTourHeaderWidget : CityTourCategoryWidget
{
    [Authored] private MAVROButton _infoButton;
    [Authored] private RichTextLocalized _cityNameText;
    [Authored] private UITimeIndicator _themeTimer;

    /// <summary>Out of season the row is lower without them.</summary>
    [Authored] private SceneObject _ecContainer, _seasonTimerContainer;
    [Authored] private LayoutElement _layoutElement;
    [Authored] private float _seasonTimerHeight;

    public override void Initialize(ChallengeUiCategory setup, bool isEmptyCategory)
    {
        base.Initialize(setup, isEmptyCategory);
        // The city is looked up once; the text function only fetches its name again, for instance
        // in another language.
        var city = ThemeSystem.Instance.GetFeaturedOrBuiltInCityID();
        _cityNameText.SetText(() => LocalizationHelper.GetCityName(city));
        // Both a missing hunt and an expired one fail this pattern and lead on to the lower row.
        if (AppManagers.SeasonHunt.CurrentSeasonHunt is { IsExpired: false } season)
        {
            _themeTimer.SetTargetTime(season.TimeSlot.EndTime);
            return;
        }
        _ecContainer.Active = _seasonTimerContainer.Active = false;
        // Takes from the present values, so Initialize may run only once per copy: from 200 with a
        // timer of 60 it leaves 140, and a second call would leave 80. CityTourSlice keeps to this
        // by making new copies on each refresh.
        _layoutElement.MinHeight -= _seasonTimerHeight;
        _layoutElement.PreferredHeight -= _seasonTimerHeight;
    }

    protected override void OnCreated() => _infoButton.OnClick.Add(static () => UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiSeasonHuntInfoPopupView, null));
}

/// <summary>The season is over: a new version of the game brings the next.</summary>
public sealed class CityTourNoSeasonSectionWidget : Component
{
    [Authored] private MAVROButton _updateAppButton;

    /// <summary>
    /// The method is bound to the store manager found at creation, so AppCore.Instance must be
    /// there by then.
    /// </summary>
    protected override void OnCreated() => _updateAppButton.OnClick.Add(AppCore.Instance.NativeStoreManager.OpenStore);
}
