using MAVRO.Base.Chance;
using MAVRO.Base.Logging;
using MAVRO.Runner.Motor;
using MAVRO.Track.Spawning;
using MAVRO.Track.World;

namespace MAVRO.Track.Coins;

/// <summary>Lays a trail of coins below the sky that wanders from lane to lane: one coin a frame, until it reaches the landing.</summary>
public sealed class JetpackCoinSpawner : Spawner
{
    [Authored] private SingleSpawner _spawner;

    /// <summary>How far above the flight the coins hang.</summary>
    [Authored] private float _coinYOffset = 6;
    [Authored] private float _distanceBetweenCoins = 30;

    /// <summary>The trail may turn only after so many.</summary>
    [Authored] private int _coinsBetweenPathNodes = 2;
    [Authored] private bool _debug;
    private SceneObject? _coinParent;
    private Component? _routineRunner;
    private FrameLoop? _trail;
    private float _position;
    private int _track, _untilTurn;
    private bool _hasLaid;

    /// <summary>Decides where the trail turns.</summary>
    public MavroRandom? MavroRandom { get; set; }
    public float FlightHeight { get; set; }

    /// <summary>Where the trail ends, along the track.</summary>
    public float Target { get; private set; }

    public override void Spawn(Vector3 position, SceneObject parent, Component? routineRunner, CharacterMotor? motor)
    {
        if (_debug) EngineLog.Info("JetpackCoinSpawner.Spawn");
        if (routineRunner != _routineRunner)
        {
            _trail?.Stop();
            (_routineRunner, _trail) = (routineRunner, routineRunner == null ? null : new(routineRunner, LayNext));
        }
        MavroRandom ??= MavroRandomContainer.Instance.Random;
        (_position, _track) = (position.Z, 0);
    }

    /// <param name="parent">The coins leave together with what is below it.</param>
    public void SetTarget(float target, SceneObject parent)
    {
        if (_debug) EngineLog.Info($"Jetpack coin spawner - SetTarget (spawning coins), target {target}");
        (_coinParent, Target) = (parent, target);
        if (_debug) EngineLog.Info($"Spawn internal _position {_position} target {Target}");
        (_untilTurn, _hasLaid) = (_coinsBetweenPathNodes, false);
        _trail?.Start();
    }

    /// <summary>The coins stay where they are.</summary>
    public void Reset() => _trail?.Stop();

    public void WorldReposition(float amount)
    {
        _position -= amount;
        Target -= amount;
        if (!_coinParent.IsAlive()) return;
        if (_debug) EngineLog.Info($"Jetpack coin spawner world repositions. Number of controlled transforms: {_coinParent.Children.Count}");
        _coinParent.Transform.Position -= new Vector3(0, 0, amount); // with all coins, also those on their way to a magnet
    }

    private bool LayNext()
    {
        if (_hasLaid) _position += _distanceBetweenCoins;
        if (_position >= Target) return false;
        Lay(_track);
        _hasLaid = true;
        _untilTurn--;
        if (_untilTurn > 0) return true;
        Turn();
        _untilTurn = _coinsBetweenPathNodes;
        return true;
    }

    /// <summary>To a neighbouring lane or not, with one coin between the two.</summary>
    private void Turn()
    {
        var step = MavroRandom!.Range(-1, 2);
        var lane = Math.Clamp(_track + step, -1, 1);
        if (lane == _track) return;
        _position += _distanceBetweenCoins;
        Lay(_track + step / 2f);
        _track = lane;
    }

    private void Lay(float lane)
    {
        if (_coinParent.IsAlive()) _spawner.Spawn(new(lane * WorldConstants.CellWidth, FlightHeight + _coinYOffset, _position), _coinParent, null, null);
    }
}
