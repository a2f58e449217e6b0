/*
 * Keeps a list of magnetized entities and moves them to their targets. A MagneticEntity adds
 * itself when it is magnetized; each call of UpdateMagneticEntities then moves the listed ones by
 * one frame's step and drops those that are no longer magnetized or whose target is gone.
 * FindMagneticEntities only searches, and leaves the list alone.
 */
using MAVRO.Base.Clocks;
using MAVRO.Base.Collections;
using MAVRO.Base.Components;
using MAVRO.Engine.Physics;
using MAVRO.Track.World;

namespace MAVRO.Track.Pickups;

/// <summary>Moves magnetic entities to their targets, always faster than the character runs.</summary>
public sealed class MagnetSystem : DataAssetSystem
{
    [Authored] private float _relativeSpeedBoost = 2;
    [Authored] private float _minSpeed = 20;
    private readonly List<MagneticEntity> _entities = [];
    private readonly List<Collider> _colliderCache = new(100);

    public void AddMagneticEntity(MagneticEntity entity)
    {
        // Listed twice, an entity would take two steps a frame.
        if (!_entities.Contains(entity)) _entities.Add(entity);
    }

    public void UpdateMagneticEntities(float characterSpeed)
    {
        // With a boost of 2, a speed of 30 gives 60 units a second, and a speed of 5 gives 40,
        // because the minimum of 20 counts.
        var step = MathF.Max(_minSpeed, MathF.Abs(characterSpeed)) * _relativeSpeedBoost * VantorTime.deltaTime;
        // Backwards, so that a removal disturbs only places already visited.
        for (var i = _entities.Count - 1; i >= 0; i--)
        {
            if (_entities[i] is { IsMagnetized: true } entity && entity.IsAlive() && entity.Target.IsAlive())
                Approach(entity.Transform, entity.Target.Position, step);
            else _entities.RemoveUnorderedAt(i);
        }
    }

    public void FindMagneticEntities(Vector3 position, float radius, List<MagneticEntity> result)
    {
        result.Clear();
        _colliderCache.Clear();
        Stage.Current.Part<CollisionWorld>().OverlapSphere(position, radius, Layers.Entity.Mask, _colliderCache);
        foreach (var collider in _colliderCache)
            if (collider.SceneObject.GetAbove<MagneticEntity>() is { } entity) result.Add(entity);
    }

    private static void Approach(Transform mover, Vector3 target, float step)
    {
        var way = target - mover.Position;
        var distance = way.Length();
        // With 10 to go and a step of 4 it moves 4/10 of the way. Within one step it lands on the
        // target, which also avoids dividing by a distance of 0.
        mover.Position = distance <= step ? target : mover.Position + way * (step / distance);
    }
}
