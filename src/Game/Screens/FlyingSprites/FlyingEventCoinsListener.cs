using MAVRO.Screens.TopBar;

namespace MAVRO.Screens.FlyingSprites;

/// <summary>Where the coins of the season can't be seen, their purse comes down for those that fly, and goes again.</summary>
public sealed class FlyingEventCoinsListener : FlyingSpriteListener
{
    /// <summary>Real seconds for which the purse stays after the last coin.</summary>
    [Authored] private float _hideDelayTs = 0.8f;
    [Authored] private EventCoinsMiniBar _eventCoinsMiniBar;

    private Routine? _pendingHide;
    private int _numOperations;
    private bool _hasComeDown;

    public override void HandleOperationAdded(FlyingSpriteOperation operation)
    {
        if (!InterestedInFlyingSpriteIdentifier(operation.RewardItem)) return;
        base.HandleOperationAdded(operation);
        _numOperations++;
        _pendingHide?.Stop();
        _pendingHide = null;
        if (_eventCoinsMiniBar.IsShown) return;
        _hasComeDown = true;
        _eventCoinsMiniBar.UpdateVisibility(true);
    }

    protected override void HandleOperationCompleted(FlyingSpriteOperation operation)
    {
        base.HandleOperationCompleted(operation);
        if (--_numOperations == 0 && _hasComeDown && SceneObject.ActiveInHierarchy) _pendingHide = Run(HideLater());
    }

    protected override void OnEnabled() => _numOperations = 0;

    protected override void OnDisabled() => (_pendingHide, _hasComeDown) = (null, false);

    private IEnumerator<Wait> HideLater()
    {
        yield return Wait.RealSeconds(_hideDelayTs);
        (_pendingHide, _hasComeDown) = (null, false);
        _eventCoinsMiniBar.UpdateVisibility(false);
    }
}
