/*
 * Links the run's events to the managers and copies the wallet's balances into global variables.
 * Pickups and run starts are passed straight on, while a death starts a delayed routine that ends
 * either in a revive view or in State_PlayerQuitRun, which takes RunnerStateMachine from Dead to
 * EndRun. OnEnabled sees to the profile, OnStarted to the run's events and the systems they need.
 */
using MAVRO.App.Scenes;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Wallet;
using MAVRO.Events;
using MAVRO.Profile;
using MAVRO.Run.Results;
using MAVRO.Run.Revive;
using MAVRO.Runner.Hoverboards;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.App.State;

/// <summary>Tells the managers what happens in a run, and decides on a death whether there is a way back.</summary>
public sealed class GameStateEventController : Component
{
    private const string MysteryBox = "mystery_box", SuperMysteryBox = "super_mystery_box";

    [Authored] private CurrencyVariableMapping[] _currencyVariables = [];

    /// <summary>Real seconds until the run ends or the way back is offered.</summary>
    [Authored] private float _noReviveEndScreenDelay = 2, _reviveEndScreenDelay = 1;
    private HoverboardSystem? _hoverboardSystem;
    private ReviveSystem _reviveSystem = null!;
    /// <summary>
    /// The delayed routine of the latest death, null until the first one.
    /// </summary>
    private Routine? _afterDeath;

    protected override void OnEnabled()
    {
        Listen(AppManagers.Profiles.OnProfileLoaded, FollowProfile);
        // A profile may have been loaded before anybody listened here, so the current one is
        // followed at once.
        if (AppManagers.Profiles.Current is { } profile) FollowProfile(profile);
    }

    protected override void OnStarted()
    {
        (_hoverboardSystem, _reviveSystem) = (SystemProvider.Instance.GetSystem<HoverboardSystem>(), SystemProvider.Instance.GetSystem<ReviveSystem>()!);
        Listen(EventProvider.Gained_Keys, AppManagers.CoreRunner.RunSessionData.AddKeys);
        Listen(EventProvider.Gained_SeasonTokens, AppManagers.SeasonHunt.SeasonTokenPickedUp);
        Listen(EventProvider.Pickups_Letter, AppManagers.WordHunt.WordHuntLetterPickedUp);
        Listen(EventProvider.Pickups_CharacterLetter, AppManagers.CharacterHunt.CharacterHuntLetterPickedUp);
        Listen(EventProvider.Pickups_MysteryBox, OnMysteryBox);
        Listen(EventProvider.Pickups_SuperMysteryBox, OnSuperMysteryBox);
        Listen(EventProvider.State_CharacterDied, OnCharacterDied);
        Listen(EventProvider.State_PlayerStartedRun, OnPlayerStartedRun);
        Listen(EventProvider.RunEnded, OnRunEnded);
        Listen(AppManagers.Boards.OnSelectedBoardChanged, RefreshBoard);
        Listen(AppManagers.Boards.OnBoardUpgradeStateChanged, RefreshBoard);
    }

    private static void OnMysteryBox() => AppManagers.CoreRunner.RunSessionData.AddLootbox(MysteryBox, 1);
    private static void OnSuperMysteryBox() => AppManagers.CoreRunner.RunSessionData.AddLootbox(SuperMysteryBox, 0);
    /// <summary>
    /// Which board came with the event doesn't matter: the system is only told to refresh its
    /// selection. Without a hoverboard system nothing happens.
    /// </summary>
    private void RefreshBoard(AvailableBoard? board) => _hoverboardSystem?.RefreshSelectedBoard();

    private static void OnPlayerStartedRun()
    {
        AppManagers.CoreRunner.StartRun();
        AppManagers.AdPlacements.ResetSessionVisualization(EndRunBanner.EndRunAdPlacementID);
    }

    private void FollowProfile(ProfileModel profile)
    {
        Listen(profile.Wallet.OnCurrencyUpdated, OnCurrencyUpdated);
        // The wallet's event reports changes only, so the present balances are copied once.
        // Otherwise a variable would keep its old value until its currency next moved.
        foreach (var mapping in _currencyVariables) mapping.Variable?.Value = profile.Wallet.GetCurrency(mapping.Type);
    }

    private void OnCurrencyUpdated(Currency currency, int delta, Economy.Rewards.RewardOrigin origin)
    {
        // Several mappings may name the same currency; each gets the new total, not the delta.
        foreach (var mapping in _currencyVariables)
            if (mapping.Type == currency.CurrencyType) mapping.Variable?.Value = currency.Value;
    }

    private void OnCharacterDied()
    {
        AppManagers.CoreRunner.Pause();
        // Make gives null when there is nothing to offer, and the run then ends by itself after
        // the delay.
        _afterDeath = Run(ReviveOffer.Make(_reviveSystem) is { } offer ? OfferLater(offer) : EndLater());
    }

    /// <summary>An offer that comes too late would lie over the menu.</summary>
    private void OnRunEnded() => _afterDeath?.Stop();

    private IEnumerator<Wait> EndLater()
    {
        yield return Wait.RealSeconds(_noReviveEndScreenDelay);
        // Nobody has pressed anything, but from Dead this event is the way to EndRun.
        EventProvider.State_PlayerQuitRun.DispatchEvent();
    }

    private IEnumerator<Wait> OfferLater(RunReviveStateInfo info)
    {
        var navigation = UIManager.Instance!.NavigationManager;
        // The empty view is asked for before the wait and the offer after it, so a run that ends
        // in between loses only the offer.
        navigation.QueueNavigation(ViewConfigIds.UiEmptyView, null);
        yield return Wait.RealSeconds(_reviveEndScreenDelay);
        navigation.QueueNavigation(info.HasMultipleRewards ? ViewConfigIds.UiRunReviveMultipleView : ViewConfigIds.UiRunReviveView, info);
    }
}
