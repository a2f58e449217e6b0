using MAVRO.App.Scenes;
using MAVRO.Base.Clocks;
using MAVRO.Presentation.Audio;
using MAVRO.Runner.Character;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Motor.States;
using MAVRO.Track.Chunks;
using MAVRO.Track.Entities;

namespace MAVRO.Track.Trains;

/// <summary>
/// A tram that comes towards the character. What one runs into stands still from the beginning; only the look travels,
/// as far ahead of it as the character is behind, so that all three meet there.
/// </summary>
public sealed class MovingTrain : VantorEntity
{
    private static readonly Vector3 _away = new(0, -1000, 0);

    /// <summary>Unless authored, the one it stands in.</summary>
    [Authored] private Chunk? _chunk;

    /// <summary>What rides on its roof.</summary>
    [Authored] private SceneObject? _pickups;

    /// <summary>Against that of the character.</summary>
    [Authored] private float _speed = 1;
    [Authored] private float _wagons = 5;
    private TrainMaterialHelper? _materialHelper;
    private MainCharacterSystem? _mainCharacterSystem;
    private TrainAudioSystem? _trainAudioSystem;
    private CharacterMotor? _characterMotor;
    private Vector3 _pickupOffset;
    private float _distance;
    private bool _showingGraphics;

    public float Speed => _speed;
    public float Wagons => _wagons;

    /// <summary>Where it is to be seen: so far ahead of its place.</summary>
    public float Distance => _distance;

    protected override void OnCreated()
    {
        _chunk ??= SceneObject.GetAbove<Chunk>() ?? throw new InvalidOperationException($"{Name} stands on no chunk.");
        _mainCharacterSystem = SystemProvider.Instance.GetSystem<MainCharacterSystem>();
        _trainAudioSystem = SystemProvider.Instance.GetSystem<TrainAudioSystem>();
        _pickupOffset = _pickups.OrNull()?.Transform.LocalPosition ?? Vector3.Zero;
        HidePickups();
        _chunk.OnGraphicsSpawnStarted += HandleGraphicsSpawnStarted;
        _chunk.OnGraphicsSpawned += HandleGraphicsSpawned;
        _chunk.OnDespawned += HandleDespawned;
    }

    protected override void OnDestroyed()
    {
        if (_characterMotor != null) _trainAudioSystem?.UnregisterMovingTrain(this);
    }

    protected override void OnUpdate()
    {
        if (!_characterMotor.IsAlive() || _characterMotor.CurrentState is DeathState) return; // it brakes, or it would drive over whoever watches
        if (_characterMotor.CanAccelerateForward) _distance = (Transform.Position.Z - _characterMotor.WorldBodyCenterPosition.Z) * _speed;
        else _distance -= _characterMotor.ForwardSpeedTarget * VantorTime.deltaTime * _speed; // somebody holds the character: the tram doesn't wait
        Displace();
        if (_pickups != null && _showingGraphics) _pickups.Transform.LocalPosition = _pickupOffset + new Vector3(0, 0, _distance);
    }

    private void HandleGraphicsSpawnStarted(Chunk _) => _showingGraphics = true;

    private void HandleGraphicsSpawned(Chunk _)
    {
        if (!SceneObject.ActiveInHierarchy) return; // chance has left it out this time
        _materialHelper = SceneObject.GetBelow<TrainMaterialHelper>();
        _characterMotor = _mainCharacterSystem?.MainCharacter.OrNull()?.Motor;
        _trainAudioSystem?.RegisterMovingTrain(this);
    }

    private void HandleDespawned(Chunk _)
    {
        _distance = 0;
        Displace();
        if (_characterMotor != null) _trainAudioSystem?.UnregisterMovingTrain(this);
        (_materialHelper, _characterMotor, _showingGraphics) = (null, null, false);
        HidePickups();
    }

    private void Displace()
    {
        if (_materialHelper.IsAlive()) _materialHelper.Displace(_distance);
    }

    private void HidePickups()
    {
        if (_pickups != null) _pickups.Transform.LocalPosition = _away;
    }
}
