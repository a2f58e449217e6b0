/*
 * Writes the highest amounts of the event's mega and super mega jackpot entries into two labels.
 * Both lookups use EventId, so base.SetData has to run first.
 */
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Today;

/// <summary>How much there may be in a parcel today.</summary>
public sealed class JackpotDayPanel : DailyEventPanel
{
    [Authored] private Label _mysteryJackpotText, _superMysteryJackpotText;
    [Authored] private MAVROButton _checkButton;

    public override void SetData(string eventId)
    {
        base.SetData(eventId);
        ShowJackpots();
    }

    protected override void OnCreated() => _checkButton.OnClick.Add(static () => GameShortcut.Open(ShortcutLocation.Shop, null));

    private void ShowJackpots()
    {
        // Both entries must be found before either label is written: if one is missing, an error
        // is logged and both labels keep their text.
        if (AppManagers.LiveEvents.GetMegaJackpotRewardEntry(EventId) is not { } mega) EngineLog.Error("JackpotDayPanel : No loot table override found for mystery box.");
        else if (AppManagers.LiveEvents.GetSuperMegaJackpotRewardEntry(EventId) is not { } super) EngineLog.Error("JackpotDayPanel : No loot table override found for super mystery box.");
        else (_mysteryJackpotText.Text, _superMysteryJackpotText.Text) = (mega.Max.ToFormattedNumber(), super.Max.ToFormattedNumber());
    }
}
