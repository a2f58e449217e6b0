/*
 * Sends NumSpawns sprites from the outset to the target and reports their progress through events.
 * Initialize must come first, because it stores the pool that spawning and UpdateOperation rely
 * on. UpdateOperation then polls the sprites, hands back those that are done and announces
 * completion when the last is gone. Abandon ends everything early and raises no event.
 */
using MAVRO.Base.Chance;
using MAVRO.Base.Pools;
using MAVRO.Economy.Rewards;

namespace MAVRO.Screens.FlyingSprites;

/// <summary>All that flies for one reward.</summary>
public sealed class FlyingSpriteOperation
{
    private readonly List<FlyingSprite> _sprites = [];
    private InstancePool? _pool;

    public event Action<FlyingSpriteOperation>? OnSpriteSpawned, OnSpriteDespawned, OnOperationCompleted;

    public Vector3 OutsetWorldPosition { get; set; }
    public Vector3 TargetWorldPosition { get; set; }
    public required Transform RootTransform { get; init; }

    /// <summary>Seconds: for each, and from the first start to the last.</summary>
    public float FlightTime { get; set; }

    /// <inheritdoc cref="FlightTime"/>
    public float SpawnTime { get; set; }
    public int NumSpawns { get; set; }
    public required FlyingSprite Sprite { get; init; }
    public required RewardItemData RewardItem { get; init; }
    public int CurrencyAmount { get; set; }

    public bool IsActive => _sprites.Count > 0;
    /// <summary>
    /// With 10 coins and 4 sprites each carries 2, and LeftoverAmount is 2. With 3 coins and 5
    /// sprites each still carries 1, so the leftover is -2.
    /// </summary>
    public int AmountPerSpawn => Math.Max(1, CurrencyAmount / Math.Max(NumSpawns, 1));

    /// <summary>Below zero if fewer were won than fly.</summary>
    public int LeftoverAmount => CurrencyAmount - AmountPerSpawn * NumSpawns;

    public void Initialize(InstancePool pool)
    {
        _pool = pool;
        // Starts are spread evenly: a SpawnTime of 1 and 4 sprites give delays of 0, 0.25, 0.5 and
        // 0.75, before SpawnSprite varies them.
        for (var i = 0; i < NumSpawns; i++) SpawnSprite(SpawnTime * i / NumSpawns);
        if (NumSpawns == 0) OnOperationCompleted.Raise(this); // nobody waits for what doesn't fly
    }

    public void UpdateOperation()
    {
        if (!IsActive) return;
        // Backwards, so that RemoveAt doesn't shift a sprite still to be checked.
        for (var i = _sprites.Count - 1; i >= 0; i--)
        {
            if (!_sprites[i].Done) continue;
            OnSpriteDespawned.Raise(this);
            _pool!.Despawn(_sprites[i].Transform);
            _sprites.RemoveAt(i);
        }
        // Raised once: with the list empty, the next call returns at the top.
        if (!IsActive) OnOperationCompleted.Raise(this);
    }

    /// <summary>Nobody waits for them any more.</summary>
    public void Abandon()
    {
        foreach (var sprite in _sprites)
            if (sprite.IsAlive() && _pool.IsAlive()) _pool.Despawn(sprite.Transform);
        _sprites.Clear();
    }

    private void SpawnSprite(float delay)
    {
        var sprite = _pool!.Spawn(Sprite, RootTransform)!;
        (sprite.Transform.LocalScale, sprite.Transform.Position) = (Vector3.One, OutsetWorldPosition);
        // Varies each delay by up to a tenth either way; the first stays at zero.
        sprite.Init(delay * (0.9f + 0.2f * EngineRandomGen.Value), FlightTime, TargetWorldPosition);
        _sprites.Add(sprite);
        OnSpriteSpawned.Raise(this);
    }
}
