/*
 * Remembers which popups, tooltips, promotions, mails, seasons and challenges were shown, by id or
 * type, together with times and counts where they matter. Methods that record something end with
 * NotifyChanges, which gets the model saved, and a few check first and skip it when nothing would
 * change. The GetOrCreate methods hand out entries for others to change, and MarkPopupAsSeen or
 * the caller then notifies. Most times are passed in by the caller.
 */
using MAVRO.Base.Json;
using MAVRO.Economy.Promotions;
using MAVRO.Notices.Popups;

namespace MAVRO.Profile.Models;

/// <summary>What the player has been shown, and when.</summary>
public sealed class UISeenModel : ModelBase
{
    public const string StaticIdentifier = "UISeen", FilePath = "ui_seen.json";
    private const int DaysToKeepPromotions = 14;

    [SerializedAs("updateAppViewLastSeen")] public DateTime UpdateAppViewLastSeen;
    [SerializedAs("ftuePopupsSeen")] public List<string> FTUEPopupsSeen = [];

    /// <summary>Popups whose gift was not taken, and after how many runs they come again.</summary>
    [SerializedAs("giftsLaidAside")] public Dictionary<string, int> GiftsLaidAside = [];
    [SerializedAs("hasSeenFirstTimeWelcome")] public bool HasSeenFirstTimeWelcome;
    [SerializedAs("lastSeenDailyEvent")] public string LastSeenDailyEvent = "";
    [SerializedAs("newSeasonPopupShownForID")] public string? LastSeasonShownId;
    [SerializedAs("lastChallengePopupSeen")] public string? LastChallengePopupSeen;
    [SerializedAs("localMailsSeen")] public Dictionary<string, bool> LocalMailsSeen = [];
    [SerializedAs("lastSeenTooltipIds")] public Dictionary<string, DateTime> LastSeenTooltipIds = [];
    [SerializedAs("popupSeenInfo")] public Dictionary<PopupType, PopupSeenInfo> PopupSeenInfo = [];
    [SerializedAs("lastSeenPopupTime")] public DateTime LastSeenPopupTime;
    [SerializedAs("promotionsSeenInfo")] public Dictionary<string, PromotionSeenInfo> PromotionsSeenInfo = [];
    [SerializedAs("challengesSeenData")] public Dictionary<string, DateTime> ChallengesSeenData = [];
    [SerializedAs("crossPromotionsSeen")] public Dictionary<string, PopupSeenInfo> CrossPromotionsPopupSeen = [];

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    public void UpdateAppUpdatedViewLastSeen()
    {
        UpdateAppViewLastSeen = DateTime.UtcNow;
        NotifyChanges();
    }

    public bool HasBeenSeen(string ftuePopupId) => FTUEPopupsSeen.Contains(ftuePopupId);

    /// <summary>
    /// The check keeps each id in the list once, and a repeated call causes no save.
    /// </summary>
    public void AddFTUEPopup(string id)
    {
        if (HasBeenSeen(id)) return;
        FTUEPopupsSeen.Add(id);
        NotifyChanges();
    }

    public void LayGiftAside(string id, int untilRun)
    {
        GiftsLaidAside[id] = untilRun;
        NotifyChanges();
    }

    public void AddSeenLocalMail(string id)
    {
        // Used as a set: the key matters, and marking a mail twice leaves one entry.
        LocalMailsSeen[id] = true;
        NotifyChanges();
    }

    public void MarkFirstTimeWelcome()
    {
        HasSeenFirstTimeWelcome = true;
        NotifyChanges();
    }

    public void SetLastSeenSeason(string seasonId)
    {
        LastSeasonShownId = seasonId;
        NotifyChanges();
    }

    public void SetLastSeenDailyEvent(string value)
    {
        LastSeenDailyEvent = value;
        NotifyChanges();
    }

    /// <summary>
    /// Keeps one id, not a history: after A and then B, this field no longer tells that A was
    /// shown.
    /// </summary>
    public void MarkChallengePopupAsSeen(string challengeId)
    {
        LastChallengePopupSeen = challengeId;
        NotifyChanges();
    }

    public void MarkTooltipAsSeen(string tooltipId, DateTime nowTime)
    {
        LastSeenTooltipIds[tooltipId] = nowTime;
        NotifyChanges();
    }

    /// <summary>A challenge that starts anew is shown anew.</summary>
    public bool HasSeenChallengeFTUE(string challengeId, DateTime startDate) => ChallengesSeenData.TryGetValue(challengeId, out var seen) && seen == startDate;

    /// <summary>
    /// Holds one start date for each challenge. If day 1 is stored and the challenge starts again
    /// on day 8, the dates differ and day 8 replaces day 1; a second call with day 8 returns early.
    /// </summary>
    public void MarkChallengeFTUEAsSeen(string challengeId, DateTime startDate)
    {
        if (HasSeenChallengeFTUE(challengeId, startDate)) return;
        ChallengesSeenData[challengeId] = startDate;
        NotifyChanges();
    }

    /// <summary>
    /// Asking can add an entry, but doesn't mark the model dirty. Whoever changes the entry has to
    /// notify.
    /// </summary>
    public PopupSeenInfo GetOrCreatePopupSeenInfo(PopupType type) => GetOrCreate(PopupSeenInfo, type);
    public PromotionSeenInfo GetOrCreatePromotionSeenInfo(string key) => GetOrCreate(PromotionsSeenInfo, key);
    public PopupSeenInfo GetOrCreateCrossPromotionPopupSeenInfo(string key) => GetOrCreate(CrossPromotionsPopupSeen, key);

    /// <summary>
    /// Each call moves both times, counted from nowTime: a cooldown of 3600 allows the next showing
    /// after one hour, and the entry may be removed after 14 days.
    /// </summary>
    public PromotionSeenInfo CreateOrUpdatePromotionSeenInfo(string key, DateTime nowTime, double cooldownSeconds)
    {
        var info = GetOrCreatePromotionSeenInfo(key);
        (info.NextShowTime, info.RemoveAtTime) = (nowTime.AddSeconds(cooldownSeconds), nowTime.AddDays(DaysToKeepPromotions));
        NotifyChanges();
        return info;
    }

    public void ClearOldPromotionSeenInfos(DateTime nowTime)
    {
        var count = PromotionsSeenInfo.Count;
        // Removing inside the loop relies on Dictionary.Remove leaving the enumerator valid, as it
        // does in modern .NET. Adding a key here would make the next step throw.
        foreach (var (key, info) in PromotionsSeenInfo)
            if (info.RemoveAtTime < nowTime) PromotionsSeenInfo.Remove(key);
        // The count can only have shrunk, so a smaller one means that something was removed and
        // has to be saved.
        if (PromotionsSeenInfo.Count < count) NotifyChanges();
    }

    /// <summary>
    /// Takes the entry and not its key, so it serves ordinary popups and cross promotions alike.
    /// The entry has to come from one of the maps here, or the change isn't saved with the model.
    /// The three counts rise together, and LastSeenPopupTime stays as it is.
    /// </summary>
    public void MarkPopupAsSeen(PopupSeenInfo info, DateTime time, bool updateTime, bool updateCounts)
    {
        if (updateTime) info.LastSeenTime = time;
        if (updateCounts)
        {
            info.TotalTimesSeen++;
            info.DailyTimesSeen++;
            info.SessionTimesSeen++;
        }
        NotifyChanges();
    }

    /// <summary>As if it had never opened: it may come at once.</summary>
    public void ForgetPopup(PopupType type)
    {
        PopupSeenInfo.Remove(type);
        // This time belongs to no single type, so removing the entry alone would leave it
        // standing.
        LastSeenPopupTime = default;
        NotifyChanges();
    }

    private static TValue GetOrCreate<TKey, TValue>(Dictionary<TKey, TValue> map, TKey key) where TKey : notnull where TValue : new()
    {
        // A new entry goes into the map before it is returned, so the next call with that key
        // finds it.
        if (!map.TryGetValue(key, out var known)) map[key] = known = new();
        return known;
    }
}
