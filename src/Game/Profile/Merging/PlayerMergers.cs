/*
 * Merges what describes the player rather than the game's progress: age and consent, settings,
 * statistics, identity, sync history and what was already seen. Each merger changes source in
 * place and works without the others. Statistics take the higher or newer value, while consent and
 * identity depend on which side's date is older. The sync history is a bounded list of sync ids.
 */
using MAVRO.Accounts.Identity;
using MAVRO.Accounts.Privacy;
using MAVRO.Profile.Models;
using static MAVRO.Profile.Merging.Choice;

namespace MAVRO.Profile.Merging;

/// <summary>Who said first how old they are is believed. A consent that was taken back here doesn't return with an older copy.</summary>
public sealed class DataConsentModelMerger : ModelMerger<DataConsentModel>
{
    protected override void MergeInner(DataConsentModel source, DataConsentModel other, MergeGameSnapshot gameSnapshot)
    {
        // A copy without a date or an age says nothing, and a later one loses. At equal dates the
        // other side is taken.
        if (other.RegistrationDate == DateTime.MinValue || other.Age == 0 || other.RegistrationDate > source.RegistrationDate) return;
        (source.Age, source.RegistrationDate) = (other.Age, other.RegistrationDate);
        // Age and date are already taken over at this point, so a refusal here holds back just the
        // consent and the tracking status.
        if (source.Consent == ConsentStatus.Refused) return;
        source.Consent = other.Consent;
        // A status of 0 on the other side does not overwrite ours.
        if (other.ATTAuthorizationStatus != 0) source.ATTAuthorizationStatus = other.ATTAuthorizationStatus;
    }
}

/// <summary>What is off on one device is off.</summary>
public sealed class SettingsModelMerger : ModelMerger<SettingsModel>
{
    protected override void MergeInner(SettingsModel source, SettingsModel other, MergeGameSnapshot gameSnapshot)
    {
        // Switches use a logical and, so one device with the music off turns it off on the merged
        // profile. Volumes go the other way and take the higher value.
        source.MusicEnabled &= other.MusicEnabled;
        source.SoundEnabled &= other.SoundEnabled;
        source.RemindersEnabled &= other.RemindersEnabled;
        source.TopRunFriendsVisible &= other.TopRunFriendsVisible;
        source.MusicVolume = GetHighest(source.MusicVolume, other.MusicVolume);
        source.SoundVolume = GetHighest(source.SoundVolume, other.SoundVolume);
        source.SelectedMusic = GetOther(source.SelectedMusic, other.SelectedMusic);
    }
}

/// <summary>
/// Values are compared and not added up, since both copies may hold the same runs: 100 here and 120
/// there give 120, not 220. As each field is taken by itself, the result may mix both sides.
/// </summary>
public sealed class UserStatsModelMerger : ModelMerger<UserStatsModel>
{
    protected override void MergeInner(UserStatsModel source, UserStatsModel other, MergeGameSnapshot gameSnapshot)
    {
        source.TotalRuns = GetHighest(source.TotalRuns, other.TotalRuns);
        source.TotalTimeInRuns = GetHighest(source.TotalTimeInRuns, other.TotalTimeInRuns);
        source.NumSessions = GetHighest(source.NumSessions, other.NumSessions);
        source.DaysPlayed = GetHighest(source.DaysPlayed, other.DaysPlayed);
        source.TotalIAPs = GetHighest(source.TotalIAPs, other.TotalIAPs);
        source.TotalIAPCurrencySpent = GetHighest(source.TotalIAPCurrencySpent, other.TotalIAPCurrencySpent);
        source.LastIAPTier = GetHighest(source.LastIAPTier, other.LastIAPTier);
        source.Highscore = GetHighest(source.Highscore.Value, other.Highscore.Value);
        source.LastStoredDailyLogin = GetNewest(source.LastStoredDailyLogin, other.LastStoredDailyLogin);
        source.LastDatePlayed = GetNewest(source.LastDatePlayed, other.LastDatePlayed);
        source.PrevDateLastPlayed = GetNewest(source.PrevDateLastPlayed, other.PrevDateLastPlayed);
        source.LastIAPDate = GetNewest(source.LastIAPDate, other.LastIAPDate);
    }
}

/// <summary>The older profile is the player's.</summary>
public sealed class IdentityModelMerger : ModelMerger<IdentityModel>
{
    protected override void MergeInner(IdentityModel source, IdentityModel other, MergeGameSnapshot gameSnapshot)
    {
        // The date and the id move together, so the id keeps its own creation date. Without an id
        // on the other side, or at equal dates, ours stay.
        if (!string.IsNullOrEmpty(other.ProfileID) && other.CreationDate < source.CreationDate)
            (source.CreationDate, source.ProfileID) = (other.CreationDate, other.ProfileID);
        (source.IsNewAccount, source.HasBeenMigratedFromDrakko) = (false, false);
        source.Name = GetOther(source.Name, other.Name);
        source.ProfilePictureUrl = GetOther(source.ProfilePictureUrl, other.ProfilePictureUrl);
    }
}

public sealed class CloudSyncModelMerger : ModelMerger<CloudSyncModel>
{
    /// <summary>
    /// The upper bound of the list of merged syncs, which would otherwise grow with each merge.
    /// </summary>
    private const int MostMerged = 20;

    protected override void MergeInner(CloudSyncModel source, CloudSyncModel other, MergeGameSnapshot gameSnapshot)
    {
        // The last sync is taken even when it is empty, but then the list below stays unchanged.
        source.LastSync = other.LastSync;
        // Union keeps the order and drops repeats, so our entries come first, then theirs, then
        // their last sync. TakeLast cuts from the front: 20 entries here and 2 new ones drop our
        // first 2. An id already known keeps its earlier place.
        if (!string.IsNullOrEmpty(other.LastSync)) source.Merged = [.. (source.Merged ?? []).Union([.. other.Merged ?? [], other.LastSync]).TakeLast(MostMerged)];
    }
}

public sealed class UISeenModelMerger : ModelMerger<UISeenModel>
{
    protected override void MergeInner(UISeenModel source, UISeenModel other, MergeGameSnapshot gameSnapshot)
    {
        source.UpdateAppViewLastSeen = GetNewest(source.UpdateAppViewLastSeen, other.UpdateAppViewLastSeen);
        source.LastSeenPopupTime = GetNewest(source.LastSeenPopupTime, other.LastSeenPopupTime);
        source.HasSeenFirstTimeWelcome |= other.HasSeenFirstTimeWelcome;
        MergeLists(source.FTUEPopupsSeen, other.FTUEPopupsSeen);
        MergeOrKeepNewest(source.ChallengesSeenData, other.ChallengesSeenData);
        MergeOrKeepTrue(source.LocalMailsSeen, other.LocalMailsSeen);
        MergeOrKeepNewest(source.LastSeenTooltipIds, other.LastSeenTooltipIds);
        // Counts take the higher side instead of the sum, so views known to both copies are not
        // counted twice.
        MergeOrKeepCustom(source.PopupSeenInfo, other.PopupSeenInfo, (ours, theirs) =>
        {
            ours.DailyTimesSeen = GetHighest(ours.DailyTimesSeen, theirs.DailyTimesSeen);
            ours.TotalTimesSeen = GetHighest(ours.TotalTimesSeen, theirs.TotalTimesSeen);
            ours.LastSeenTime = GetNewest(ours.LastSeenTime, theirs.LastSeenTime);
            return ours;
        });
        // Both times take the later side, so a promotion put off on one device stays put off after
        // the merge.
        MergeOrKeepCustom(source.PromotionsSeenInfo, other.PromotionsSeenInfo, (ours, theirs) =>
        {
            ours.NextShowTime = GetNewest(ours.NextShowTime, theirs.NextShowTime);
            ours.RemoveAtTime = GetNewest(ours.RemoveAtTime, theirs.RemoveAtTime);
            return ours;
        });
    }
}
