/*
 * Answers what a calendar's days and last gift hold for this player and what a missed day costs,
 * and hands the gifts out. Data holds the calendars as configured, Model the player's own
 * instances; prices and the film limit come from Data even for a calendar already running. The
 * last gift is worked out anew at each question from what the player owns, until ClaimMegaReward
 * writes the given one back. Both claim methods check first, then give, store what was given,
 * change the state through Model, and only then show, log and tell listeners.
 */
using MAVRO.Analytics.Features;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base.Chance;
using MAVRO.Base.Logging;
using MAVRO.Content.Localization;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.UI.Schemas;

namespace MAVRO.LiveEvents.Calendars;

// What is in a day, and who gets it.
public partial class CalendarManager
{
    /// <summary>All that was in a day has been shown.</summary>
    public ListenerList<Action> OnRegularRewardClaimed { get; } = new();
    public ListenerList<Action> OnMegaRewardClaimed { get; } = new();

    /// <summary>The first that still has something to give.</summary>
    public CalendarInstanceData? GetActiveCalendar() => Model.CalendarInstances.Values.FirstOrDefault(calendar => !calendar.IsCompleted);
    public CalendarInstanceData? GetCalendar(string? id) => Model.GetById(id);

    /// <summary>It is on, but a newcomer's own week comes first.</summary>
    public bool IsAnotherWaiting(DateTime now) => Array.Exists(Data?.Calendars ?? [], calendar => calendar is { Enabled: true, Type: CalendarType.Static }
        && !Model.AssignedCalendars.ContainsKey(calendar.ID) && calendar.LocalStartTime <= now && now.Date < calendar.LocalStartTime.Date.AddDays(calendar.DurationDays));

    /// <summary>
    /// A calendar that starts at exactly the given moment is no longer in the future. Without data
    /// the list is empty.
    /// </summary>
    public List<CalendarData> GetFutureCalendars(DateTime time) => [.. (Data?.Calendars ?? []).Where(calendar => calendar.LocalStartTime > time)];

    /// <summary>
    /// The list is new but holds the calendar's own day objects, so changing a day changes the
    /// calendar. A null calendar gives an empty list.
    /// </summary>
    public static List<CalendarRewardStateData> GetDailyRewardsWithState(CalendarInstanceData? calendar, CalendarRewardStatus status) =>
        calendar?.DailyRewardStates.FindAll(day => day.Status == status) ?? [];
    public List<CalendarRewardStateData> GetUnclaimedDailyRewards(string id) => GetUnclaimedDailyRewards(GetCalendar(id));
    public List<CalendarRewardStateData> GetUnclaimedDailyRewards(CalendarInstanceData? calendar) => GetDailyRewardsWithState(calendar, CalendarRewardStatus.Unclaimed);
    public List<CalendarRewardStateData> GetLockedDailyRewards(CalendarInstanceData? calendar) => GetDailyRewardsWithState(calendar, CalendarRewardStatus.Locked);

    /// <summary>True, too, where there is none.</summary>
    public bool IsMegaRewardUnclaimed(CalendarInstanceData calendar) => calendar.MegaReward == null || calendar.HasUnclaimedMegaReward;
    /// <summary>
    /// Only an unclaimed gift of today makes this false: it is true as well where today has no gift
    /// or a locked one.
    /// </summary>
    public bool IsDailyGiftCollected(CalendarInstanceData calendar) => !GetUnclaimedDailyRewards(calendar).Exists(day => day.IsDailyGift(Now));

    /// <summary>-1 where today has none.</summary>
    public int GetDailyGiftIndex(CalendarInstanceData calendar) => calendar.DailyRewardStates.Find(day => day.IsDailyGift(Now))?.Index ?? -1;

    /// <summary>Days in a row, back from today, that the player has left lying.</summary>
    public int UnclaimedRewardsStreak(CalendarInstanceData calendar, bool includeDailyGift)
    {
        var today = GetDailyGiftIndex(calendar);
        if (today < 0) return 0;
        // The days before last are walked by index, which works because a day's Index is its place
        // in the list.
        var (last, days) = (Math.Max(0, includeDailyGift ? today : today - 1), calendar.DailyRewardStates);
        var day = last;
        while (day >= 0 && days[day].Status == CalendarRewardStatus.Unclaimed) day--;
        // The loop stops one before the streak. With today at 4, left out, and days 3 and 2
        // unclaimed but 1 claimed, last is 3, day ends at 1 and the result is 2. If all are
        // unclaimed day ends at -1, which counts day 0 too.
        return last - day;
    }

    /// <summary>Today's gift costs nothing. Another day costs currency, and may cost a film instead.</summary>
    public List<Currency> GetUnclaimedRewardCost(CalendarInstanceData calendar, int index)
    {
        // A free gift is one blank Currency, not an empty list: an empty list means that there is
        // no way to pay for the day.
        if (calendar.DailyRewardStates[index].IsDailyGift(Now)) return [new()];
        var (costs, data) = (new List<Currency>(), Data?.GetById(calendar.CalendarID ?? ""));
        if (data?.PastRewardClaimCost is { } price) costs.Add(price);
        // The film is offered beside the price, not instead of it, and only while both the
        // calendar's own limit and the placement's cap allow one more. A cap of 3 with 1 watched
        // leaves 2; the default of -1 is never above 0.
        if (data?.PastRewardAdsCost is { } film && GetFilmsLeft(calendar) > 0 && !AppManagers.AdPlacements.IsAdPlacementCapped(film.AdPlacement ?? ""))
            costs.Add(film);
        return costs;
    }

    /// <summary>So many missed days may still be had for a film.</summary>
    public int GetFilmsLeft(CalendarInstanceData calendar) => (Data?.GetById(calendar.CalendarID ?? "")?.AdsClaimCap ?? 0) - calendar.WatchedAdsCount;

    /// <summary>
    /// Gives one item for each entry, in the same order, as things stand at the time of the call.
    /// </summary>
    public List<RewardItemData> GetValidRewards(IEnumerable<RewardWithFallback> rewards) => [.. rewards.Select(AppManagers.Rewards.GetAvailableReward)];

    /// <summary>The first of them that the player doesn't have.</summary>
    public RewardItemData? ResolveMegaReward(PoolRewardWithFallback? pool) => Array.Find(pool?.MainRewardPool ?? [], reward => reward switch
    {
        { IsCharacter: true } => !AppManagers.Characters.IsOwned(reward.ID!),
        { IsBoard: true } => !AppManagers.Boards.IsOwned(reward.ID!),
        _ => false
    }) ?? pool?.FallbackReward;

    /// <summary>
    /// Names the gift that the player would get now, so the text can change when they come to own
    /// something from the pool. Kinds without an arm of their own fall to the last one.
    /// </summary>
    public string GetMegaRewardNameLocalized(CalendarInstanceData calendar) => ResolveMegaReward(calendar.MegaReward) switch
    {
        null => "",
        { IsCharacter: true } reward => GetName(reward.GetCharacterOutfitId()),
        { IsBoard: true } reward => GetName(reward.GetBoardUpgradeId()),
        { IsCurrency: true } reward => LocalizationHelper.GetCurrencyRewardText(reward.GetCurrencyType(), reward.Value),
        var reward => LocalizationHelper.GetReviveBonusName(reward)
    };

    /// <summary>
    /// Whether it is today's gift matters only while it is unclaimed: that tells today's from a
    /// missed one.
    /// </summary>
    public static SkinState GetSkinStateFromStatus(CalendarRewardStatus status, bool isDailyGift) => status switch
    {
        CalendarRewardStatus.Locked => SkinState.Locked,
        CalendarRewardStatus.Unclaimed => isDailyGift ? SkinState.Current : SkinState.Past,
        CalendarRewardStatus.Claimed => SkinState.Owned,
        _ => SkinState.None
    };

    /// <summary>
    /// Unlike a day, a locked last gift shows as in progress, and an unclaimed one as ready to
    /// collect.
    /// </summary>
    public static SkinState GetMegaRewardSkinStateFromStatus(CalendarRewardStatus status) => status switch
    {
        CalendarRewardStatus.Locked => SkinState.InProgress,
        CalendarRewardStatus.Unclaimed => SkinState.Collect,
        CalendarRewardStatus.Claimed => SkinState.Owned,
        _ => SkinState.None
    };

    /// <summary>The calendar's last gift is this one.</summary>
    public bool CheckRewardCharacter(string character, string? outfit, out CalendarInstanceData? calendar) =>
        IsMegaReward(reward => reward.IsCharacter && reward.GetCharacterOutfitId().Equals(new CharacterOutfitIdentifier(character, outfit)), out calendar);

    /// <inheritdoc cref="CheckRewardCharacter"/>
    public bool CheckRewardBoard(string board, string? upgrade, out CalendarInstanceData? calendar) =>
        IsMegaReward(reward => reward.IsBoard && reward.GetBoardUpgradeId().Equals(new BoardUpgradeIdentifier(board, upgrade)), out calendar);
    public bool IsCalendarRewardBoard(string boardId, string? upgradeId, out CalendarInstanceData? calendar) => CheckRewardBoard(boardId, upgradeId, out calendar);

    public bool IsCalendarRewardBoard(string boardId, out CalendarInstanceData? calendar)
    {
        // Splits the single id into board and upgrade, so that both are compared as in the other
        // overload.
        var id = BoardUpgradeIdentifier.FromID(boardId);
        return CheckRewardBoard(id.Board!, id.Upgrade, out calendar);
    }

    /// <summary>Of a missed day, the price has been paid.</summary>
    public void ClaimDailyGift(CalendarInstanceData calendar, int index, CalendarClaimMethod claimMethod)
    {
        // An index outside the list gives null and ends here quietly, as does a locked or claimed
        // day. So a second call for the same day gives nothing.
        if (calendar.DailyRewardStates.ElementAtOrDefault(index) is not { Status: CalendarRewardStatus.Unclaimed } day) return;
        // Worked out in full before the first reward is added, so that what is given, stored and
        // shown is the same list, even if adding one changes what is available.
        var rewards = GetValidRewards(day.Rewards);
        foreach (var reward in rewards) AppManagers.Rewards.AddReward(reward, RewardOrigin.Calendar);
        day.Rewards = [.. rewards.Select(static given => new RewardWithFallback { Reward = given, FallbackReward = given })]; // who asks now would hear what is given to those who have it
        Model.SetRegularRewardState(calendar, day.Index, CalendarRewardStatus.Claimed, Now);
        // Lowers what GetFilmsLeft returns; days taken for currency or on time don't count.
        if (claimMethod == CalendarClaimMethod.LateAds) Model.IncreaseWatchedAdsCount(calendar);
        Show(rewards, () => OnRegularRewardClaimed.Raise());
        AppManagers.Analytics.LogEvent(CalendarSharedEvent.AsClaim(calendar, claimMethod, index));
        // Raised without waiting for the reward views, unlike OnRegularRewardClaimed, which is
        // passed along as their follow-up.
        OnCalendarUpdate.Raise();
    }

    public void ClaimMegaReward(CalendarInstanceData calendar)
    {
        // Needs an unclaimed status and enough claimed days, and for some calendars that they
        // still run. The reward is null when the pool has nothing left and no fallback.
        if (!calendar.CanCollectMegaReward || ResolveMegaReward(calendar.MegaReward) is not { } reward)
        {
            AppLegacyLoggers.Instance.UI.Error(" You are attempting to claim a mega-reward before reaching the regular reward claims streak OR is still in a locked status. This shouldn't happen");
            return;
        }
        AppManagers.Rewards.AddReward(reward, RewardOrigin.Calendar);
        calendar.MegaReward = new() { FallbackReward = reward }; // who asks now would hear of the next in the pool
        Model.SetMegaRewardState(calendar, CalendarRewardStatus.Claimed);
        Show([reward], () => OnMegaRewardClaimed.Raise());
        AppManagers.Analytics.LogEvent(CalendarSharedEvent.AsMegaRewardClaim(calendar, CalendarClaimMethod.Regular));
        // Must follow the change of state, since claiming takes the extra wait off
        // DeactivationDate. With an end at 0:00 and a wait of 3600 seconds, a claim at 0:30 moves
        // that date from 1:00 back to 0:00, so the calendar is now over.
        if (calendar.ShouldDeactivate(Now)) ProcessCalendars(); // only this gift kept it: the next calendar has one for today
        else OnCalendarUpdate.Raise();
    }

    /// <summary>
    /// The default outfit goes by the character's name; Outfit is read only for the others.
    /// </summary>
    private static string GetName(CharacterOutfitIdentifier who) =>
        who.IsDefault ? LocalizationHelper.GetCharacterName(who.Character!) : LocalizationHelper.GetOutfitName(who.Character!, who.Outfit!);

    private static string GetName(BoardUpgradeIdentifier board) =>
        board.IsDefault ? LocalizationHelper.GetBoardName(board.Board!) : LocalizationHelper.GetBoardAndPowerFormatted(board);

    private static void Show(IReadOnlyList<RewardItemData> rewards, Action onShown) =>
        RewardViewSystem.ShowThen(views => views?.ShowMultipleRewardViews(rewards, RewardPlacement.Default), then: onShown);

    private static List<CalendarRewardStateData> BuildDrawnRewards(CalendarData data, DateTime start, DateTime end, DateTime now)
    {
        // Without the table there are no days at all: the caller gets an empty list and the log a
        // warning.
        if (GameDataManager.Instance.LootTables?.GetLootTableData(data.LootTableId!) is not { } table)
        {
            AppLegacyLoggers.Instance.Meta.Warning($" Calendar {data.ID} - Attempt to build rewards from lootTable without and id defined nor reward list- Check game data");
            return [];
        }
        // Days count from 0 here, so the first falls on the start itself.
        return [.. Enumerable.Range(0, data.DurationDays).Select(Draw)];

        // A day is open once its date has come, while the calendar runs. Started on the 1st at
        // midnight, at noon on the 3rd days 0 to 2 are open and day 3 is not.
        bool IsOpen(DateTime date) => start <= now && now <= end && date <= now;
        CalendarRewardStateData Draw(int day) =>
            MakeDay(day, [GetCalendarRewardFromLootTable(table, day)], data.LocalStartTime.AddDays(day), IsOpen, isSpecial: false);
    }

    /// <summary>The same all day long, however often one asks.</summary>
    private static RewardWithFallback GetCalendarRewardFromLootTable(LootTableData table, int index)
    {
        // A new generator with today's number as its seed at each call: days differ by index
        // alone, and tomorrow the same index may draw something else.
        var (random, rewards) = (new MavroRandom(AppCore.Time.ClientUnixToday), AppManagers.Rewards);
        var reward = rewards.GetSeededRewardItemFromLootTable(table, random, index);
        // Uses the fallback behaviour at the day's own place, or the first when the list is too
        // short or missing: with 3 of them, day 2 uses 2 and day 3 uses 0.
        var fallback = rewards.GetFallbackRewardFromLootTable(table, random, index < table.FallbackBehaviours?.Length ? index : 0);
        return new() { Reward = reward, FallbackReward = fallback == null ? null : rewards.GetRewardFromEntry(table, fallback) };
    }

    /// <summary>
    /// Sets calendar to the active one before the gift is tested, so it can be filled in although
    /// the answer is false. Go by the result, not by whether calendar is null.
    /// </summary>
    private bool IsMegaReward(Predicate<RewardItemData> isMeant, out CalendarInstanceData? calendar) =>
        (calendar = GetActiveCalendar()) != null && ResolveMegaReward(calendar.MegaReward) is { } reward && isMeant(reward);
}
