/*
 * Leads the player through a set of characters, whose names are collected letter by letter.
 * ApplyEventData picks the event's progress and fills the set, and Refresh then copies the current
 * word, reward and end time into CharacterHuntInstance. A picked up letter raises the progress
 * event; the last letter of a name also pays the reward and moves on to the next character, as a
 * skip does without pay. The set and the event ID live here, while word and letter indexes live in
 * the profile's CharacterHuntModel, so Refresh needs a loaded profile.
 */
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Schedule;
using MAVRO.Economy.Sources;
using MAVRO.Economy.Wallet;
using MAVRO.Notices.Badges;

namespace MAVRO.LiveEvents.CharacterHunt;

/// <summary>While an event has a set of characters that got lost, their names lie on the track, one letter after the other and one character after the other.</summary>
public class CharacterHuntManager
{
    /// <summary>Midnight comes so much later elsewhere: who travels goes on with the same weekend.</summary>
    private static readonly TimeSpan _farthestZones = TimeSpan.FromHours(26);

    /// <summary>
    /// In the order of the hunt, fillers included. The word index in the model is a position in
    /// this list, so a change of order changes who is hunted.
    /// </summary>
    private readonly List<string> _huntSet = [];
    /// <summary>
    /// Null while no event has a hunt; the time status is then NotHappening.
    /// </summary>
    private string? _eventId;

    public CharacterHuntManager()
    {
        AdPlacementsManager.Deeds[AdPlacementOptionsId.SkipCharacterID.ToString()] = character =>
        {
            // The ad names its character, so one that ends after the hunt has moved on doesn't
            // skip the next character.
            if (IsCurrentHuntCharacter(character)) CharacterHuntCharacterSkipped();
        };
    }

    /// <summary>A letter was found.</summary>
    public ListenerList<Action> OnCharacterHuntProgress { get; } = new();

    /// <summary>A whole name was found.</summary>
    public ListenerList<Action> OnCharacterHuntCompleted { get; } = new();

    public CharacterHuntInstanceData CharacterHuntInstance { get; } = new();

    /// <summary>Who was found last since the program started.</summary>
    public string LastCharacterCompleted { get; private set; } = "";

    private static CharacterHuntData? Data => GameDataManager.Instance.Hunts?.CharacterHunt;
    private static CharacterHuntModel Model => AppManagers.Profiles.Current.CharacterHunt;

    /// <summary>None unless one is missing now.</summary>
    private string? Hunted => CharacterHuntInstance.HasCompletedHunt ? null : CharacterHuntInstance.CurrentWord;

    /// <summary>Only listens: there is no profile yet.</summary>
    public void Initialize()
    {
        GameDataManager.Instance.OnGameDataProcessed.Add(RefreshAll);
        AppManagers.Profiles.OnProfileLoaded.Add(_ => RefreshAll());
        AppManagers.Profiles.OnProfileMerged.Add(_ => RefreshAll());
    }

    /// <summary>No event has a hunt.</summary>
    public void ClearEventData()
    {
        // Progress in the model is left alone. Emptying the set is also what lets the next
        // ApplyEventData fill it again.
        _huntSet.Clear();
        _eventId = null;
    }

    /// <summary>An event that runs now brings these characters. Progress stays as long as it is the same weekend.</summary>
    public void ApplyEventData(CharacterSetSelectionData selection, TimeSlotStatus status, string eventId)
    {
        // SetEvent takes starts closer than this gap as the same event. A daily event that starts
        // a day later is 24 hours away, not less than 24, and begins anew; a longer one whose date
        // shifts by a day stays the same, as 24 is less than 26.
        var isDaily = status.EndTime - status.StartTime <= TimeSpan.FromDays(1);
        if (AppManagers.Profiles.Current != null) Model.SetEvent(status.StartTime.Date, isDaily ? TimeSpan.FromDays(1) : _farthestZones);
        // A set once filled stays until ClearEventData, even if another selection is passed in.
        if (_huntSet.Count == 0) FillHuntSet(selection);
        _eventId = eventId;
    }

    public void Refresh()
    {
        var hunt = CharacterHuntInstance;
        // Null when the set is empty or the index lies outside it. This has to be set before
        // Hunted is read below, which looks at the current word.
        hunt.CurrentWord = _huntSet.ElementAtOrDefault(Model.CurrentWordIndex);
        hunt.CurrentReward = Data?.Reward;
        hunt.NextWordTime = GetCharacterHuntTimeStatus().EndTime;
        if (Hunted is not { } character) return;
        var notification = InGameNotificationsHelper.CharacterNotification(character);
        AppManagers.InGameNotifications.AddOrUpdateNotification(notification, UINotificationType.Event, hunt.NextWordTime, canBeSeen: true);
    }

    /// <summary>When the hunt that runs now began and ends.</summary>
    public TimeSlotStatus GetCharacterHuntTimeStatus() => _eventId == null ? TimeSlotStatus.NotHappening : AppManagers.LiveEvents.GetTimeStatusForEvent(_eventId);
    public Currency? GetCharacterHuntSkipCost() => Data?.SkipCost;
    /// <summary>
    /// The list itself, not a copy: who changes it changes the hunt.
    /// </summary>
    public List<string> GetCharacterSet() => _huntSet;
    public bool IsCurrentHuntCharacter(string? character) => Hunted is { } hunted && hunted.Equals(character, StringComparison.OrdinalIgnoreCase);
    public void HandleCharacterHuntRewardClaimed() => Model.DequeueNextPendingCharacterReward();

    public void CharacterHuntLetterPickedUp()
    {
        // Kept now, because Hunted turns null as soon as the last letter is counted.
        if (Hunted is not { } character) return;
        Model.IncrementLetterIndex();
        // Read before the listeners run and before GoOn, which sets the letters back to 0 for the
        // next name.
        var isCompleted = CharacterHuntInstance.HasCompletedHunt;
        OnCharacterHuntProgress.Raise();
        if (!isCompleted) return;
        LastCharacterCompleted = character;
        AppManagers.Rewards.AddRewardToWallet(CharacterHuntInstance.CurrentReward, RewardOrigin.WeekendWordEvent, forceQueue: false);
        // Must come before GoOn, so that the index stored is that of the character just found and
        // not of the next one.
        Model.AddPendingCharacterRewards(Model.CurrentWordIndex);
        GoOn(character, wasCompleted: true);
        OnCharacterHuntCompleted.Raise();
        // By now GoOn has moved on, so this adds the next character. After the last of the set
        // nobody is hunted, and nothing is added.
        AddItemSources(addCharacter: true);
    }

    /// <summary>The player has paid for it.</summary>
    public void CharacterHuntCharacterSkipped()
    {
        if (CharacterHuntInstance.CurrentWord is not { } character) return;
        GoOn(character, wasCompleted: false);
        AddItemSources(addCharacter: true);
    }

    /// <param name="addCharacter">Menus show it at once.</param>
    public void AddItemSources(bool addCharacter)
    {
        // Nothing to add when no character is missing, so callers needn't check.
        if (Hunted is not { } character) return;
        var (source, eventId) = (ItemSource.LiveEvent_CharacterHunt, _eventId ?? "");
        AppManagers.Characters.AddSource(character, source, eventId);
        if (addCharacter) AppManagers.Characters.AddAvailableCharacter(character, CharacterOutfitIdentifier.DefaultCharacterOutfit, source, eventId);
    }

    private static void RemoveItemSources(string character)
    {
        AppManagers.Characters.RemoveSource(character, ItemSource.LiveEvent_CharacterHunt);
        AppManagers.Characters.RemoveAvailableCharacterIfEmpty(character, CharacterOutfitIdentifier.DefaultCharacterOutfit);
    }

    private void RefreshAll()
    {
        // Game data may be processed before a profile is loaded, and Refresh reads the profile's
        // model.
        if (AppManagers.Profiles.Current == null) return;
        Refresh();
        AddItemSources(addCharacter: false);
    }

    /// <summary>To the next one of the set.</summary>
    private void GoOn(string from, bool wasCompleted)
    {
        // The old notification and sources are removed by name, and Refresh comes last because it
        // reads the new index and puts up the next notification.
        Model.SetCompletedPreviousCharacter(wasCompleted);
        AppManagers.InGameNotifications.RemoveNotification(InGameNotificationsHelper.CharacterNotification(from), UINotificationType.Event);
        // The cap is the last position: in a set of 3 the index goes 0, 1, 2 and stays at 2, with
        // the letters kept.
        Model.IncrementWordIndex(_huntSet.Count - 1);
        RemoveItemSources(from);
        Refresh();
    }

    private void FillHuntSet(CharacterSetSelectionData selection)
    {
        // Without data, or with an unknown set, the list stays empty, and the next ApplyEventData
        // tries again.
        if (Data is not { } data || data.Sets.Find(set => set.ID == selection.Set) is not { } chosen) return;
        var (fillers, next) = (data.FillerSet?.Characters ?? [], Math.Max(selection.Index, 0));
        foreach (var character in chosen.Characters)
        {
            // Fillers are taken in turn, and the count goes on only at empty places. With fillers
            // A, B, C and index 2, the set X, empty, Y, empty becomes X, C, Y, A. Without fillers
            // the place is left out and the set gets shorter.
            if (!string.IsNullOrEmpty(character)) _huntSet.Add(character);
            else if (fillers.Length > 0) _huntSet.Add(fillers[next++ % fillers.Length]);
            else EngineLog.Error($"The set {chosen.ID} has an empty place, and nobody to take it");
        }
    }
}
