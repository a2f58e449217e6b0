/*
 * Reports what the player gains, unlocks, opens, redeems and pays. FollowEconomy hooks the
 * handlers to the managers' signals and to two game events; Initialize calls it once. Wallet and
 * upgrade signals belong to a profile, so they are hooked in HandleProfileLoaded instead. Unlocks
 * run through ReportUnlocked and most spending through ReportSpent, while shop purchases hand
 * their product straight to the currency event. Balances are read from the current profile at the
 * moment of reporting, so a handler tells the state as it is when its signal arrives.
 */
using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.Events;
using MAVRO.Missions.Sets;
using MAVRO.Profile;

namespace MAVRO.Analytics.Runs;

/// <summary>What the player pays for to get on.</summary>
public enum AnalyticsProgressActionType { Default, MissionSkip, Run, SeasonHuntSkip, CooldownSkip }

/// <summary>What comes into the player's possession, and what leaves it.</summary>
public sealed partial class AnalyticsEventController
{
    /// <summary>
    /// One instance of each event is kept and configured anew for each report, so a Configure call
    /// and its LogEvent belong together.
    /// </summary>
    private readonly PermanentlyUnlockedEvent _permanentlyUnlocked = new();
    private readonly CurrencyReceivedEvent _currencyReceived = new();
    private readonly CurrencySpentEvent _currencySpent = new();
    private readonly BoxOpenedEvent _boxOpened = new();
    private readonly PromoCodeRedeemedEvent _promoCodeRedeemed = new();

    private void FollowEconomy()
    {
        AppManagers.Profiles.OnProfileLoaded.Add(HandleProfileLoaded);
        AppManagers.Missions.OnMissionPurchased.Add(HandleMissionPurchased);
        AppManagers.Boards.OnBoardAdded.Add(HandleBoardPermanentlyUnlocked);
        AppManagers.Boards.OnBoardUpgradeAdded.Add(HandleBoardPermanentlyUnlocked);
        AppManagers.Characters.OnCharacterAdded.Add(HandleCharacterPermanentlyUnlocked);
        AppManagers.Characters.OnOutfitAdded.Add(HandleCharacterPermanentlyUnlocked);
        AppManagers.PromoCodes.CodeRedeemed.Add(HandleCodeRedeemed);
        AppManagers.Shop.PurchaseComplete.Add(HandleCurrencySpent);
        EventProvider.RevivedWithKeys.AddListener(NotifyRevivePurchasedWithKeys);
        EventProvider.Game_StateBoxOpened.AddListener(HandleBoxOpened);
    }

    /// <summary>
    /// The wallet and the upgrades hang on the profile object, so their signals can be reached only
    /// once one has been loaded.
    /// </summary>
    private void HandleProfileLoaded(ProfileModel profile)
    {
        profile.Wallet.OnCurrencyUpdated.Add(HandleCurrencyReceived);
        profile.Upgrades.OnPowerupLevelChanged.Add(HandleUpgradePermanentlyUnlocked);
    }

    /// <summary>
    /// The new balance serves here only to name the currency; the amount reported is the change.
    /// </summary>
    private void HandleCurrencyReceived(Currency balance, int change, RewardOrigin origin) => TrackCurrencyReceived(balance.CurrencyType, change, origin);

    /// <summary>What is given without a reason is not worth telling.</summary>
    private void TrackCurrencyReceived(CurrencyType type, int amount, RewardOrigin origin)
    {
        // Spending arrives through the same wallet signal as a negative change and stops here: -50
        // coins reports nothing, and neither does +50 with the Default origin. Spending is told by
        // the handlers that know what was bought.
        if (amount <= 0 || origin == RewardOrigin.Default) return;
        AppManagers.Analytics.LogEvent(_currencyReceived.Configure(type, amount, origin, GetWalletBalance(type)));
    }

    private void HandleUpgradePermanentlyUnlocked(string id, int level, RewardOrigin origin) => ReportUnlocked(AnalyticsProductType.Upgrade, id, origin);

    private void HandleBoardPermanentlyUnlocked(BoardUpgradeIdentifier board, RewardOrigin origin)
    {
        // A default identifier stands for the board itself and is reported by its plain board id.
        // Otherwise the whole identifier is turned to text, so that the upgrade stays
        // distinguishable from its board.
        if (board.IsDefault) ReportUnlocked(AnalyticsProductType.Board, board.Board!, origin);
        else ReportUnlocked(AnalyticsProductType.BoardAbility, board.ToString(), origin);
    }

    private void HandleCharacterPermanentlyUnlocked(CharacterOutfitIdentifier character, RewardOrigin origin)
    {
        // Same split as for boards: the default outfit means the character was gained, another one
        // means an outfit was.
        if (character.IsDefault) ReportUnlocked(AnalyticsProductType.Character, character.Character!, origin);
        else ReportUnlocked(AnalyticsProductType.Outfit, character.ToString(), origin);
    }

    private void HandleBoxOpened(BoxOpenedEventData box) => AppManagers.Analytics.LogEvent(_boxOpened.Configure(box.Id, box.Origin));

    private void HandleCodeRedeemed(string code) => AppManagers.Analytics.LogEvent(_promoCodeRedeemed.Configure(code));

    private void HandleMissionPurchased(MissionEntry mission)
    {
        var cost = AppManagers.Missions.GetMissionSkipCost();
        // The id has a space after the first comma but none after the second, as in "Target,
        // Condition,5". Changing the spacing changes the id that is reported.
        ReportSpent(cost.CurrencyType, cost.Value, AnalyticsProgressActionType.MissionSkip, $"{mission.Target}, {mission.Condition},{mission.Goal}");
    }

    private void NotifyRevivePurchasedWithKeys(int cost) => ReportSpent(CurrencyType.Keys, cost, AnalyticsProgressActionType.Run, "Revive");

    /// <summary>Real money and adverts are told of elsewhere.</summary>
    private void HandleCurrencySpent(ProductData product)
    {
        // A product without a cost fails the pattern too and is left out. Past this line the
        // currency is known to be set.
        if (product.Cost is not { IsIAP: false, IsAdCost: false, CurrencyType: var currency }) return;
        AppManagers.Analytics.LogEvent(_currencySpent.Configure(product, GetWalletBalance(currency), GetCurrencyBalance(currency)));
    }

    private void ReportUnlocked(AnalyticsProductType type, string id, RewardOrigin origin) =>
        AppManagers.Analytics.LogEvent(_permanentlyUnlocked.Configure(type, id, origin));

    /// <summary>
    /// The action goes out as its enum member name, so renaming a member of
    /// AnalyticsProgressActionType changes the reported data. Two balances are sent: the wallet's,
    /// and the keys usable in the run, which is 0 for other currencies or outside an active run.
    /// </summary>
    private void ReportSpent(CurrencyType currency, int cost, AnalyticsProgressActionType action, string id) => AppManagers.Analytics.LogEvent(
        _currencySpent.Configure(currency, cost, GetWalletBalance(currency), GetCurrencyBalance(currency), action.ToString(), id, quantity: 1));

    private static int GetWalletBalance(CurrencyType currency) => AppManagers.Profiles.Current.Wallet.GetCurrency(currency);

    /// <summary>During a run: keys found on the way can be spent as well.</summary>
    private static int GetCurrencyBalance(CurrencyType currency) =>
        currency == CurrencyType.Keys && AppManagers.CoreRunner.IsInActiveRun ? AppManagers.CoreRunner.GetAvailableKeysForUse() : 0;
}
