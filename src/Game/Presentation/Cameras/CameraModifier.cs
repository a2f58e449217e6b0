using MAVRO.App.Scenes;
using MAVRO.Runner.Character;
using MAVRO.Runner.Motor;

namespace MAVRO.Presentation.Cameras;

/// <summary>One thought about where the camera should be. Shared by all configurations that list it.</summary>
public abstract class CameraModifier : DataAsset
{
    public const float FrameCapYMin = -25, FrameCapYMax = 0;

    protected MainCharacterSystem? _mainCharacterSystem;

    /// <summary>Whoever asks at the moment.</summary>
    public CameraConfig Config { get; set; } = null!;

    protected CharacterMotor Motor => _mainCharacterSystem!.MainCharacter!.Motor;

    public static Vector3 AddBias(Vector3 position, Vector3 bias) => position * bias;

    /// <summary>Whenever a scene with a run has loaded.</summary>
    public void Initialize() => _mainCharacterSystem = SystemProvider.Instance.GetSystem<MainCharacterSystem>();

    /// <summary>Whether it changed anything that others should know of.</summary>
    public abstract bool Apply(CameraContext context);

    /// <summary>Keeps the camera from rising over its usual place, or falling far below it.</summary>
    public Vector3 ClampPosition(Vector3 position, CameraContext context)
    {
        var usual = context.Anchor.Position.Y + Config.Offset.Y * Config.OffsetBias.Y;
        return position with { Y = Math.Clamp(position.Y, usual + FrameCapYMin, usual + FrameCapYMax) };
    }

    /// <summary>Takes the camera along on a share of the way up from the last ground.</summary>
    protected void Lift(CameraContext context, float share)
    {
        var rise = Motor.WorldBodyCenterPosition.Y - Motor.LastGroundedY;
        context.Position = ClampPosition(context.Position with { Y = Motor.LastGroundedY + Config.Offset.Y + rise * share }, context);
    }

    protected Vector3 OffsetPosition(CameraContext context) => AddBias(context.Anchor.Position + Config.Offset, Config.OffsetBias);
}
