using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Engine.Physics;
using MAVRO.Events;
using MAVRO.Runner.Character;
using MAVRO.Runner.Motor;
using MAVRO.Track.Entities;
using MAVRO.Track.World;

namespace MAVRO.Run.Entries;

/// <summary>Tells of every barrier that was jumped, rolled under, or left behind in the next lane.</summary>
public sealed class RunControllerBarriersEntry : RunControllerEntry
{
    /// <summary>From the middle of the runner: so far behind it can't hurt any more; so high a jump may go.</summary>
    private const float Behind = 4, Reach = WorldConstants.CellWidth * 1.4f, JumpHeight = 30;

    private readonly List<Collider> _passed = new(32);
    private CharacterMotor? _motor;
    private float _distance;

    public override void RunStarted() => (_motor, _distance) = (SystemProvider.Instance.GetSystem<MainCharacterSystem>()?.MainCharacter.OrNull()?.Motor, 0);

    /// <summary>The distance goes on where the world comes back to its origin.</summary>
    public override void RunUpdate()
    {
        var way = AppManagers.CoreRunner.RunSessionData.Distance - _distance;
        _distance += way;
        if (_motor is not { IsFlying: false } || way <= 0) return;
        var (place, end) = (_motor.WorldBodyCenterPosition, _motor.WorldBodyCenterPosition.Z - Behind);
        _passed.Clear();
        Stage.Current.Part<CollisionWorld>().OverlapBox(place with { Z = end - way / 2 }, new(Reach, JumpHeight, way / 2), Layers.Environment.Mask, _passed);
        foreach (var collider in _passed)
        {
            var isPassedNow = collider.Max.Z <= end && collider.Max.Z > end - way;
            if (isPassedNow && IsBarrier(collider)) EventProvider.Route_BlockerPassed.DispatchEvent();
        }
    }

    private static bool IsBarrier(Collider collider) =>
        collider.SceneObject.Get<VantorEntity>() is { EntityType.GameType: EntityGameType.Blocker or EntityGameType.Gate };
}
