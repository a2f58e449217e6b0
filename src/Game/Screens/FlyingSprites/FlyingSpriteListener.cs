using MAVRO.Economy.Rewards;
using MAVRO.Screens.TopBar;
using MAVRO.UI.Root;

namespace MAVRO.Screens.FlyingSprites;

/// <summary>Counts up as coins land.</summary>
public class FlyingSpriteListener : Component, IFlyingSpriteListener
{
    [Authored] private List<FlyingSpriteIdentifierAndDestination> _spritesAndDestinations = [];

    public List<FlyingSpriteIdentifierAndDestination> GetAllDestinations() => _spritesAndDestinations;
    public bool InterestedInFlyingSpriteIdentifier(RewardItemData reward) => Find(reward) != null;
    public Transform? GetDestination(RewardItemData reward) => Find(reward)?.Root;

    public virtual void HandleOperationAdded(FlyingSpriteOperation operation)
    {
        if (!InterestedInFlyingSpriteIdentifier(operation.RewardItem)) return;
        CounterOf(operation)?.SetState(CurrencyCounterState.Locked);
        operation.OnSpriteDespawned += HandleSpriteDespawned;
        operation.OnOperationCompleted += HandleOperationCompleted;
    }

    protected virtual void HandleOperationCompleted(FlyingSpriteOperation operation)
    {
        operation.OnSpriteDespawned -= HandleSpriteDespawned;
        operation.OnOperationCompleted -= HandleOperationCompleted;
        CounterOf(operation)?.IncreaseTarget(operation.LeftoverAmount);
    }

    protected override void OnStarted() => UIManager.Instance?.FlyingSpriteController?.RegisterListener(this);
    protected override void OnDestroyed() => UIManager.Instance?.FlyingSpriteController?.UnregisterListener(this);

    private void HandleSpriteDespawned(FlyingSpriteOperation operation)
    {
        CounterOf(operation)?.IncreaseTarget(operation.AmountPerSpawn);
        CounterOf(operation)?.BounceIcon();
    }

    private CurrencyCounter? CounterOf(FlyingSpriteOperation operation) => Find(operation.RewardItem)?.CurrencyCounter.OrNull();
    private FlyingSpriteIdentifierAndDestination? Find(RewardItemData reward) => _spritesAndDestinations.Find(destination => destination.Matches(reward));
}
