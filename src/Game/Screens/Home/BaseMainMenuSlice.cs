/*
 * Carries what the home screens share: the start of a run, the muting of the idle gadget and the
 * check for redeem codes. StartRun begins at once unless the courier's graphics are still loading;
 * then OnCharacterLoaded finishes the job. Both ways end in BeginRun, which dispatches the event
 * that the run has started.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Presentation.Characters;
using MAVRO.Runner.Character;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Home;

/// <summary>The screen between two runs. The courier of the next one waits behind it.</summary>
public abstract class BaseMainMenuSlice : Slice
{
    private readonly GlobalBool _muteIdleGadgetAudio = VariableProvider.Instance.GetBool(BoolVariableId.MuteIdleGadget)!;
    private CharacterInfo? _runCharacter;

    /// <summary>At once, or as soon as the courier is dressed.</summary>
    [Authored]
    public virtual void StartRun()
    {
        // Set only while a start is pending, so a second touch during loading neither subscribes
        // again nor starts two runs.
        if (_runCharacter != null) return;
        _runCharacter = SystemProvider.Instance.GetSystem<MainCharacterSystem>()!.MainCharacter!;
        if (_runCharacter.Graphics.LoadingStatus == AssetLoadingStatus.Loading)
        {
            ThinkingOverlay.Show();
            _runCharacter.Graphics.OnLoadingDone.Add(OnCharacterLoaded);
        }
        else BeginRun();
    }

    public override void PrepareShow()
    {
        base.PrepareShow();
        _muteIdleGadgetAudio.Value = false;
    }

    public override void ViewFullyShown()
    {
        base.ViewFullyShown();
        EventProvider.Ui_MainMenuShown.DispatchEvent();
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        _muteIdleGadgetAudio.Value = true;
    }

    /// <returns>There was something.</returns>
    protected static bool TryToShowPendingRedeemCodes()
    {
        if (!AppManagers.PromoCodes.HasPendingClaims) return false;
        AppManagers.PromoCodes.ConsumePending();
        return true;
    }

    /// <summary>
    /// Unsubscribes first, so a later load of the same graphics can't start another run. The run
    /// begins whatever isSuccess says.
    /// </summary>
    private void OnCharacterLoaded(bool isSuccess)
    {
        _runCharacter!.Graphics.OnLoadingDone.Remove(OnCharacterLoaded);
        ThinkingOverlay.Hide();
        BeginRun();
    }

    private void BeginRun()
    {
        // Cleared before the event, so that StartRun works again the next time.
        _runCharacter = null;
        EventProvider.State_PlayerStartedRun.DispatchEvent();
    }
}
