using MAVRO.Base.Clocks;
using MAVRO.Runner.Abilities;
using MAVRO.Runner.Motor.States;

namespace MAVRO.Presentation.Cameras;

/// <summary>Behind the character. The first in every list.</summary>
public sealed class CameraOffsetModifier : CameraModifier
{
    public override bool Apply(CameraContext context)
    {
        (context.FocusOffset, context.Position) = (Vector3.Zero, OffsetPosition(context));
        return false;
    }
}

/// <summary>Jumps don't lift the camera: it keeps the height of the last ground.</summary>
public sealed class CameraGroundedModifier : CameraModifier
{
    public override bool Apply(CameraContext context)
    {
        if (Motor.WorldBodyCenterPosition.Y < Motor.LastGroundedY) return false;
        context.Position = context.Position with { Y = Motor.LastGroundedY + Config.Offset.Y };
        return true;
    }
}

/// <summary>Somebody who drops from a roof is soon out of the picture, so the camera hurries after.</summary>
public sealed class CameraDropModifier : CameraModifier
{
    /// <summary>Times the usual speed.</summary>
    [Authored] private float _hurry = 2;

    public override bool Apply(CameraContext context)
    {
        if (context.Position.Y >= context.Camera.Transform.Position.Y) return false;
        context.Speed = context.Speed with { Y = context.Speed.Y * _hurry };
        return true;
    }
}

/// <summary>Special jumps lift the camera part of the way.</summary>
public sealed class CameraJumpModifier : CameraModifier
{
    [Authored] private List<AbilityWrapper> _abilitySettings = [];
    private AbilityWrapper? _activeSettings;
    private int _lastJump;

    public override bool Apply(CameraContext context)
    {
        if (Motor.JumpCount != _lastJump) (_activeSettings, _lastJump) = (Motor.Grounded ? null : Find(), Motor.JumpCount);
        if (_activeSettings == null || Motor.Grounded) return false;
        Lift(context, _activeSettings.OffsetFactor);
        return true;
    }

    private AbilityWrapper? Find()
    {
        foreach (var settings in _abilitySettings)
            if (Motor.Abilities.GetAbility<ICharacterAbility>(settings.Ability.AbilityID) is { UserCount: > 0 }) return settings;
        return null;
    }

    [Authored]
    public sealed class AbilityWrapper
    {
        public CharacterAbilityBlueprint Ability;
        public float OffsetFactor;
    }
}

/// <summary>Whoever a pad throws over trams takes the camera along, and whoever goes through a door finds it there: it would fly through them.</summary>
public sealed class CameraThrowModifier : CameraModifier
{
    /// <summary>How much of the way up the camera goes along.</summary>
    [Authored] private float _offsetFactor = 0.8f;

    /// <summary>Times the usual speed, to the far side of a door.</summary>
    [Authored] private float _hurry = 2;
    private bool _isThrown;

    public override bool Apply(CameraContext context)
    {
        if (Motor.CurrentState is TeleportingState { ExitPad: var exit })
        {
            context.Position = context.Position with { Y = exit.Transform.Position.Y + Config.Offset.Y };
            context.Speed = context.Speed with { Y = context.Speed.Y * _hurry };
            return true;
        }
        _isThrown = Motor.CurrentState is DeterministicJumpingState || _isThrown && Motor.CurrentState is FallingState;
        if (!_isThrown || Motor.WorldBodyCenterPosition.Y < Motor.LastGroundedY) return false;
        Lift(context, _offsetFactor);
        return true;
    }
}

/// <summary>Some abilities widen the view.</summary>
public sealed class CameraFieldOfViewModifier : CameraModifier
{
    /// <summary>How much of the way it goes in a second.</summary>
    [Authored] private float _smoothSpeed = 0.5f;
    [Authored] private List<AbilityWrapper> _abilitySettings = [];

    public override bool Apply(CameraContext context)
    {
        var active = AbilityWrapper.Empty;
        foreach (var settings in _abilitySettings)
        {
            if (Motor.Abilities.GetAbility<ICharacterAbility>(settings.Ability.AbilityID) is not { UserCount: > 0 }) continue;
            active = settings;
            break;
        }
        var share = Math.Clamp(VantorTime.deltaTime * _smoothSpeed, 0, 1);
        context.FieldOfView = float.Lerp(context.FieldOfView, Config.FieldOfView + active.FieldOfViewOffset, share);
        return true;
    }

    [Authored]
    public sealed class AbilityWrapper
    {
        public CharacterAbilityBlueprint Ability;

        /// <summary>In degrees.</summary>
        public int FieldOfViewOffset;

        public static AbilityWrapper Empty { get; } = new();
    }
}

/// <summary>Rises and falls back in a flight. All curves run from 0 to 1, the time of the climb.</summary>
public sealed class CameraFlyModifier : CameraModifier
{
    [Authored] private KeyCurve _yPositionOffset = KeyCurve.Linear, _zPositionOffset = KeyCurve.Linear, _yFocusOffset = KeyCurve.Linear;

    public override bool Apply(CameraContext context)
    {
        (context.Position, context.FocusOffset) = (OffsetPosition(context), Vector3.Zero);
        if (Motor.CurrentState is not FlyingState { HeightDelta: var height }) return false;
        context.Position += new Vector3(0, _yPositionOffset.At(height), _zPositionOffset.At(height));
        context.FocusOffset = new(0, _yFocusOffset.At(height), 0);
        return false;
    }
}

/// <summary>Follows the great leaps of a pogo stick. The curves run over the time of a leap.</summary>
public sealed class CameraPogoModifier : CameraModifier
{
    [Authored] private KeyCurve _yPositionOffset = KeyCurve.Linear, _yFocusOffset = KeyCurve.Linear;
    private CustomJumpingState? _jumpState;
    private Vector3 _originalPosition;
    private float _jumpT;

    public override bool Apply(CameraContext context)
    {
        var position = OffsetPosition(context);
        if (Motor.CurrentState is CustomJumpingState jump && (jump != _jumpState || jump.JumpT < _jumpT)) // the motor uses its states again
            (_jumpState, _originalPosition) = (jump, position);
        if (_jumpState == null)
        {
            (context.Position, context.FocusOffset) = (position, Vector3.Zero);
            return false;
        }
        _jumpT = _jumpState.JumpT;
        var share = Math.Clamp(_yPositionOffset.At(_jumpT), 0, 1);
        context.Position = ClampPosition(position with { Y = float.Lerp(_originalPosition.Y, position.Y, share) }, context);
        context.FocusOffset = new(0, _yFocusOffset.At(_jumpT), 0);
        return false;
    }
}

/// <summary>A piece of the track that the camera has to fit into.</summary>
public interface ICameraEnvironment
{
    /// <summary>False if it has nothing to say now.</summary>
    bool Apply(CameraContext context);
}

/// <summary>Lets tunnels and gates change the camera while the character is inside.</summary>
public sealed class CameraEnvironmentModifier : CameraModifier
{
    private readonly List<ICameraEnvironment> _environments = new(4);

    public void Register(ICameraEnvironment environment)
    {
        if (!_environments.Contains(environment)) _environments.Add(environment);
    }

    public void Unregister(ICameraEnvironment environment) => _environments.Remove(environment);

    /// <summary>The first that applies is the only one.</summary>
    public override bool Apply(CameraContext context)
    {
        foreach (var environment in _environments)
            if (environment.Apply(context)) return true;
        return false;
    }
}
