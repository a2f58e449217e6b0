/*
 * Pins the exact name, keys, values and order of the analytics events that features, adverts,
 * promo codes and runs send. Each test builds events from small fixtures and hands them with their
 * expected text to Check, which flattens an event into one line and also runs it through its own
 * validator. Season, city, game number and score multiplier come from the shared game state that
 * WallClock and Household set up, so both must be in place before an event is built.
 */
using MAVRO.Analytics.Events;
using MAVRO.Analytics.Features;
using MAVRO.Analytics.Runs;
using MAVRO.App;
using MAVRO.Challenges.Data;
using MAVRO.Challenges.TopRun;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.Game.Tests.Economy;
using MAVRO.LiveEvents.Calendars;
using MAVRO.Missions.Sets;

namespace MAVRO.Game.Tests.Analytics;

public sealed class FeatureEventTests : IDisposable
{
    /// <summary>
    /// The date gives the season_2026_12_28 in the expected texts. Fields are created in the order
    /// written, so the household starts under this clock, and Dispose takes them down the other way
    /// round.
    /// </summary>
    private readonly WallClock _clock = new("2026-12-28 09:00", "America/New_York");
    private readonly Household _household = new();

    /// <summary>
    /// The multiplier is worked out anew for this household before a test reads BaseMultiplierSum
    /// or an event reports it.
    /// </summary>
    public FeatureEventTests() => AppManagers.ScoreMultiplier.RecalculateMissionMultiplier();

    /// <summary>
    /// A new object on each access, so no event can alter what the next one sees. Its three tiers
    /// are told as tiers=2 and the two elite ones as tiers=1, because the events give the last
    /// index counted from zero, not the count.
    /// </summary>
    private static ChallengeInstanceData Challenge => new()
    {
        ChallengeID = "post",
        CurrentSetEntryID = "round",
        TargetCity = "lumenquay",
        SuccessParameter = ChallengeSuccessParameter.CoinsRunning,
        CurrentScore = 120,
        RewardTiers = [Tier(50), Tier(100), Tier(150)],
        EliteChallenge = new() { RewardTiers = [new(), new()] }
    };

    public void Dispose()
    {
        _household.Dispose();
        _clock.Dispose();
    }

    /// <summary>Who reads the reports counts on these details, in this order.</summary>
    [Fact]
    public void Features_tell_everything_in_the_same_words()
    {
        // Refreshed under the pinned clock before CurrentSeasonHunt is read below, since the test
        // relies on a hunt being there.
        AppManagers.SeasonHunt.ForceRefresh();
        var mission = new MissionEntry
        {
            Target = MissionTarget.PickupCoins,
            Condition = MissionCondition.SingleRun | MissionCondition.WithJetpack,
            Goal = 500,
            Progress = 510,
            Index = 1
        };
        var calendar = new CalendarInstanceData { CalendarID = "welcome", DailyRewardStates = [new(), new()] };
        var season = AppManagers.SeasonHunt.CurrentSeasonHunt!;
        const string Challenges = "feature_id=post feature_sub_id=round location=lumenquay season_id=season_2026_12_28 ";
        // The value reached is the challenge's CurrentScore of 120, and the value required is the
        // RequiredScore of the tier passed in, here Tier(100).
        const string Coins = "req_type=Coins req_reach_val=120 req_val=100";
        // Progress beyond the goal is told uncapped, 510 of 500, and combined condition flags are
        // written with a comma between them. The leading space joins this to the tier details
        // before it.
        const string Twice = " req_type=PickupCoins req_reach_val=510 req_val=500 req_condition=SingleRun, WithJetpack";
        const string Calendar = "feature_id=dailyLogin feature_sub_id=welcome location=galewick season_id=season_2026_12_28 game_no=1 ";
        // Read from the manager instead of written as a number, so a change to the household's
        // multiplier does not break these texts.
        var multiplier = $"score_multiplier={AppManagers.ScoreMultiplier.BaseMultiplierSum}";
        // Shared by the events that belong to a run. The opt-in carries the multiplier without
        // game or run number, and the calendar and ad meter events carry the game number alone.
        var run = $"game_no=1 {multiplier} run_no=2 ";
        var missions = "feature_id=mission feature_sub_id=4 location=galewick season_id=season_2026_12_28 " + run;
        var hunt = "feature_id=seasonHunt feature_sub_id=season_2026_12_28 location=galewick season_id=season_2026_12_28 " + run;
        // The plain numbers passed in end up as tier and run: AsUnlock(Challenge, Tier(100), 1, 2)
        // gives tier_no=1 and run_no=2. For missions, 4 is the set told as feature_sub_id, 3 the
        // number of missions told as tiers=2, and tier_no comes from the entry's Index. The mega
        // reward belongs to no day and is told as tier_no=999. Enum values appear as numbers in
        // claim_type and placement, so PauseMenu is 2 and LateCurrency is 4, while unlock_type is
        // told by name.
        Check(
        [
            (ChallengesSharedEvent.AsOptin(Challenge), "feature_optin " + Challenges + "tiers=2 " + multiplier),
            (ChallengesSharedEvent.AsUnlock(Challenge, Tier(100), 1, 2), "feature_rw_unlock " + Challenges + run + "tiers=2 tier_no=1 placement=0 " + Coins),
            (ChallengesSharedEvent.AsClaim(Challenge, Tier(100), 1, 2), "feature_rw_claim " + Challenges + run + "claim_type=0 tiers=2 tier_no=1 placement=0 " + Coins),
            (EliteChallengesSharedEvent.AsUnlock(Challenge, Tier(100), 2), "feature_rw_unlock " + Challenges + run + Coins),
            (EliteChallengesSharedEvent.AsClaim(Challenge, Tier(100), 1, 2), "feature_rw_claim " + Challenges + run + "claim_type=0 tiers=1 tier_no=1 placement=0 " + Coins),
            (MissionsSharedEvent.AsUnlock(mission, 4, 3, 2), "feature_rw_unlock " + missions + "unlock_type=Objective tiers=2 tier_no=1" + Twice),
            (MissionsSharedEvent.AsClaim(mission, 4, 3, SharedFeaturePlacementType.PauseMenu, 2), "feature_rw_claim " + missions + "claim_type=0 tiers=2 tier_no=1 placement=2" + Twice),
            (SeasonHuntSharedEvent.AsUnlock(season, 3, 2, isKeyUnlocked: true), $"feature_rw_unlock {hunt}unlock_type=Keys tiers={season.Tiers.Count - 1} tier_no=3 placement=0"),
            (SeasonHuntSharedEvent.AsClaim(season, 3, 2), $"feature_rw_claim {hunt}claim_type=0 tiers={season.Tiers.Count - 1} tier_no=3 placement=0"),
            (CalendarSharedEvent.AsClaim(calendar, CalendarClaimMethod.LateCurrency, 1), "feature_rw_claim " + Calendar + "claim_type=4 tiers=1 tier_no=1 placement=0"),
            (CalendarSharedEvent.AsMegaRewardClaim(calendar, CalendarClaimMethod.Regular), "feature_rw_claim " + Calendar + "claim_type=0 tiers=1 tier_no=999 placement=0"),
            (AdMeterSharedEvent.AsUnlock("films"), "feature_rw_unlock feature_id=ad_meter feature_sub_id=films location=galewick season_id=season_2026_12_28 game_no=1")
        ]);
    }

    [Fact]
    public void So_do_offers_adverts_codes_and_games()
    {
        var rival = new TournamentMetaPlayer();
        var board = new ProductData
        {
            ProductType = ProductType.Hoverboard,
            Items = [new() { Type = RewardType.Hoverboard, ID = "oar" }],
            Cost = new() { CurrencyType = CurrencyType.Keys, Value = 9 }
        };
        // The multiplier, character and board in the top run text come from this metadata, while
        // week, medal, rank and score come from the claim's own data.
        rival.SetScoreMetadata(new(12, "basil", "oar"));
        var (clicked, served) = (new RewardedAdClickedEvent(), new RewardedAdServedEvent());
        // ConfigureGeneric fills the flag and the screen, and the call after it fills the
        // placement, to which it adds a number: "revive" becomes revive_1 and "daily" becomes
        // daily_1.
        clicked.ConfigureGeneric(isReady: false, "home");
        clicked.ConfigureAsRevive("revive");
        served.ConfigureGeneric(hasCompleted: true, "shop");
        served.ConfigureAsDaily("daily");
        var stats = new RunStats { ChallengeSetsActive = "N/A" };
        // Booleans are told as 0 or 1, and the bracket "gold" as the medal Gold. The board's price
        // of 9 keys fills the full price, while both discount fields say N/A. Impression details
        // left unset still appear, as empty text, as 0 or as screen=-1, so the set of keys stays
        // the same.
        Check(
        [
            (new TryBoardEvent().Configure(isPurchasePopup: true, didAccept: false, board, board),
                "trial_board_offered game_no=1 popup_id=Board_trial_iap board_offered=oar.default board_claimed=0 purchase_discounted_currency=N/A purchase_discounted_value_local=N/A purchase_full_type=Keys purchase_full_price=9"),
            (new TopRunClaimedEvent().Configure(new() { Week = 52, CountryID = "cz", BracketId = "gold", Rank = 3, Score = 5000 }, rival), "toprun_claimed week_no=52 tournament_country=cz medal=Gold rank=3 score=5000 score_multiplier=12 character=basil board=oar"),
            (new PromoCodeRedeemedEvent().Configure("GALE"), "promocode_redeemed promocode=GALE"),
            (new AdImpressionDataEvent().Configure(new() { AdUnit = "interstitial", Placement = "end", AdDisplayTimeMS = 7 }), "ad_impression ab= country= precision= ad_network= ad_unit=interstitial auction_id= instance_id= instance_name= segment_name= encrypted_cpm= revenue=0 conversion_value=0 lifetime_revenue=0 display_time_ms=7 placement=end screen=-1"),
            (new AdLoadingTimeDataEvent().Configure(0), "ad_loading_time loading_ms=0"),
            (new InterstitialAdServedEvent().Configure("end", isAvailable: true), "interstitial_ad_served placement=end available=1"),
            (clicked, "rewarded_ad_clicked available=0 screen=home placement=revive_1"),
            (served, "rewarded_ad_served completed=1 screen=shop placement=daily_1")
        ]);
        // A daily film within the limit is told by its number, so 3 of 3 gives daily_3. Beyond the
        // limit the number gives way to "extra", as 4 of 3 shows.
        Assert.Equal(["daily_3", "daily_extra"], [RewardedAdEvent.AppendDailyPlacementData("daily", 3, 3), RewardedAdEvent.AppendDailyPlacementData("daily", 4, 3)]);
        // For the end of a run the keys and their order are compared, not the values. A detail
        // that is added, renamed or moved in GameEndedEvent has to be changed here too.
        Assert.Equal("game_no run_no run_time hoverboards_used hoverboard_hits headstarts_used score_boosters_used coins_collected keys_collected boxes_collected tokens_collected key_revives ad_revives "
            + "score letters_collected stumbles double_coin run_speed selected_city challenge_sets_active season_id", string.Join(' ', new GameEndedEvent().Configure(stats).GetParameters().SkipLast(1).Select(parameter => parameter.Key)));
    }

    /// <summary>
    /// A tier that needs no advert is Default. With an advert, a multiplier of 0 means there was
    /// nothing to choose, so ForcedAd, while a multiplier of 2 makes it optional and
    /// ClaimedWithOptionalMultiplier decides between accepted and declined.
    /// </summary>
    [Theory]
    [InlineData(false, 0, false, SharedFeatureClaimType.Default)]
    [InlineData(true, 0, false, SharedFeatureClaimType.ForcedAd)]
    [InlineData(true, 2, true, SharedFeatureClaimType.AdOptional_Accepted)]
    [InlineData(true, 2, false, SharedFeatureClaimType.AdOptional_Declined)]
    public void Whether_a_film_was_watched_for_it_is_told(bool adRequired, int multiplier, bool isMultiplied, SharedFeatureClaimType type) =>
        Assert.Equal(type, ChallengesSharedEvent.GetClaimType(new() { AdRequired = adRequired, OptionalMultiplier = multiplier, ClaimedWithOptionalMultiplier = isMultiplied }));

    private static RewardTierData Tier(int score) => new() { RequiredScore = score };

    /// <summary>
    /// Assert.All goes through the whole list and reports each entry that fails, so one wrong text
    /// does not hide the others. An event without a validator fails too.
    /// </summary>
    private static void Check((AnalyticsDataEvent Told, string Expected)[] all) => Assert.All(all, entry =>
    {
        // The last parameter is left out of both the text and the validation.
        var details = entry.Told.GetParameters().SkipLast(1).ToArray();
        Assert.Equal(entry.Expected, string.Join(' ', details.Select(parameter => $"{parameter.Key}={parameter.Value}").Prepend(entry.Told.Name)));
        // Validate answers null when it has no complaint. ToDictionary throws on a repeated key,
        // so an event that tells one detail twice fails here.
        Assert.Null(entry.Told.GetValidator()!.Validate(entry.Told.Name, details.ToDictionary()));
    });
}
