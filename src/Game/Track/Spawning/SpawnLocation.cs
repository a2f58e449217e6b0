/*
 * Holds one place's choice of spawner and the items that come of it, which are children of its
 * object. OnEnabled takes the authored spawner or registers the place with the spawn system, which
 * answers through FillSpawnLocation. That only stores the choice; Spawn or RespawnAll puts the
 * items down. They go back to the pool on Despawn, on Disable, or when a flight starts that will
 * pass over the place.
 */
using MAVRO.App.Scenes;
using MAVRO.Base.Logging;
using MAVRO.Base.Pools;
using MAVRO.Events;
using MAVRO.Runner.Character;
using MAVRO.Runner.Motor;
using MAVRO.Track.Entities;
using MAVRO.Track.Routes;

namespace MAVRO.Track.Spawning;

/// <summary>A place of a chunk where something can lie: what its author says, or what the spawn system chooses.</summary>
public sealed class SpawnLocation : VantorEntity, IComparable<SpawnLocation>
{
    private const int UsualItems = 16;

    [Authored] private Spawner? _spawnerOverride;
    [Authored] private SpawnLocationGroup _spawnGroup;
    [Authored] private bool _debug;
    [Authored] private bool _alwaysDisableWhenFlyingOver;

    /// <summary>Nearer than this to one who takes off, things stay: they are seen.</summary>
    [Authored] private float _preserveWhenFlyoverDistance = 200;
    /// <summary>
    /// Made once, so that adding and removing the listener speak of the same delegate.
    /// </summary>
    private readonly VantorDataDelegate<FlightMode> _clearUnderFlight;
    private MainCharacterSystem? _mainCharacterSystem;

    public SpawnLocation() => _clearUnderFlight = ClearUnderFlight;

    public SpawnLocationGroup SpawnGroup => _spawnGroup;
    /// <summary>
    /// Tells a place that was decided to stay empty from one not decided yet, as Spawner is null in
    /// both.
    /// </summary>
    public bool HasBeenFilled { get; private set; }
    public Spawner? Spawner { get; private set; }

    /// <summary>Nobody comes by here on foot.</summary>
    public bool IsPlayerGonnaFlyOver => _alwaysDisableWhenFlyingOver || !IsWithinPreserveRange && Transform.Position.Z < (Motor?.LandingPoint ?? 0);

    private CharacterMotor? Motor => _mainCharacterSystem?.MainCharacter.OrNull()?.Motor;
    /// <summary>
    /// With the body at 1000, a landing at 2000 and the usual 200, a place at 1150 keeps its
    /// things, one at 1500 is cleared and one at 2100 stays.
    /// </summary>
    private bool IsWithinPreserveRange => Motor is { } motor && Transform.Position.Z < motor.WorldBodyCenterPosition.Z + _preserveWhenFlyoverDistance;

    /// <param name="spawner">None: the place stays empty.</param>
    public void FillSpawnLocation(Spawner? spawner) => (Spawner, HasBeenFilled) = (spawner, true);

    public override void Spawn()
    {
        base.Spawn();
        // Removed before it is added, so that a second Spawn without a Despawn doesn't listen
        // twice.
        EventProvider.Motor_FlightStarted.RemoveListener(_clearUnderFlight);
        EventProvider.Motor_FlightStarted.AddListener(_clearUnderFlight);
        if (Motor is not { IsFlying: true } || !IsPlayerGonnaFlyOver) RespawnAll();
    }

    public override void Despawn()
    {
        EventProvider.Motor_FlightStarted.RemoveListener(_clearUnderFlight);
        DespawnAll();
    }

    public override void Disable()
    {
        if (_debug) EngineLog.Info("SpawnLocation.ReviveDisabled " + Name);
        base.Disable();
        DespawnAll();
    }

    public void RespawnAll() => Spawner?.Spawn(Transform.Position, SceneObject, null, Motor);

    public void DespawnAll()
    {
        // Backwards, because a child that leaves the list would shift those after it.
        for (var i = SceneObject.Children.Count - 1; i >= 0; i--) PoolRegistry.Despawn(SceneObject.Children[i].Transform);
    }

    /// <summary>The near ones first.</summary>
    public int CompareTo(SpawnLocation? other) => Transform.Position.Z.CompareTo(other?.Transform.Position.Z ?? 0);

    protected override void OnCreated() => SceneObject.ExpectChildren(UsualItems);

    /// <summary>
    /// Each enabling forgets the choice made before, so a reused place is registered again unless
    /// it has an authored spawner.
    /// </summary>
    protected override void OnEnabled()
    {
        (Spawner, HasBeenFilled) = (_spawnerOverride, _spawnerOverride != null);
        _mainCharacterSystem = SystemProvider.Instance.GetSystem<MainCharacterSystem>();
        if (!HasBeenFilled) SystemProvider.Instance.GetSystem<ISpawnSystem>()?.RegisterSpawnLocation(this);
    }

    protected override void OnDestroyed() => EventProvider.Motor_FlightStarted.RemoveListener(_clearUnderFlight);

    private void ClearUnderFlight(FlightMode _)
    {
        if (IsPlayerGonnaFlyOver) DespawnAll();
    }
}
