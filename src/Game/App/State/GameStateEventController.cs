using MAVRO.Foundation.Bus;
using MAVRO.Foundation.Systems;
using MAVRO.Run.Revive;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.App.State;

/// <summary>Tells the managers what happens in a run, and decides on a death whether there is a way back.</summary>
public sealed class GameStateEventController : Component
{
    private const string MysteryBox = "mystery_box", SuperMysteryBox = "super_mystery_box";

    /// <summary>Real seconds until the run ends.</summary>
    [Authored] private float _noReviveEndScreenDelay = 2;

    /// <summary>Real seconds until another chance is offered.</summary>
    [Authored] private float _reviveScreenDelay = 1;

    protected override void OnStarted()
    {
        EventProvider.Gained_Keys.AddListener(AppManagers.CoreRunner.RunSessionData.AddKeys);
        EventProvider.Pickups_MysteryBox.AddListener(OnMysteryBox);
        EventProvider.Pickups_SuperMysteryBox.AddListener(OnSuperMysteryBox);
        EventProvider.State_CharacterDied.AddListener(OnCharacterDied);
        EventProvider.State_PlayerStartedRun.AddListener(AppManagers.CoreRunner.StartRun);
    }

    protected override void OnDisabled()
    {
        EventProvider.Gained_Keys.RemoveListener(AppManagers.CoreRunner.RunSessionData.AddKeys);
        EventProvider.Pickups_MysteryBox.RemoveListener(OnMysteryBox);
        EventProvider.Pickups_SuperMysteryBox.RemoveListener(OnSuperMysteryBox);
        EventProvider.State_CharacterDied.RemoveListener(OnCharacterDied);
        EventProvider.State_PlayerStartedRun.RemoveListener(AppManagers.CoreRunner.StartRun);
    }

    private static void OnMysteryBox() => AppManagers.CoreRunner.RunSessionData.AddLootbox(MysteryBox, 1);
    private static void OnSuperMysteryBox() => AppManagers.CoreRunner.RunSessionData.AddLootbox(SuperMysteryBox, 0);

    private void OnCharacterDied()
    {
        AppManagers.CoreRunner.Pause();
        var offer = SystemProvider.Instance.GetSystem<ReviveSystem>() is { } revives ? ReviveOffer.Make(revives) : null;
        Run(offer == null ? EndLater() : OfferRevive(offer));
    }

    /// <summary>The crash has its moment first.</summary>
    private IEnumerator<Wait> OfferRevive(RunReviveStateInfo offer)
    {
        var navigation = UIManager.Instance!.NavigationManager;
        navigation.QueueNavigation(ViewConfigIds.UiEmptyView, null);
        yield return Wait.RealSeconds(_reviveScreenDelay);
        navigation.QueueNavigation(offer.HasMultipleRewards ? ViewConfigIds.UiRunReviveMultipleView : ViewConfigIds.UiRunReviveView, offer);
    }

    private IEnumerator<Wait> EndLater()
    {
        yield return Wait.RealSeconds(_noReviveEndScreenDelay);
        EventProvider.State_PlayerQuitRun.DispatchEvent();
    }
}
