/*
 * Announces progress on an ad meter in a dropdown. ListenForNotices waits for the progress event
 * and queues a dropdown whose Initialize looks up the meter's count and target. SetText then
 * writes the message and the numbers, and runs the bar from the previous film to the present one.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Screens.Banners;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Films;

/// <summary>One more film counts toward a prize.</summary>
public sealed class AdMetersDropdown : Dropdown
{
    private const string adMeterWatchedLocalizationKey = "ui.adMeter.progressBar", adMeterRewardUnlockedLocalizationKey = "ui.adMeter.rewardUnlocked";

    [Authored] private RichTextLocalized _messageText;
    [Authored] private Label _progressionText;
    [Authored] private ProgressBar _progressBar;

    public void Initialize(string meterId)
    {
        _progressBar.Initialize();
        SetText(AppManagers.AdPlacements.GetCurrentMeterById(meterId), AppManagers.AdPlacements.GetAdsMeterData(meterId)?.AdsRequired ?? 0);
    }

    /// <summary>
    /// The message changes once current reaches total: 4 of 5 uses the progress text, 5 of 5 the
    /// unlocked text.
    /// </summary>
    public void SetText(int current, int total)
    {
        _messageText.SetText(() => AppManagers.Localization.GetString(current >= total ? adMeterRewardUnlockedLocalizationKey : adMeterWatchedLocalizationKey));
        _progressionText.Text = string.Format(CultureInfo.InvariantCulture, "{0}/{1}", current, total);
        // A meter without data arrives here with a total of 0, which the divisions below could not
        // take.
        if (total <= 0) return;
        // The bar first jumps to one film earlier and then moves on without the immediate flag, so
        // the gain can be seen. For 3 of 5 it is put at 0.4 and then sent to 0.6. Max keeps a
        // count of 0 from starting below zero.
        _progressBar.SetValueNormalized((float)Math.Max(0, current - 1) / total, updateImmediately: true);
        _progressBar.UpdateVisuals(updateImmediately: true);
        _progressBar.SetValueNormalized((float)current / total, updateImmediately: false);
        _progressBar.UpdateVisuals(updateImmediately: false);
    }

    /// <summary>A meter that was just emptied has nothing to say.</summary>
    protected internal override void ListenForNotices(DropdownPanel panel) => Listen(AppManagers.AdPlacements.OnAdMeterProgressUpdated, meter =>
    {
        // Just the meter's id is handed on; Initialize reads the count again when the dropdown is
        // set up.
        if (AppManagers.AdPlacements.GetCurrentMeterById(meter) > 0) panel.QueueDropdown(DropDownType, dropdown => ((AdMetersDropdown)dropdown).Initialize(meter));
    });
}
