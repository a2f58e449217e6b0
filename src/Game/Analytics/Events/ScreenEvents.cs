/*
 * Builds the events for a change of screen and for a popup that opens or closes. Each Configure
 * empties its object, fills it in and returns the same object, so one instance can serve many
 * times and go straight to the logger. GetValidator lists the same keys with the type and nullness
 * each may have, so the two lists have to be changed together.
 */
using MAVRO.Analytics.Validation;
using MAVRO.App;
using MAVRO.UI.Navigation;

namespace MAVRO.Analytics.Events;

public sealed class ScreenShownEvent() : AnalyticsDataEvent("screen_shown")
{
    /// <summary>
    /// The first two name the screen that is shown, the rest the one that was left.
    /// </summary>
    public const string NextScreen = "next_screen", NextScreenData = "next_screen_data",
        PreviousScreen = "previous_screen", PreviousScreenData = "previous_screen_data", PreviousScreenTimeMS = "previous_screen_time_msec";

    public ScreenShownEvent Configure(string nextScreen, long previousScreenTime, string? nextScreenData, string? previousScreen)
    {
        Clear();
        AddParameter(NextScreen, nextScreen);
        AddParameter(PreviousScreenTimeMS, previousScreenTime);
        AddParameter(NextScreenData, nextScreenData);
        // Added even when null: the validator wants the key to be there but lets its value be
        // null.
        AddParameter(PreviousScreen, previousScreen);
        // Not passed in by the caller: it is the season's id as it stands when Configure runs, or
        // null.
        AddParameter(PreviousScreenData, AppManagers.SeasonHunt.GetSeasonIdIfExists());
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<string>(NextScreen)
        .AddMandatoryNonNull<long>(PreviousScreenTimeMS, new PropertyValidatorGreaterThan(0))
        .Add<string>(NextScreenData, isMandatory: true, mayBeNull: true)
        .Add<string>(PreviousScreen, isMandatory: true, mayBeNull: true)
        .Add<string>(PreviousScreenData, isMandatory: false, mayBeNull: true);
}

public sealed class PopupDisplayedEvent() : AnalyticsDataEvent("popup_displayed")
{
    /// <param name="view">The one on top.</param>
    public PopupDisplayedEvent Configure(string popupId, ViewConfig? view)
    {
        // Has to come before the details, or it would wipe them.
        Clear();
        AddParameter(PopupId, popupId);
        // Without a view this is null, which the validator doesn't allow, so a valid event needs a
        // view.
        AddParameter(ScreenNumber, view?.Name);
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<string>(PopupId)
        .AddMandatoryNonNull<string>(ScreenNumber);
}

public sealed class PopupClosedEvent() : AnalyticsDataEvent("popup_closed")
{
    /// <summary>
    /// Action is the key. The others are values for it, which callers pass to Configure.
    /// </summary>
    public const string ActionDismiss = "Dismiss", ActionClaim = "Claim", ActionTimedOut = "TimedOut", ActionDoubleUp = "DoubleUp", Action = "action";

    /// <param name="view">The one that the popup belongs to.</param>
    public PopupClosedEvent Configure(string popupId, ViewConfig? view, string action)
    {
        Clear();
        AddParameter(PopupId, popupId);
        AddParameter(ScreenNumber, view?.Name);
        AddParameter(Action, action);
        return this;
    }

    /// <summary>
    /// Checks only that the action is a text, not that it is one of the constants above.
    /// </summary>
    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<string>(PopupId).AddMandatoryNonNull<string>(ScreenNumber).AddMandatoryNonNull<string>(Action);
}
