/*
 * Lets the player pick the country to race for from a recycled scrolling list. PrepareShow sorts
 * the countries, makes this slice the list's provider and scrolls to the current one; the list
 * asks the provider methods for the number of rows, their template and their content. A tap goes
 * to the TopRun manager, after which the rows are refreshed from the profile's NextCountry.
 */
using MAVRO.App;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Engine.Animation;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Layout;
using MAVRO.UI.Common;
using MAVRO.UI.Slices;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.RoofRace;

/// <summary>For which country to race. A change counts from the next week on.</summary>
public sealed class ChangeTopRunCountrySlice : Slice, IRecycleScrollingProvider
{
    [Authored] private RichTextLocalized _currentCountryLabel;
    [Authored] private UIRecycleScrolling _recycleScrolling;
    [Authored] private ScrollListSnapping? _scrollListSnapping;
    [Authored] private TopRunCountryButtonWidget _topRunCountryButtonWidget;
    [Authored] private Transform _widgetRoot;

    /// <summary>Points at the rule when somebody changes their mind.</summary>
    [Authored] private ClipPlayer _warningAnimation;
    [Authored] private ImageLoader _selectedCountryIcon;

    /// <summary>In the order of the player's language.</summary>
    private string[] _countries = [];

    private static string CurrentCountry => AppManagers.TopRun.CurrentCountry;

    public override void PrepareShow()
    {
        base.PrepareShow();
        _currentCountryLabel.SetText(() => LocalizationHelper.GetCountryName(CurrentCountry));
        _selectedCountryIcon.Request(CountryPicture.NameOf(CurrentCountry), null);
        // Compares names by the rules of the player's language and without regard to case, so
        // accented letters fall where that language expects them.
        var byLanguage = StringComparer.Create(AppManagers.Localization.CurrentCulture, ignoreCase: true);
        _countries = [.. AppManagers.TopRun.TopRunData.Countries.OrderBy(LocalizationHelper.GetCountryName, byLanguage)];
        _recycleScrolling.SetProvider(this);
        _recycleScrolling.NotifyNewData(markDirty: true);
        // The slots need their places before one of them can be scrolled to, so the layout is run
        // now and not left for later.
        LayoutPass.RunNow(_recycleScrolling.SceneObject);
        // A current country that is not in the list gives index -1, hence no slot and no
        // scrolling.
        var slot = _recycleScrolling.RecycleScrollingSlots.ElementAtOrDefault(Array.IndexOf(_countries, CurrentCountry));
        if (slot?.Transform is Rect current) _scrollListSnapping.OrNull()?.ScrollToElement(current, 0);
    }

    public int GetNumberOfChildren(UIRecycleScrolling list) => _countries.Length;
    public Transform? GetElementParent(UIRecycleScrolling list, int index) => _widgetRoot;
    public UIRecycleScrollingElement? GetElementTemplate(UIRecycleScrolling list, int index) => _topRunCountryButtonWidget;

    public void BuildElement(UIRecycleScrollingElement element, int index)
    {
        // The cast holds because GetElementTemplate offers no other kind of row.
        var (row, country, next) = ((TopRunCountryButtonWidget)element, _countries[index], AppManagers.Profiles.Current.TopRun.NextCountry);
        // With A current and B wanted next, A is marked as the last selection and B as pending.
        // With nothing wanted, A is simply selected.
        var (isPending, isCurrent) = (!string.IsNullOrEmpty(next) && next != CurrentCountry, country == CurrentCountry);
        row.InitializeButton(LocalizationHelper.GetCountryName(country), country);
        row.SetCountrySprite(country);
        row.SetLastSelection(isPending && isCurrent);
        row.SetSelected(!isPending && isCurrent);
        row.SetPending(country == next);
        // Rows are reused, so the handler is taken off before it is put on; otherwise one tap
        // would be reported several times.
        row.OnClicked -= OnCountryPicked;
        row.OnClicked += OnCountryPicked;
    }

    private void OnCountryPicked(string country)
    {
        // The choice has to be set before the refresh, as the rows read it while they are built.
        AppManagers.TopRun.SetWantedCountry(country);
        _warningAnimation.Play();
        _recycleScrolling.RefreshElements();
    }
}
