using MAVRO.Events;

namespace MAVRO.Track.Coins;

/// <summary>Keeps a coin on its arc when the speed changes.</summary>
public sealed class CurveItemRepositioner : Component
{
    /// <summary>The coin, with all that belongs to it.</summary>
    [Authored] private Transform _root;
    private readonly VantorDelegate _followSpeed;
    private CurveSpawner? _curveSpawner;
    private float _t;

    public CurveItemRepositioner() => _followSpeed = FollowSpeed;

    public void Initialize(CurveSpawner curveSpawner, float t)
    {
        if (_curveSpawner == null) EventProvider.Game_SpeedChanged.AddListener(_followSpeed);
        (_curveSpawner, _t) = (curveSpawner, t);
    }

    protected override void OnDisabled()
    {
        EventProvider.Game_SpeedChanged.RemoveListener(_followSpeed);
        _curveSpawner = null;
    }

    private void FollowSpeed() => _root.LocalPosition = _curveSpawner!.GetCurvePositionAt(_t);
}
