using MAVRO.App.Scenes;
using MAVRO.Runner.Character;
using MAVRO.Runner.Motor;
using MAVRO.Track.Boundaries;
using MAVRO.Track.Chunks;
using MAVRO.Track.Routes;

namespace MAVRO.Presentation.Effects;

/// <summary>For effects that belong to the run character without being part of it.</summary>
internal static class RunCharacter
{
    public static CharacterMotor? Motor => SystemProvider.Instance.GetSystem<MainCharacterSystem>()?.MainCharacter.OrNull()?.Motor;

    /// <summary>Units a second, 0 while there is no character or it stands.</summary>
    public static float Speed => Motor is { IsActive: true, Velocity.Z: > 0 } motor ? motor.ForwardSpeedTarget : 0;

    /// <summary>Whether one of these kinds of scenery stands on its side of the track, where the character is.</summary>
    public static bool IsBeside(BoundarySlotAssetType[] kinds)
    {
        if (Motor?.WorldBodyCenterPosition is not { } at) return false;
        if (SystemProvider.Instance.GetSystem<RouteGenerationSystem>()?.Context.ChunkBuilder?.FindCurrentChunk(at) is not VantorChunk chunk) return false;
        foreach (var kind in kinds)
            if (chunk.GetBoundaryAt(kind.Side, at.Z - chunk.Transform.Position.Z) == kind) return true;
        return false;
    }
}
