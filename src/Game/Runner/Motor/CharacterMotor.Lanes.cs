using MAVRO.Events;
using MAVRO.Runner.Motor.States;
using MAVRO.Track.Blocks;
using MAVRO.Track.World;

namespace MAVRO.Runner.Motor;

public sealed partial class CharacterMotor
{
    /// <summary>Nearer to the middle of the lane than this is there.</summary>
    private const float LaneChangeThreshold = 0.01f;

    /// <summary>From here on the next lane change in the same direction goes right on, or two of them would stand still in between.</summary>
    private const float LeadsOnThreshold = 1.5f;

    /// <summary>Back from what was hit, for one lane and at any speed: a stumble, slower than a lane change that was meant.</summary>
    private const float ReboundSeconds = 0.5f;

    public bool IsChangingLane { get => _laneStateInfo.IsChangingLane; set => _laneStateInfo.IsChangingLane = value; }

    /// <summary>For one lane. A run or a revive begins at speed 0.</summary>
    private float LaneChangeSeconds => _abilities.LaneChangeDuration / (MathF.Max(Velocity.Z, _abilities.MinSpeed) / _abilities.MinSpeed);

    /// <summary>Across the track, in lanes.</summary>
    private float LanePosition => WorldBodyCenterPosition.X / WorldConstants.CellWidth;

    /// <summary>The player wants to another lane. False: not now, ask again.</summary>
    /// <param name="laneOffset">-1 to the left, 1 to the right.</param>
    public bool ChangeLane(int laneOffset)
    {
        var leadsOn = IsChangingLane && LeadsOn(laneOffset);
        if (laneOffset == 0 || _laneStateInfo.LaneChangeSpeedModifier == 0 || !(leadsOn || CanChangeLane(laneOffset))) return false;
        if (!_config.AllowLaneChangingTowardsBoundaries && IsChangingLaneTowardsBoundary(laneOffset))
        {
            if (_laneStateInfo.HadBoundaryImpact) return true;
            _laneStateInfo.HadBoundaryImpact = true;
            ForceBoundaryImpact(laneOffset);
            return true;
        }
        (_laneStateInfo.HadBoundaryImpact, _laneStateInfo.EntityHitThisMove) = (false, null);
        CanAccelerateForward = true;
        if (leadsOn) AbortLaneChange();
        if (IsChangingLane) TurnBack(laneOffset, LaneChangeSeconds);
        else BeginLaneChange(laneOffset, LaneChangeSeconds);
        EventProvider.Motor_LaneChangeStarted.DispatchEvent(laneOffset);
        return true;
    }

    /// <summary>Moves across so far that this frame ends exactly where the lane change is by now.</summary>
    public void ApplyLaneChangeVelocity()
    {
        ref var lane = ref _laneStateInfo;
        Velocity.X = 0;
        if (!lane.IsChangingLane || Delta <= 0) return;
        lane.RunDistanceWhileLaneChanging += Delta * MathF.Abs(Velocity.Z);
        lane.LaneChangeElapsedTime += Delta * lane.LaneChangeSpeedModifier;
        var x = WorldBodyCenterPosition.X;
        float goal = lane.TargetLane;
        if (lane.LaneChangeElapsedTime < lane.LaneChangeDuration)
        {
            var share = Math.Clamp(lane.LaneChangeElapsedTime / lane.LaneChangeDuration, 0, 1);
            goal = float.Lerp(lane.SourceLanePosition, lane.TargetLane, _config.LaneChangeXCurve.At(share));
        }
        else if (MathF.Abs(goal * WorldConstants.CellWidth - x) < LaneChangeThreshold)
        {
            AbortLaneChange();
            return;
        }
        Velocity.X = (goal * WorldConstants.CellWidth - x) / Delta;
    }

    /// <summary>What is underfoot may slow a lane change, or forbid it.</summary>
    public void UpdateLaneChangeSpeedModifier(Block? block) => _laneStateInfo.LaneChangeSpeedModifier = block?.Config?.LaneChangeSpeedModifier ?? 1;

    /// <summary>Back to the lane it came from.</summary>
    public void CancelLaneChanging()
    {
        ref var lane = ref _laneStateInfo;
        if (!lane.IsChangingLane) return;
        (lane.TargetLane, lane.LaneChangeElapsedTime, lane.SourceLanePosition) = ((int)MathF.Round(lane.SourceLanePosition), 0, LanePosition);
        lane.LaneChangeDuration = MathF.Abs(lane.TargetLane - lane.SourceLanePosition) * ReboundSeconds;
    }

    /// <summary>Goes over into a lane from wherever something left it, unless the player has chosen one.</summary>
    public void SettleInLane(int lane)
    {
        if (IsChangingLane) return;
        ref var change = ref _laneStateInfo;
        (change.IsChangingLane, change.TargetLane, change.SourceLanePosition) = (true, lane, LanePosition);
        (change.LaneChangeElapsedTime, change.RunDistanceWhileLaneChanging) = (0, 0);
        change.LaneChangeDuration = LaneChangeSeconds * MathF.Abs(lane - change.SourceLanePosition);
    }

    public void AbortLaneChange()
    {
        IsChangingLane = false;
        EventProvider.Motor_LaneChangeFinished.DispatchEvent();
    }

    /// <summary>As if it had run into the edge of the track.</summary>
    public void ForceBoundaryImpact(int direction)
    {
        if (!DisableBoundaryImpact) NotifySideImpact(direction >= 1 ? HorizontalImpactType.Right : HorizontalImpactType.Left, null, null);
    }

    /// <summary>During a change only back, and not at once.</summary>
    private bool CanChangeLane(int direction)
    {
        if (!IsChangingLane) return true;
        var goesBack = (_laneStateInfo.TargetLane - _laneStateInfo.SourceLanePosition) * direction < 0;
        return goesBack && _laneStateInfo.RunDistanceWhileLaneChanging >= _config.MinimumTravelBeforeAllowingLaneChange;
    }

    /// <summary>It is nearly in the middle lane, and wants on.</summary>
    private bool LeadsOn(int direction) =>
        _laneStateInfo.TargetLane == 0 && _laneStateInfo.SourceLanePosition * direction < 0 && MathF.Abs(WorldBodyCenterPosition.X) < LeadsOnThreshold;

    private bool IsChangingLaneTowardsBoundary(int direction) =>
        direction == (IsChangingLane ? _laneStateInfo.TargetLane : WorldConstants.GetLanePosition(WorldBodyCenterPosition.X));

    private void TurnBack(int laneOffset, float duration)
    {
        ref var lane = ref _laneStateInfo;
        var (at, step) = (LanePosition, Math.Clamp(laneOffset, -1, 1));
        var nearest = (int)MathF.Round(at);
        lane.TargetLane = (int)MathF.Round(at + laneOffset - step);
        if (nearest == lane.TargetLane && nearest != (int)MathF.Round(lane.SourceLanePosition)) lane.TargetLane = nearest + step;
        (lane.SourceLanePosition, lane.LaneChangeElapsedTime) = (at, 0);
        lane.LaneChangeDuration = duration * MathF.Abs(at - lane.TargetLane) / Math.Abs(laneOffset);
    }

    private void BeginLaneChange(int laneOffset, float duration)
    {
        ref var lane = ref _laneStateInfo;
        if (_currentState is RollingState) SwitchState<RunningState>();
        (lane.LaneChangeDuration, lane.LaneChangeElapsedTime, lane.RunDistanceWhileLaneChanging) = (duration, 0, 0);
        (lane.IsChangingLane, lane.StartedOnRamp) = (true, _runStateInfo.TouchingRamp);
        (lane.TargetLane, lane.SourceLanePosition) = (WorldConstants.GetLanePosition(WorldBodyCenterPosition.X) + laneOffset, LanePosition);
        var hops = _config.JumpOnGroundedLaneChanges && !lane.StartedOnRamp && Grounded
            && _currentState is not (DeterministicJumpingState or JumpingState) && GetSurfaceKind() == SurfaceKind.TrainTop;
        if (hops) Velocity.Y = JumpUtils.EvalulateInitialJumpVelocity(0, 0, _abilities.Gravity, duration);
    }
}
