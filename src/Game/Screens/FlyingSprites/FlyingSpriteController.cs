using MAVRO.Base.Pools;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.UI;

namespace MAVRO.Screens.FlyingSprites;

/// <summary>
/// Lets what was won fly to the counter that shows it: <c>UIManager.Instance?.FlyingSpriteController?.TriggerFlyingSprite(reward, button)</c>.
/// Do it before the reward goes into the wallet, or the counter has jumped by then.
/// </summary>
public sealed class FlyingSpriteController : Component
{
    /// <summary>Seconds across the whole screen, from corner to corner.</summary>
    private const float LongestFlight = 1.2f, SpawnTime = 0.4f;

    [Authored] private Rect _content;
    [Authored] private InstancePool _pool;
    private readonly List<FlyingSpriteOperation> _flyingSpriteOperations = [];
    private readonly List<IFlyingSpriteListener> _listeners = [];
    private IReadOnlyList<FlyingSpriteSetup> _setups = [];

    public void Initialize(IReadOnlyList<FlyingSpriteSetup> setups) => _setups = setups;

    /// <param name="start">Where it was won, on whatever canvas.</param>
    public void TriggerFlyingSprite(RewardItemData reward, Transform start)
    {
        if (_listeners.Find(listener => listener.InterestedInFlyingSpriteIdentifier(reward) && listener.SceneObject.ActiveInHierarchy) is not { } listener) return;
        if (_setups.FirstOrDefault(setup => setup.Matches(reward)) is not { } setup) return;
        var (from, to) = (FindPlace(start), FindPlace(listener.GetDestination(reward)!));
        Span<Vector3> corners = stackalloc Vector3[4];
        _content.GetWorldCorners(corners);
        var operation = new FlyingSpriteOperation
        {
            Sprite = setup.Sprite,
            RewardItem = reward,
            RootTransform = _content,
            SpawnTime = SpawnTime,
            NumSpawns = setup.SpritesForAmount(reward.Value),
            CurrencyAmount = reward.Value,
            OutsetWorldPosition = from,
            TargetWorldPosition = to,
            FlightTime = Vector3.Distance(from, to) * LongestFlight / Vector3.Distance(corners[0], corners[2]),
        };
        _flyingSpriteOperations.Add(operation);
        listener.HandleOperationAdded(operation);
        operation.Initialize(_pool);
    }

    public void RegisterListener(IFlyingSpriteListener listener) => _listeners.Add(listener);

    /// <summary>What nobody waits for any more is forgotten.</summary>
    public void UnregisterListener(IFlyingSpriteListener listener)
    {
        _listeners.Remove(listener);
        for (var i = _flyingSpriteOperations.Count - 1; i >= 0; i--)
        {
            if (HasListenerForSpriteIdentifier(_flyingSpriteOperations[i].RewardItem)) continue;
            _flyingSpriteOperations[i].Abandon();
            _flyingSpriteOperations.RemoveAt(i);
        }
    }

    public bool HasListenerForSpriteIdentifier(RewardItemData reward) => _listeners.Exists(listener => listener.InterestedInFlyingSpriteIdentifier(reward));

    protected override void OnUpdate()
    {
        for (var i = _flyingSpriteOperations.Count - 1; i >= 0; i--)
        {
            _flyingSpriteOperations[i].UpdateOperation();
            if (!_flyingSpriteOperations[i].IsActive) _flyingSpriteOperations.RemoveAt(i);
        }
    }

    /// <summary>Canvases lie apart in the world, and on each other on the screen.</summary>
    private Vector3 FindPlace(Transform node)
    {
        if (node.SceneObject.GetAbove<Canvas>() is not { } canvas) return node.Position;
        Span<Vector3> there = stackalloc Vector3[4], here = stackalloc Vector3[4];
        canvas.Rect.GetWorldCorners(there);
        _content.GetWorldCorners(here);
        var part = (node.Position - there[0]) / (there[2] - there[0]);
        return new(here[0].X + part.X * (here[2].X - here[0].X), here[0].Y + part.Y * (here[2].Y - here[0].Y), here[0].Z);
    }
}
