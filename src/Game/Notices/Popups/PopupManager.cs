using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Content;
using MAVRO.Economy.Conditions;
using MAVRO.Profile.Models;
using MAVRO.UI.Root;

namespace MAVRO.Notices.Popups;

/// <summary>
/// Decides which popup may open by itself now, and remembers each that did. When is game data; what has to be checked at the moment, and how it opens, areas say themselves:
/// <c>AppManagers.Popups.Add(PopupType.Calendar, _ => HasCalendar, _ => OpenCalendar())</c>.
/// </summary>
public partial class PopupManager
{
    private readonly Dictionary<PopupType, Func<PopupPlacement, bool>> _customRequirements = [];
    private readonly Dictionary<PopupType, Action<PopupEntry>> _customOpeningLogic = [];

    private int _runsAtLastLetter = -1;

    public PopupManager() => RequirementsFactory.Add<RequirementShouldAskForRating>(RequirementType.ShouldAskForRating);

    /// <summary>What the screen that asked for a popup gave along, for the one that opens now.</summary>
    public object? ExtraData { get; private set; }

    /// <summary>Something came by itself since the last run. That is enough.</summary>
    public bool HasOpenedSinceRun => _runsAtLastLetter == AppManagers.Profiles.Current.Stats.TotalRuns;

    private static PopupData? Data => GameDataManager.Instance.Popups;
    private static UISeenModel Seen => AppManagers.Profiles.Current.UISeen;
    private static DateTime Now => AppCore.Time.ClientTime;

    public void Initialize()
    {
        AddOpenings();
        AppCore.Instance.UserAttribution.RegisterToAttributionReceived(OnAttributionReceived);
    }

    /// <param name="requirement">None: the game data alone decides.</param>
    /// <param name="open">None: the view of the entry.</param>
    public void Add(PopupType type, Func<PopupPlacement, bool>? requirement, Action<PopupEntry>? open)
    {
        if (requirement != null) _customRequirements[type] = requirement;
        if (open != null) _customOpeningLogic[type] = open;
    }

    public PopupCollection GetEligiblePopups(PopupPlacement placements)
    {
        if (Data is not { } data) return new();
        var popups = new PopupCollection(data.MaxPopupsPerTime);
        foreach (var placement in (ReadOnlySpan<PopupPlacement>)[PopupPlacement.Pre, PopupPlacement.Post, PopupPlacement.EndRun])
            if (placements.HasFlag(placement) && !IsTooEarly(data)) popups.Add(data.GetEntries(placement).Where(entry => IsEntryValid(entry, placement)), placement);
        return popups;
    }

    /// <summary>Whatever the rest is up to: only its own conditions count.</summary>
    public bool TryShowSpecific(PopupType type, PopupPlacement placement, object? extraData = null)
    {
        if (Data?.GetForType(type) is not { } entry || !IsEntryValid(entry, placement)) return false;
        entry.Placement = placement;
        Open(entry, extraData);
        return true;
    }

    /// <summary>Without asking. It counts as seen even if there turns out to be nothing to show.</summary>
    public void Open(PopupEntry entry, object? extraData = null)
    {
        UpdateSeenInfo(entry);
        NoteLetter();
        ExtraData = extraData;
        if (_customOpeningLogic.TryGetValue(entry.Type, out var open)) open(entry);
        else if (!string.IsNullOrEmpty(entry.ViewConfig)) UIManager.Instance?.NavigationManager.QueueNavigation(entry.ViewConfig, null);
    }

    /// <summary>One that isn't planned here has come by itself.</summary>
    public void NoteLetter() => _runsAtLastLetter = AppManagers.Profiles.Current.Stats.TotalRuns;

    public bool Validate(PopupPlacement placement, PopupType type) => !_customRequirements.TryGetValue(type, out var requirement) || requirement(placement);

    /// <summary>What may have an effect is asked last. A letter that the game doesn't have yet never comes.</summary>
    public bool IsEntryValid(PopupEntry entry, PopupPlacement placement) =>
        (string.IsNullOrEmpty(entry.ViewConfig) || GameContent.Library.Has("views/" + entry.ViewConfig))
        && RequirementsFactory.Validate(entry.Requirements, defaultValue: true) && CanSee(Seen.GetOrCreatePopupSeenInfo(entry.Type), entry, Now) && Validate(placement, entry.Type);

    public static bool CanSee(PopupSeenInfo seen, PopupEntry entry, DateTime now)
    {
        if (entry.TotalCap != 0 && seen.TotalTimesSeen >= entry.TotalCap) return false;
        if (entry.SessionCap != 0 && seen.SessionTimesSeen >= entry.SessionCap) return false;
        if (entry.DailyCap != 0 && seen.LastSeenTime.DayOfYear == now.DayOfYear && seen.DailyTimesSeen >= entry.DailyCap) return false;
        var minutes = (now - seen.LastSeenTime).TotalMinutes;
        return entry.PopupIntervalMinutes <= 0 || minutes <= 0 || minutes > entry.PopupIntervalMinutes; // a clock that was set back forbids nothing
    }

    /// <summary>For one that opened another way.</summary>
    public static void MarkAsSeen(PopupType type, bool updateTime, bool updateCounts) => Seen.MarkPopupAsSeen(Seen.GetOrCreatePopupSeenInfo(type), Now, updateTime, updateCounts);

    private static void UpdateSeenInfo(PopupEntry entry)
    {
        var info = Seen.GetOrCreatePopupSeenInfo(entry.Type);
        if (info.LastSeenTime.DayOfYear != Now.DayOfYear) info.DailyTimesSeen = 0;
        Seen.LastSeenPopupTime = Now;
        Seen.MarkPopupAsSeen(info, Now, updateTime: true, updateCounts: true);
    }

    private static bool IsTooEarly(PopupData data) => (Now - Seen.LastSeenPopupTime).TotalSeconds is > 0 and var seconds && seconds < data.PopupIntervalSeconds;
}
