/*
 * Turns the contacts the character controller reports into flags for ground, sides and front,
 * along with the block or entity that was hit. OnControllerHit classifies a contact by its normal
 * and height, then hands boxes to SetSideImpact or SortFrontalImpact, which work out corners,
 * ramps and edges that can be stepped over. The results of several contacts gather in one shared
 * state, where a later contact overwrites the details of an earlier one. ClearImpactFrame has to
 * run before new contacts are gathered, or old ones count again.
 */
using MAVRO.Base.Geometry;
using MAVRO.Engine.Physics;
using MAVRO.Track.Blocks;
using MAVRO.Track.Entities;
using MAVRO.Track.World;

namespace MAVRO.Runner.Motor;

/// <summary>Hears of every contact of a move and sorts it into the impact frame.</summary>
public sealed class CharacterCollision : Component
{
    /// <summary>
    /// A normal of unit length passes as frontal when it lies within about 37 degrees of pointing
    /// straight back at the runner, since the cosine of 37 degrees is about 0.8.
    /// </summary>
    private const float FrontalImpactThreshold = -0.8f, BesideCorner = 1;

    [Authored] private CharacterMotor _motor;
    [Authored] private CharacterMotorConfig _config;
    [Authored] private CharacterController _controller;
    private readonly List<ControllerHit> _hitsThisFrame = new(16);
    private ImpactFrameState _impactFrameState;

    public ImpactFrameState ImpactFrame => _impactFrameState;
    /// <summary>
    /// This is the live list, not a copy: ClearImpactFrame empties it for whoever still holds it.
    /// </summary>
    public List<ControllerHit> Hits => _hitsThisFrame;

    public bool ColliderEnable
    {
        get => _controller.DetectCollisions;
        set
        {
            _controller.DetectCollisions = value;
            UpdateLayers();
        }
    }

    public void ClearImpactFrame()
    {
        _impactFrameState = default;
        _hitsThisFrame.Clear();
    }

    public void UpdateLayers() => SceneObject.Layer = ColliderEnable ? Layers.Character : Layers.CharacterNoCollision;

    protected override void OnCreated() => _controller.Hit += OnControllerHit;

    private void OnControllerHit(ControllerHit hit)
    {
        _hitsThisFrame.Add(hit);
        _impactFrameState.ImpactVelocity = _motor.Velocity;
        var (point, normal) = (hit.Point, hit.Normal);
        var isFrontal = normal.Z < FrontalImpactThreshold;
        var isSide = MathF.Abs(normal.X) > 0.5f;
        // The lowest part of the body, up to 0.9 radii above its underside. With height 2, radius
        // 0.5 and a centre 1 above the position, contacts less than 0.45 above the position count
        // as ground.
        var isBottom = point.Y < Transform.Position.Y - _controller.Height / 2 + 0.9f * _controller.Radius + _controller.Center.Y;
        if (!isFrontal && !isSide && !isBottom) return;

        var block = hit.Collider.SceneObject.Get<BlockCollider>()?.Block;
        var entity = hit.Collider.SceneObject.Get<IEntityProvider>();
        var entityType = entity?.EntityType;
        if (isBottom)
            (_impactFrameState.Bottom, _impactFrameState.BottomBlock, _impactFrameState.BottomEntityType) = (true, block, entityType);
        // Ground may be of any collider shape and is noted before this. Sides and fronts are
        // measured against the extents of a box, so other shapes end here.
        if (hit.Collider is not BoxCollider box) return;
        // A slanted normal such as X 0.55, Z -0.83 passes both tests; the side wins, so that a
        // graze isn't taken for a head-on crash.
        if (isSide) SetSideImpact(box, point, normal, block, entity, entityType);
        else if (isFrontal) SortFrontalImpact(box, point, block, entity, entityType);
    }

    private void SetSideImpact(BoxCollider box, Vector3 point, Vector3 normal, Block? block, IEntityProvider? entity, EntityType? entityType)
    {
        ref var frame = ref _impactFrameState;
        // The normal points away from the obstacle, so a positive X means it stands to the left.
        // This has to be set before the depth is measured, because GoesOnAt picks its direction
        // from it.
        if (normal.X > 0) frame.Left = true;
        else frame.Right = true;
        (frame.SideBlock, frame.SideEntity, frame.SideEntityType) = (block, entity, entityType);
        SetSideImpactDepth(point.Z, box.Size.Z, box.Min.Z, box.Max.Z);

        var height = _controller.Height;
        var feet = _controller.Transform.Position;
        if (block is not { ColliderType: BlockColliderType.Ramp } || point.Y >= feet.Y + height * _config.LowerImpactHeightRatioThreshold) return;
        if (RayCastHelper.Raycast(feet + new Vector3(0, height, 0), new(MathF.Sign(normal.X), 0, 0), 2, Layers.Environment.Mask)) return;
        (frame.LowerSide, frame.SideImpactY) = (true, MathF.Max(RampBeside(point, normal), frame.SideImpactY));
    }

    /// <summary>How high the ramp is where the body would stand on it. From any lower it would end up inside, and run into what the ramp leads to.</summary>
    private float RampBeside(Vector3 point, Vector3 normal)
    {
        // Looks down from head height, one radius into the ramp and one radius ahead. A contact at
        // X 1 with a normal of X -1 and a radius of 0.4 is probed at X 1.4. If the ray finds
        // nothing, the height of the contact has to do.
        var above = new Vector3(point.X - MathF.Sign(normal.X) * _controller.Radius, _controller.Max.Y, _controller.Transform.Position.Z + _controller.Radius);
        if (!RayCastHelper.Raycast(above, -Vector3.UnitY, _controller.Height, Layers.Environment.Mask)) return point.Y;
        return MathF.Max(point.Y, RayCastHelper.LastResult[0].Point.Y);
    }

    /// <summary>The middle of what body and obstacle share in height decides: legs, chest or head.</summary>
    private void SortFrontalImpact(BoxCollider box, Vector3 point, Block? block, IEntityProvider? entity, EntityType? entityType)
    {
        var top = box.Transform.ToWorld(box.Center + box.Size / 2).Y;
        var (feet, head) = (_controller.Min.Y, _controller.Max.Y);
        // With feet at 0 and head at 2, a box from 1.5 to 3 shares 1.5 to 2 with the body: the
        // middle is 1.75 and the ratio 0.875. A box from 0 to 0.5 gives 0.125.
        var middle = (MathF.Max(feet, box.Min.Y) + MathF.Min(head, box.Max.Y)) / 2;
        var ratio = (middle - feet) / (head - feet);
        var directions = entity?.CollisionDirections ?? CollisionDirectionForEntity.All;

        if (ratio > _config.UpperImpactMinHeight)
        {
            SetUpperFrontalImpact(entityType, entity);
            SetFrontalImpactOffset(point.X, box.Min.X, box.Max.X, directions);
            return;
        }
        var isLow = ratio < _config.LowerImpactMaxHeight;
        // Kept even if the hit ends up as a full frontal one, so the height of the edge is known
        // for a low wall either way.
        if (isLow) _impactFrameState.LowerFrontalTargetRootY = top;
        // With wall climbing on, a low hit is never stepped over and goes on as frontal. Hits at
        // chest height may still pass if the edge is within a step.
        if (!(isLow && _config.WallClimbEnabled) && CanGetOverEdge(top, _controller.Height, Transform.Position))
        {
            SetLowerFrontalImpact(entityType, top);
            return;
        }
        SetFrontalImpact(entityType, block, entity);
        // Corners are left out only for a hit at chest height on a block without a config; a hit
        // without any block does get them.
        if (isLow || block is not { Config: null }) SetFrontalImpactOffset(point.X, box.Min.X, box.Max.X, directions);
    }

    /// <summary>The faster the run, the farther the corners reach.</summary>
    private void SetSideImpactDepth(float hitPointZ, float colliderSizeZ, float boundsMinZ, float boundsMaxZ)
    {
        var share = Math.Clamp((_motor.ForwardSpeedTarget - _config.InitialTargetSpeed) / (_config.FinalTargetSpeed - _config.InitialTargetSpeed), 0, 1);
        if (float.IsNaN(share)) share = 0; // both speeds are the same
        // Half the box is the limit, so the front and back regions can't overlap. At a share of
        // 0.5 between depths 1 and 3 the result is 2, but a box 3 long cuts it to 1.5.
        var depth = MathF.Min(float.Lerp(_config.CornerImpactRegionDepthMin, _config.CornerImpactRegionDepthMax, share), colliderSizeZ / 2);
        if (hitPointZ < boundsMinZ + depth && !GoesOnAt(boundsMinZ - BesideCorner)) _impactFrameState.SideDepth = SideImpactDepth.FrontCorner;
        else if (hitPointZ > boundsMaxZ - depth && !GoesOnAt(boundsMaxZ + BesideCorner)) _impactFrameState.SideDepth = SideImpactDepth.BackCorner;
    }

    /// <summary>Where the next wagon stands there is no corner: whoever slid on would hit that one, too, and die of a single mistake.</summary>
    private bool GoesOnAt(float z)
    {
        // The ray starts in the middle of the body, moved along the track to z, and reaches one
        // radius past its side.
        var (body, way) = (_controller.Transform.Position with { Z = z }, _impactFrameState.Left ? -1 : 1);
        return RayCastHelper.Raycast(body + _controller.Center, new(way, 0, 0), 2 * _controller.Radius, Layers.Environment.Mask, TriggerRule.Ignore);
    }

    private bool CanGetOverEdge(float frontalTopEdgeY, float characterHeight, Vector3 position)
    {
        // The edge may be at most one step above the position, and the way 2 units ahead must be
        // free one step above the edge. With height 2 and a ratio of 0.3 a step is 0.6: an edge at
        // 0.5 passes if nothing is hit at 1.1, one at 0.7 fails.
        var step = _config.LowerImpactHeightRatioThreshold * characterHeight;
        if (position.Y + step < frontalTopEdgeY) return false;
        return !RayCastHelper.Raycast(position with { Y = frontalTopEdgeY + step }, Vector3.UnitZ, 2, Layers.Environment.Mask);
    }

    private void SetFrontalImpact(EntityType? entityType, Block? block, IEntityProvider? entity)
    {
        (_impactFrameState.Frontal, _impactFrameState.FrontalBlock) = (true, block);
        (_impactFrameState.FrontalEntity, _impactFrameState.FrontalEntityType) = (entity, entityType);
    }

    private void SetUpperFrontalImpact(EntityType? entityType, IEntityProvider? entity) =>
        (_impactFrameState.UpperFrontal, _impactFrameState.FrontalEntity, _impactFrameState.FrontalEntityType) = (true, entity, entityType);

    private void SetLowerFrontalImpact(EntityType? entityType, float frontalTopEdgeY) =>
        (_impactFrameState.LowerFrontal, _impactFrameState.LowerFrontalTargetRootY, _impactFrameState.LowerFrontalEntityType) = (true, frontalTopEdgeY, entityType);

    private void SetFrontalImpactOffset(float hitPointX, float boundsMinX, float boundsMaxX, CollisionDirectionForEntity directions)
    {
        // On a box from -1 to 1 with a width of 0.3, a hit at -0.8 is the left corner and one at
        // 0.5 is none. An entity that doesn't allow a direction gets no corner there.
        var width = _config.CornerImpactRegionWidth;
        if (hitPointX < boundsMinX + width && (directions & CollisionDirectionForEntity.Left) != 0)
            _impactFrameState.FrontalOffset = FrontalImpactOffset.LeftCorner;
        else if (hitPointX > boundsMaxX - width && (directions & CollisionDirectionForEntity.Right) != 0)
            _impactFrameState.FrontalOffset = FrontalImpactOffset.RightCorner;
    }
}
