/*
 * Names the live event that a courier or board belongs to. The public methods find the item, ask
 * for its main event and score multiplier, and pass both to Show, which stores them and sets the
 * label, help sign and visibility. GetEventName and HasLetter work from those stored values, so
 * they describe whatever was shown last. A tap opens the daily event popup only if that is the
 * event named.
 */
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Content.Localization;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Sources;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Collection;

/// <summary>Whether an event that only adds to the score is worth a name.</summary>
public enum NameVisibility { Default, ShowIfNotScoreBonusEvent }

/// <summary>The event that a courier or a board has to do with now.</summary>
public sealed class EventNameWidget : Component
{
    [Authored] private RichTextLocalized _label;

    /// <summary>For events that add to the score and have no name.</summary>
    [Authored] private string _defaultScoreBonusEventKey = "";
    [Authored] private SceneObject? _eventNameRoot;
    [Authored] private NameVisibility _nameVisibility = NameVisibility.ShowIfNotScoreBonusEvent;

    /// <summary>Tells that a tap explains the event.</summary>
    [Authored] private SceneObject? _helpSign;

    /// <summary>
    /// Empty when the item has no main event.
    /// </summary>
    private string _eventId = "";
    private bool _isScoreBonusEvent;

    /// <summary>The event of the day has a popup of its own.</summary>
    private bool HasLetter => AppManagers.LiveEvents.GetActiveDailyEvent()?.EventId == _eventId;

    public void ShowItemEventName(SkinnableItem item)
    {
        if (item is AvailableBoard board) ShowBoardEventName(board);
        else if (item is AvailableCharacter character) ShowCharacterEventName(character);
    }

    public void ShowCharacterEventName(string id)
    {
        // An id that isn't found leaves the label showing what it did before.
        if (AppManagers.Characters.GetCharacter(id) is { } character) ShowCharacterEventName(character);
    }

    public void ShowCharacterEventName(AvailableCharacter character)
    {
        // No event becomes an empty id, which still goes through Show, so the texts of the
        // previous item are replaced.
        var live = AppManagers.LiveEvents.GetMainEventForCharacter(character) ?? "";
        Show(live, AppManagers.ScoreMultiplier.GetCharacterEventMultiplierValue(character.ID, live));
    }

    public void ShowBoardEventName(string id)
    {
        if (AppManagers.Boards.GetBoard(id) is { } board) ShowBoardEventName(board);
    }

    public void ShowBoardEventName(AvailableBoard board)
    {
        var live = AppManagers.LiveEvents.GetMainEventForBoard(board) ?? "";
        Show(live, AppManagers.ScoreMultiplier.GetBoardEventMultiplierValue(board.ID, live));
    }

    [Authored]
    public void Explain()
    {
        // With no daily event running the comparison is between null and a string, so an item
        // without an event doesn't open the popup either.
        if (HasLetter) UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiDailyEventPopupView, null);
    }

    private void Show(string eventId, int multiplier)
    {
        (_eventId, _isScoreBonusEvent) = (eventId, multiplier > 0);
        // The method is handed over, not its result, and it reads the two fields; they must be set
        // before this line.
        _label.SetText(GetEventName);
        _helpSign.OrNull()?.Active = HasLetter;
        // With Default the root is shown in any case. With ShowIfNotScoreBonusEvent a multiplier
        // of 2 hides it and a multiplier of 0 shows it.
        if (_eventNameRoot.IsAlive()) _eventNameRoot.Active = _nameVisibility != NameVisibility.ShowIfNotScoreBonusEvent || !_isScoreBonusEvent;
    }

    private string GetEventName()
    {
        // An event's own name wins. Without one, an event that adds to the score gets the general
        // text, and anything else is logged as an error and leaves the label empty.
        if (AppManagers.LiveEvents.GetEventDisplayName(_eventId) is { Length: > 0 } name) return name;
        if (_isScoreBonusEvent) return AppManagers.Localization.GetString(_defaultScoreBonusEventKey);
        AppLegacyLoggers.Instance.UI.Error($"No event name found for {_eventId}.");
        return "";
    }
}
