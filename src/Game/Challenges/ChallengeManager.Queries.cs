/*
 * Answers questions about the built challenges for screens, popups and badges, mostly by filtering
 * the manager's instances. Some answers also draw on the game data, for order, set dates and
 * coming city lines, and on the profile's record of what the player has seen.
 * GetNextChallengeToShow combines all three to choose the next popup, and MarkChallengeFTUEAsSeen
 * records that an introduction was shown, so that the same start isn't introduced again.
 * Notifications are the other thing changed here; the challenges themselves are only read.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Challenges.Data;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Schedule;
using MAVRO.Notices.Badges;
using MAVRO.Profile.Models;

namespace MAVRO.Challenges;

/// <summary>What screens, popups and badges ask. A related challenge is fed by the runs of another one and shown with it, so it is no main one.</summary>
public partial class ChallengeManager
{
    /// <summary>
    /// Used only when there is no challenge data at all; otherwise the data's own number counts,
    /// even 0.
    /// </summary>
    private const int DefaultHoursBetweenPopups = 4;

    /// <summary>
    /// Looked up on each use, so it follows a change of the current profile.
    /// </summary>
    private static UISeenModel Seen => AppManagers.Profiles.Current.UISeen;

    /// <summary>
    /// A new list each time: callers may sort or filter it without touching the manager's
    /// dictionary, but the challenges in it are the shared ones.
    /// </summary>
    public List<ChallengeInstanceData> GetAllChallenges() => [.. ChallengeInstances.Values];
    public List<ChallengeInstanceData> GetCurrentChallenges() => GetAllChallenges();
    public List<ChallengeInstanceData> GetActiveChallenges() => GetAllChallenges().FindAll(IsRunning);
    public List<ChallengeInstanceData> GetMainChallenges() => GetAllChallenges().FindAll(challenge => !IsRelatedChallenge(challenge));

    /// <summary>Only those that the player may play.</summary>
    public List<ChallengeInstanceData> GetActiveMainChallenges() => GetMainChallenges().FindAll(challenge => IsRunning(challenge) && Access.DoesPlayerQualify(challenge));
    public List<ChallengeInstanceData> GetCurrentChallengesByKind(ChallengeKind kind) => GetAllChallenges().FindAll(challenge => challenge.Kind == kind);
    public bool IsRelatedChallenge(ChallengeInstanceData challenge) => IsRelatedChallenge(challenge.ChallengeID, out _);

    public bool IsRelatedChallenge(string? id, out ChallengeInstanceData? parent)
    {
        // The relation is stored only on the parent, so all instances are searched for one that
        // names this id. A null or empty id matches nothing, and if several parents name it, the
        // first found is returned.
        parent = ChallengeInstances.Values.FirstOrDefault(other => !string.IsNullOrEmpty(other.RelatedChallenge) && other.RelatedChallenge == id);
        return parent != null;
    }

    public ChallengeUIData? GetChallengeUIData(string? id) => GameDataManager.Instance.Challenges?.GetById(id)?.UI;
    /// <summary>
    /// Tries the end of the whole set first, then the end of the built challenge, then
    /// DateTime.MinValue, which callers can take as no date.
    /// </summary>
    public DateTime GetCurrentSetEndDate(string id) =>
        GameDataManager.Instance.Challenges?.GetById(id)?.GetChallengeSetForDate(Now)?.GetEndDate() ?? GetChallenge(id)?.EndDate ?? DateTime.MinValue;
    public void SortChallenges(List<ChallengeInstanceData> challenges) => challenges.Sort(CompareChallenges);

    /// <summary>As the game data puts them, then by name.</summary>
    public int CompareChallenges(ChallengeInstanceData one, ChallengeInstanceData other)
    {
        // A challenge without UI data sorts as order 0. The ordinal comparison of ids settles
        // ties, so the order doesn't depend on the dictionary or the language.
        var order = (GetChallengeUIData(one.ChallengeID)?.Order ?? 0).CompareTo(GetChallengeUIData(other.ChallengeID)?.Order ?? 0);
        return order != 0 ? order : string.CompareOrdinal(one.ChallengeID, other.ChallengeID);
    }

    /// <summary>
    /// Elite rewards count only once the challenge has stopped running, since they are paid at the
    /// end. For the related challenge, only its exclusive rewards are asked about.
    /// </summary>
    public bool HasUnclaimedExclusiveRewards(ChallengeInstanceData challenge) => challenge.HasUnclaimedExclusiveReward()
        || !IsRunning(challenge) && challenge.HasUnclaimedEliteReward()
        || GetChallenge(challenge.RelatedChallenge) is { } related && related.HasUnclaimedExclusiveReward();

    /// <summary>Also those of the related challenge.</summary>
    public List<RewardTierData> GetUnclaimedTiers(ChallengeInstanceData challenge) =>
        [.. challenge.RewardTiers.Concat(GetChallenge(challenge.RelatedChallenge)?.RewardTiers ?? []).Where(tier => tier.IsUnclaimed())];

    /// <summary>
    /// Without a related challenge, its half counts as done.
    /// </summary>
    public bool IsCompleteAndClaimed(ChallengeInstanceData challenge) => challenge.IsCompleteAndClaimed() && (GetChallenge(challenge.RelatedChallenge)?.IsCompleteAndClaimed() ?? true);
    public bool HasAnyActiveChallenge() => ChallengeInstances.Values.Any(IsRunning);

    /// <summary>-1 if nothing waits.</summary>
    public int GetFirstUnclaimedOrReadyChallengeIndex() =>
        ChallengeInstances.Values.Select(challenge => challenge.RewardTiers.FindIndex(tier => tier.IsUnclaimed())).FirstOrDefault(index => index >= 0, -1);

    /// <param name="built">Those that are new. Without any, those that the player hasn't looked at.</param>
    public void UpdateNewChallengeNotification(List<ChallengeInstanceData> built)
    {
        // Only the first of several new challenges is announced. The fallback leaves out those
        // that the player can't play.
        var news = built.Count > 0 ? built.GetRange(0, 1) : GetActiveChallenges().FindAll(challenge => !challenge.MarkAsSeen && Access.DoesPlayerQualify(challenge));
        foreach (var challenge in news)
            AppManagers.InGameNotifications.AddOrUpdateNotification(InGameNotificationsHelper.NewChallengeNotification, UINotificationType.Generic, challenge.EndDate, canBeSeen: true);
    }

    public void RemoveNewChallengeNotifications() =>
        AppManagers.InGameNotifications.RemoveNotification(InGameNotificationsHelper.NewChallengeNotification, UINotificationType.Generic);

    /// <summary>The player has looked at this one.</summary>
    public void RemoveNewChallengeAccessNotification(string id) =>
        AppManagers.InGameNotifications.RemoveNotification(InGameNotificationsHelper.NewChallengeAccessNotification(id), UINotificationType.Generic);

    /// <summary>
    /// Rewards to claim are enough alone. Otherwise the challenge must be unseen and its own access
    /// notification still active and unseen.
    /// </summary>
    public bool ShowNotificationsByChallenge(ChallengeInstanceData challenge) => challenge.HasClaimableRewards()
        || !challenge.MarkAsSeen && AppManagers.InGameNotifications.IsNotificationActive(InGameNotificationsHelper.NewChallengeAccessNotification(challenge.ChallengeID!), includeSeen: false);

    /// <summary>Once each time that it starts. Not for the everyday one.</summary>
    public bool ShouldShowChallengeFTUE(ChallengeInstanceData challenge) => CanBeIntroduced(challenge) && !Seen.HasSeenChallengeFTUE(challenge.ChallengeID!, challenge.StartDate);

    public void MarkChallengeFTUEAsSeen(ChallengeInstanceData challenge)
    {
        // The same condition as in ShouldShowChallengeFTUE, so nothing is recorded for a challenge
        // that would never be introduced. The start date is part of the record, and a new start
        // brings the introduction back.
        if (CanBeIntroduced(challenge)) Seen.MarkChallengeFTUEAsSeen(challenge.ChallengeID!, challenge.StartDate);
    }

    public ChallengeInstanceData? GetChallengeFromLastSeenPopup() => GetChallenge(Seen.LastChallengePopupSeen);

    /// <summary>What the popup about a new challenge should be about. They take turns, beginning after the last one.</summary>
    public ChallengeInstanceData? GetNextChallengeToShow()
    {
        // The everyday challenge is left out here, before the turns are worked out, so it never
        // takes up a place.
        var candidates = GetActiveMainChallenges().FindAll(challenge => !challenge.Default);
        SortChallenges(candidates);
        // With A, B and C and B shown last, this is 2, and the search goes C, A, B. If the last
        // one is no candidate any more, IndexOf gives -1 and the search begins at 0.
        var next = GetChallengeFromLastSeenPopup() is { } last ? candidates.IndexOf(last) + 1 : 0;
        var hours = GameDataManager.Instance.Challenges?.Common.MinHoursBetweenChallengesPopups ?? DefaultHoursBetweenPopups;
        return candidates.Skip(next).Concat(candidates.Take(next)).FirstOrDefault(IsDue);

        // The hours run from the challenge's own start, not from the last popup: with 4 hours, one
        // that began at 08:00 is due from 12:00.
        bool IsDue(ChallengeInstanceData challenge) =>
            !Seen.HasSeenChallengeFTUE(challenge.ChallengeID!, challenge.StartDate) && (Now - challenge.StartDate).TotalHours >= hours;
    }

    /// <summary>The next line to a city that opens to this player.</summary>
    /// <param name="start">When it does.</param>
    public ChallengeData? GetNextLine(out DateTime start)
    {
        var (now, profile) = (Now, AppManagers.Profiles.Current);
        (var next, start) = (default(ChallengeData), DateTime.MaxValue);
        foreach (var line in GameDataManager.Instance.Challenges?.Challenges ?? [])
        {
            if (line is not { Kind: ChallengeKind.City, ChallengeEnabled: true } || !RequirementsFactory.Validate(line.AccessRequirement, defaultValue: true)) continue;
            // Sets whose time slot is missing or of another type are skipped.
            foreach (var slot in line.SeasonChallengeSets.Select(set => set.TimeSlot).OfType<TimeSlotData>())
            {
                // A slot that is happening now is passed over in favour of its next occurrence.
                var opening = AppManagers.Scheduler.GetNextOccurrence(now, slot, profile, includeHappening: false).StartTime;
                // Strictly earlier, so of two lines that open at the same moment the first in the
                // game data stays.
                if (opening > now && opening < start) (next, start) = (line, opening);
            }
        }
        return next;
    }

    /// <summary>
    /// The check for an empty id is what lets callers use ChallengeID without a null check of their
    /// own.
    /// </summary>
    private bool CanBeIntroduced(ChallengeInstanceData challenge) =>
        !challenge.Default && IsRunning(challenge) && !string.IsNullOrEmpty(challenge.ChallengeID) && Access.DoesPlayerQualify(challenge);
}
