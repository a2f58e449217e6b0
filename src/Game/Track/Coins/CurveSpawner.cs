using MAVRO.Runner.Motor;
using MAVRO.Track.Pickups;
using MAVRO.Track.Spawning;

namespace MAVRO.Track.Coins;

/// <summary>Lays coins along an arc. For a fast character it is longer, and holds more of them.</summary>
public sealed class CurveSpawner : Spawner
{
    [Authored] private Curve _curve;
    [Authored] private int _baseNumItems = 5;
    [Authored] private bool _scaleWithSpeed;

    /// <summary>Coins follow the speed even after they were laid.</summary>
    [Authored] private bool _repositionWithSpeed;

    /// <summary>The part of the arc that keeps its place.</summary>
    [Authored] private float _scaleT = 0.5f;
    [Authored] private bool _isInAir;

    private readonly WeakReference<CharacterMotor?> _characterMotor = new(null);

    /// <summary>Whom the last arc was for. This asset outlives the scene, and may not keep all of it.</summary>
    public CharacterMotor? CharacterMotor
    {
        get => _characterMotor.TryGetTarget(out var motor) ? motor : null;
        private set => _characterMotor.SetTarget(value);
    }

    public int NumberOfItems => _scaleWithSpeed ? (int)MathF.Floor((_baseNumItems - 0.5f) * SpeedModifier) + 1 : _baseNumItems;

    private float SpeedModifier => CharacterMotor.OrNull()?.SpeedModifier ?? 1;

    public Vector3 GetCurvePositionAt(float t) => _scaleWithSpeed ? _curve.SpeedScaledPosition(t, _scaleT, SpeedModifier) : _curve.GetRelativePositionAt(t);

    public override void Spawn(Vector3 position, SceneObject parent, Component? routineRunner, CharacterMotor? motor)
    {
        CharacterMotor = motor;
        for (int i = 0, count = NumberOfItems; i < count; i++)
        {
            var t = count == 1 ? 0.5f : (float)i / (count - 1);
            var at = position + GetCurvePositionAt(t);
            if (SpawnItem(at, Quaternion.Identity, parent).GetBelow<CoinPickup>() is not { } coin) continue;
            coin.IsInAir = _isInAir && i > 0; // the first one is taken on the ground
            if (_scaleWithSpeed && _repositionWithSpeed) coin.CurveItemRepositioner?.Initialize(this, t);
            if (coin.Rotator is { } rotator) rotator.SpawnZ = at.Z;
        }
    }
}
