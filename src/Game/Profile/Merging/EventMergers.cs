/*
 * Merges the live event parts of two copies of one profile: season hunt, word hunt, character hunt
 * and calendars. The result is written into source, while other gives values and, in places, its
 * own objects. The mergers share no state, but take the present season, the time and the word
 * length from the snapshot. They first settle which event or day counts, then compare progress
 * within it. Where a side is replaced and still needed afterwards, its old values are read before
 * the overwrite, so the order of steps matters.
 */
using MAVRO.LiveEvents.Calendars;
using MAVRO.LiveEvents.CharacterHunt;
using MAVRO.LiveEvents.SeasonHunt;
using MAVRO.LiveEvents.WordHunt;
using static MAVRO.Profile.Merging.Choice;

namespace MAVRO.Profile.Merging;

/// <summary>Only progress in the present season counts, and then the better one. A prize claimed on either side is claimed.</summary>
public sealed class SeasonHuntModelMerger : ModelMerger<SeasonHuntModel>
{
    protected override void MergeInner(SeasonHuntModel source, SeasonHuntModel other, MergeGameSnapshot gameSnapshot)
    {
        var season = gameSnapshot.CurrentSeasonHuntId;
        if (string.IsNullOrEmpty(season) || other.CurrentTimeSlotId != season) return;
        // Null means that source stands in another season, so its tokens and prizes are dropped.
        // Otherwise this keeps hold of the list as it was before the copy below may replace it.
        var ours = source.CurrentTimeSlotId == season ? source.Rewards ?? [] : null;
        if (ours == null || IsBetter(other, source))
        {
            (source.CollectedTokens, source.Rewards, source.ShownNewSeasonPopup) = (other.CollectedTokens, other.Rewards, other.ShownNewSeasonPopup);
            (source.CurrentTimeSlotId, source.LastUnlockedTierSeen) = (other.CurrentTimeSlotId, other.LastUnlockedTierSeen);
            source.HasClaimedFirstSeasonHuntReward = other.HasClaimedFirstSeasonHuntReward;
        }
        // The runs are added to the other side's count, not to our own. With 45 tokens here, 40
        // there and 10 new from runs, the result is 50.
        source.CollectedTokens = GetHighest(source.CollectedTokens, other.CollectedTokens + (int)source.GetNewFromRuns(season));
        // Both lists are walked, because the better side may lack a prize taken on the other. Were
        // ours read from source here, prizes taken before the copy would be lost.
        foreach (var taken in (ours ?? []).Concat(other.Rewards ?? []).Where(static reward => reward.IsTaken))
        {
            if (source.GetRewardForTier(taken.TierIndex) is not { } known) (source.Rewards ??= []).Add(taken); // its day had not come yet where the player was ahead
            else if (!known.IsTaken) (known.MainRewardsStatus, known.WasLost) = (taken.MainRewardsStatus, false);
        }
    }

    /// <summary>
    /// Tokens decide first, and the last claimed prize breaks a tie: at 30 tokens each, index 4
    /// beats index 2. A full tie is not better, so source stays.
    /// </summary>
    private static bool IsBetter(SeasonHuntModel a, SeasonHuntModel b) => a.CollectedTokens > b.CollectedTokens
        || a.CollectedTokens == b.CollectedTokens && a.GetLastRewardIndexWith(SeasonRewardStatus.Claimed) > b.GetLastRewardIndexWith(SeasonRewardStatus.Claimed);
}

/// <summary>Days played on two devices join to one streak where they touch. The letters are those of the later day.</summary>
public sealed class WordHuntModelMerger : ModelMerger<WordHuntModel>
{
    protected override void MergeInner(WordHuntModel source, WordHuntModel other, MergeGameSnapshot gameSnapshot)
    {
        // Both sides are taken as values before source changes, so the later steps still compare
        // the two copies as they came in.
        var (ours, theirs) = (Side.Of(source, gameSnapshot.DateTime.Date), Side.Of(other, gameSnapshot.DateTime.Date));
        // With both streaks alive the higher score wins, with both lapsed the letters decide, and
        // otherwise the living one wins. A tie goes to the other side.
        var takesTheirs = ours.IsActive == theirs.IsActive
            ? ours.IsActive ? theirs.Score >= ours.Score : theirs.Letters >= ours.Letters
            : theirs.IsActive;
        if (takesTheirs)
            (source.LastCheckedDate, source.CurrentStreak, source.CurrentLetterIndex) = (other.LastCheckedDate, other.CurrentStreak, other.CurrentLetterIndex);
        if (ours.IsActive && theirs.IsActive)
        {
            var day = GetNewest(ours.LastChecked, theirs.LastChecked);
            var (found, known) = (ours.LettersOn(day), theirs.LettersOn(day));
            // With a word of 6 letters, 3 known there and 4 new from runs, 7 is cut to 5. The
            // highest count already found is applied after the cut, so a finished word stays
            // finished.
            var together = Math.Min(known + (int)source.GetNewFromRuns($"{day:s}"), gameSnapshot.WordLength - 1); // the last one is left to find: it brings the prize
            (source.LastCheckedDate, source.CurrentLetterIndex) = (day, Math.Max(together, GetHighest(found, known)));
        }
        // Two living streaks were settled above, and two lapsed ones have nothing to carry on.
        if (ours.IsActive == theirs.IsActive) return;

        var (active, idle) = ours.IsActive ? (ours, theirs) : (theirs, ours);
        // Say the living streak is 3, last checked on the 10th, so it starts on the 7th. The
        // lapsed one is 2, last checked on the 6th, so it starts on the 4th. The gap is 1 day, and
        // the joined streak is 10 - 4 = 6. Overlapping streaks give a gap of zero or less and join
        // too.
        if ((active.StreakStart - idle.LastChecked).Days <= 1)
            source.CurrentStreak = GetHighest(source.CurrentStreak, (active.LastChecked - idle.StreakStart).Days);
    }

    private readonly record struct Side(DateTime LastChecked, DateTime StreakStart, bool IsActive, int Score, int Letters)
    {
        public int LettersOn(DateTime day) => LastChecked == day ? Letters : 0;

        public static Side Of(WordHuntModel model, DateTime today)
        {
            var streak = TimeSpan.FromDays(model.CurrentStreak);
            // A streak reaching back past the first possible date is cut there, since the
            // subtraction would throw.
            var start = model.LastCheckedDate - DateTime.MinValue > streak ? model.LastCheckedDate - streak : DateTime.MinValue;
            var isActive = (today - model.LastCheckedDate).Days <= 1;
            // The streak outweighs the letters as long as the letter index is below 100: streak 3
            // with letter 4 gives 304.
            var score = model.CurrentStreak * 100 + model.CurrentLetterIndex;
            return new(model.LastCheckedDate, start, isActive, score, model.CurrentLetterIndex);
        }
    }
}

/// <summary>
/// The later event wins, and within the same event the further progress, with ties going to the
/// other side. Word 2, letter 5 gives 205 and beats word 1, letter 9 with 109. Source is overridden
/// or left alone, without mixing fields.
/// </summary>
public sealed class CharacterHuntModelMerger : ModelMerger<CharacterHuntModel>
{
    protected override void MergeInner(CharacterHuntModel source, CharacterHuntModel other, MergeGameSnapshot gameSnapshot)
    {
        var isBetter = other.CurrentEventStart == source.CurrentEventStart
            ? ProgressOf(other) >= ProgressOf(source)
            : other.CurrentEventStart > source.CurrentEventStart;
        if (isBetter) source.OverrideWith(other);
    }

    private static int ProgressOf(CharacterHuntModel model) => model.CurrentWordIndex * 100 + model.CurrentLetterIndex;
}

/// <summary>A calendar that began anew replaces the older one. The same one takes what was claimed on either side, also where it went away with its last gift.</summary>
public sealed class CalendarModelMerger : ModelMerger<CalendarModel>
{
    protected override void MergeInner(CalendarModel source, CalendarModel other, MergeGameSnapshot gameSnapshot)
    {
        var now = gameSnapshot.DateTime;
        MergeOrKeepTrue(source.AssignedCalendars, other.AssignedCalendars);
        MergeOrKeepCustom(source.CalendarInstances, other.CalendarInstances, (ours, theirs) =>
        {
            // Equal start times mean the same calendar, so its claims are joined. Of two active
            // rolling ones the earlier start stays. Otherwise a later one replaces ours once it
            // has begun, and one still ahead is ignored.
            if (theirs.StartTime == ours.StartTime) MergeCalendarStates(ours, theirs);
            else if (IsFirstWeek(ours, now) && IsFirstWeek(theirs, now)) return theirs.StartTime < ours.StartTime ? theirs : ours;
            else if (theirs.StartTime > ours.StartTime && theirs.StartTime < now) return theirs;
            return ours;
        });
        // This comes after the instances are settled, so claims go into the calendar that was
        // kept. The start time must match too, or claims from an earlier round would mark the new
        // one.
        foreach (var gone in source.Away.Concat(other.Away ?? []))
            if (source.GetById(gone.CalendarID) is { } calendar && calendar.StartTime == gone.StartTime) MergeCalendarStates(calendar, gone);
    }

    /// <summary>It began with the player, not anew with each device: its last gift would never come.</summary>
    private static bool IsFirstWeek(CalendarInstanceData calendar, DateTime now) => calendar.Type == CalendarType.Rolling && calendar.IsActive(now);

    private static void MergeCalendarStates(CalendarInstanceData ours, CalendarInstanceData theirs)
    {
        ours.WatchedAdsCount = GetHighest(ours.WatchedAdsCount, theirs.WatchedAdsCount);
        ours.ShowRealDate |= theirs.ShowRealDate;
        ours.MarkAsSeen |= theirs.MarkAsSeen;
        // Unlike the flags above, this one stays set only if both sides have it.
        ours.ExpirationUnlockMegaReward &= theirs.ExpirationUnlockMegaReward;
        ours.TotalClaimsToUnlockMegaReward = GetHighest(ours.TotalClaimsToUnlockMegaReward, theirs.TotalClaimsToUnlockMegaReward);
        // Days are paired by position, which means nothing when the lists differ in length. The
        // big reward then stays as it is here too.
        if (ours.DailyRewardStates?.Count != theirs.DailyRewardStates?.Count) return;

        foreach (var (day, other) in (ours.DailyRewardStates ?? []).Zip(theirs.DailyRewardStates ?? []))
        {
            if (day.Rewards?.Count != other.Rewards?.Count) continue;
            // The status with the higher number wins, so the order of the enum values matters
            // here.
            day.Status = (CalendarRewardStatus)GetHighest((int)day.Status, (int)other.Status);
            day.ClaimDate = GetNewest(day.ClaimDate, other.ClaimDate);
            day.IsSpecial |= other.IsSpecial;
        }
        if (theirs.MegaRewardStatus > ours.MegaRewardStatus) (ours.MegaRewardStatus, ours.MegaReward) = (theirs.MegaRewardStatus, theirs.MegaReward);
    }
}
