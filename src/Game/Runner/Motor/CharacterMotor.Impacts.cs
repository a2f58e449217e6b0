/*
 * Turns the contacts of one movement frame into impact events and into changes of lane, height and
 * speed. CheckSideImpact and CheckFrontalImpact do nothing while the motor is inactive; from there
 * a hit is announced, stepped onto or passed to HitCorner. Side hits and corner hits share
 * EntityHitThisMove, which keeps one entity from being announced again until ChangeLane accepts a
 * new move or the lane state is reset.
 */
using MAVRO.Events;
using MAVRO.Runner.Motor.States;
using MAVRO.Track.Blocks;
using MAVRO.Track.Entities;

namespace MAVRO.Runner.Motor;

public sealed partial class CharacterMotor
{
    /// <summary>Announces a hit from the side, and decides whether a lane change goes on after it.</summary>
    public bool CheckSideImpact(in ImpactFrameState frame)
    {
        if (!IsActive || !frame.Side) return false;
        if (frame.LowerSide)
        {
            // UpdateMovement puts the feet at SideImpactY for such a frame, so this is a step up:
            // no event, and the lane change runs on.
            Velocity.Y = 0;
            return true;
        }
        // CancelLaneChanging keeps the remembered entity, so touching it again on the way back
        // stays silent. A null entity never matches.
        if (_laneStateInfo.EntityHitThisMove != null && _laneStateInfo.EntityHitThisMove == frame.SideEntity) return true;
        _laneStateInfo.EntityHitThisMove = frame.SideEntity;

        if (frame.SideDepth == SideImpactDepth.Middle)
        {
            CancelLaneChanging();
            NotifySideImpact(frame.Left ? HorizontalImpactType.Left : HorizontalImpactType.Right, frame.SideBlock, frame.SideEntityType);
            return true;
        }
        if (frame.SideDepth == SideImpactDepth.BackCorner && _abilities.NoCornerCollision) return false;
        var leadsAway = frame.Left && _laneStateInfo.IsChangingRight || frame.Right && _laneStateInfo.IsChangingLeft;
        // A left hit while changing right already leads away, so that change goes on. Back corners
        // never cancel it.
        if (frame.SideDepth == SideImpactDepth.FrontCorner && !leadsAway) CancelLaneChanging();
        NotifySideImpact(frame.Left ? HorizontalImpactType.CornerLeft : HorizontalImpactType.CornerRight, frame.SideBlock, frame.SideEntityType);
        return true;
    }

    /// <summary>True when the move ended at something: the state decides nothing else in this frame.</summary>
    public bool CheckFrontalImpact(in ImpactFrameState frame)
    {
        if (!IsActive) return false;
        if (!frame.Frontal && !frame.UpperFrontal) return frame.LowerFrontal && StepOver(frame);
        // Comes before the head check, so a corner met during a lane change counts as a corner at
        // head height too.
        if (IsChangingLane && frame.FrontalOffset != FrontalImpactOffset.Middle) return HitCorner(frame);
        if (frame.UpperFrontal)
        {
            EventProvider.Motor_ImpactUpper.DispatchEvent(new(frame.FrontalBlock, frame.FrontalEntityType, HorizontalImpactType.Frontal, VerticalImpactType.Head));
            return true;
        }
        // Stays false until a jump, dive, flight or accepted lane change sets it again; a Jump
        // before that only clears the block.
        CanAccelerateForward = false;
        EventProvider.Motor_ImpactFrontal.DispatchEvent(new(frame.FrontalBlock, frame.FrontalEntityType, HorizontalImpactType.Frontal, VerticalImpactType.Center));
        return true;
    }

    public void NotifyLowerImpact(in ImpactFrameState frame)
    {
        // Only the event is dropped; StepOver still lifts the character.
        if (_abilities.NoLowerCollision) return;
        EventProvider.Motor_ImpactLower.DispatchEvent(new(frame.FrontalBlock, frame.LowerFrontalEntityType, HorizontalImpactType.Frontal, VerticalImpactType.Legs));
    }

    /// <summary>Neither block nor entity: the edge of the track.</summary>
    public void NotifySideImpact(HorizontalImpactType horizontalImpact, Block? block, EntityType? entityType) =>
        EventProvider.Motor_ImpactSide.DispatchEvent(new(block, entityType, horizontalImpact, VerticalImpactType.Center));

    private bool StepOver(in ImpactFrameState frame)
    {
        Teleport(WorldPlacerPosition with { Y = frame.LowerFrontalTargetRootY });
        Velocity.Y = 0;
        NotifyLowerImpact(frame);
        SwitchState<RunningState>();
        return true;
    }

    /// <summary>Caught on a corner while moving across: thrown back where it came from, unless the thing is hard.</summary>
    private bool HitCorner(in ImpactFrameState frame)
    {
        if (_laneStateInfo.EntityHitThisMove != null && _laneStateInfo.EntityHitThisMove == frame.FrontalEntity) return true;
        // Positive to the right: from lane 0 to lane 1 it is 1, so a LeftCorner hit calls
        // ChangeLane(-1).
        var way = _laneStateInfo.TargetLane - _laneStateInfo.SourceLanePosition;
        var isTrailing = way > 0 && frame.FrontalOffset == FrontalImpactOffset.LeftCorner || way < 0 && frame.FrontalOffset == FrontalImpactOffset.RightCorner;
        if (isTrailing && frame.FrontalEntityType is not { ImpactType: ImpactType.Hard }) ChangeLane((int)-way);
        else if (_abilities.NoCornerCollision)
        {
            _laneStateInfo.EntityHitThisMove = frame.FrontalEntity;
            return false;
        }
        // Must follow ChangeLane, which clears this field when it accepts the move back.
        _laneStateInfo.EntityHitThisMove = frame.FrontalEntity;
        var corner = way > 0 ? HorizontalImpactType.CornerLeft : HorizontalImpactType.CornerRight;
        EventProvider.Motor_ImpactFrontalLaneChange.DispatchEvent(new(frame.FrontalBlock, frame.FrontalEntityType, corner, VerticalImpactType.Center));
        return true;
    }
}
