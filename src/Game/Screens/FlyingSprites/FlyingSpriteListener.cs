/*
 * Receives flying rewards for a place on the screen that shows a currency. FlyingSpriteController
 * picks a registered, active listener that matches the reward and hands it an operation; the
 * listener then follows that operation's events until it completes. Each landing raises the
 * counter's target by a share, and completion adds the leftover.
 */
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Tweens;
using MAVRO.Screens.TopBar;
using MAVRO.UI.Root;

namespace MAVRO.Screens.FlyingSprites;

/// <summary>Counts up as coins land. A purse without a counter only nods.</summary>
public class FlyingSpriteListener : Component, IFlyingSpriteListener
{
    private const float NodScale = 0.3f, NodSeconds = 0.2f;

    [Authored] private List<FlyingSpriteIdentifierAndDestination> _spritesAndDestinations = [];

    /// <summary>
    /// Hands out the list itself, so changes made to it also change which rewards match here.
    /// </summary>
    public List<FlyingSpriteIdentifierAndDestination> GetAllDestinations() => _spritesAndDestinations;
    public bool InterestedInFlyingSpriteIdentifier(RewardItemData reward) => Find(reward) != null;
    public Transform? GetDestination(RewardItemData reward) => Find(reward)?.Root;

    public virtual void HandleOperationAdded(FlyingSpriteOperation operation)
    {
        if (!InterestedInFlyingSpriteIdentifier(operation.RewardItem)) return;
        // Locked before the first coin lands; from here on the counter's target is raised by the
        // handlers below.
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

    /// <summary>
    /// Registered from start to destruction, not per enabling: while inactive it stays on the
    /// controller's list, but is passed over for new flights.
    /// </summary>
    protected override void OnStarted() => UIManager.Instance?.FlyingSpriteController?.RegisterListener(this);
    protected override void OnDestroyed() => UIManager.Instance?.FlyingSpriteController?.UnregisterListener(this);

    private void HandleSpriteDespawned(FlyingSpriteOperation operation)
    {
        // No counter, or one that has been destroyed, so the purse itself shows the landing.
        if (CounterOf(operation) == null) Nod(Find(operation.RewardItem)!.Root);
        CounterOf(operation)?.IncreaseTarget(operation.AmountPerSpawn);
        CounterOf(operation)?.BounceIcon();
    }

    private static void Nod(Transform purse)
    {
        if (!purse.IsAlive()) return; // its screen has closed meanwhile
        purse.KillTweens();
        // A nod cut short leaves the scale somewhere in between; without this reset, quick
        // landings would add up to a wrong size.
        purse.LocalScale = Vector3.One;
        purse.PunchScale(new(NodScale), NodSeconds, swings: 1).Unscaled();
    }

    private CurrencyCounter? CounterOf(FlyingSpriteOperation operation) => Find(operation.RewardItem)?.CurrencyCounter.OrNull();
    /// <summary>
    /// The first match wins, so the order of the authored list decides when two entries fit the
    /// same reward.
    /// </summary>
    private FlyingSpriteIdentifierAndDestination? Find(RewardItemData reward) => _spritesAndDestinations.Find(destination => destination.Matches(reward));
}
