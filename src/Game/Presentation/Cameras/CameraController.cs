using MAVRO.Base;
using MAVRO.Base.Clocks;
using MAVRO.Engine.Drawing;
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Runner.Character;
using MAVRO.Runner.Motor;
using MAVRO.Track.Routes;

namespace MAVRO.Presentation.Cameras;

/// <summary>The one camera of the world: sways before the home screen, follows the character in a run. The states of a run say which, frame by frame.</summary>
public sealed class CameraController : Component
{
    private const float ImpactShake = 0.3f, BoosterShake = 0.15f;

    [Authored] private Camera _camera;

    /// <summary>From the camera to what it looks at in a run; in the menu, the way it faces.</summary>
    [Authored] private Vector3 _focus;

    /// <summary>How far a shake goes.</summary>
    [Authored] private float _shakePower = 3;
    [Authored] private CameraConfig _defaultConfig, _pogoConfig;
    [Authored] private CameraConfig? _menuConfig, _caughtConfig;
    [Authored] private CameraConfigWrapper _flightConfigWrapper;

    /// <summary>Stands where the character waits, so that the rig below it can swing round.</summary>
    [Authored] private Transform? _rigRoot;

    private readonly GlobalBool _isAlive = VariableProvider.Instance.GetBool(BoolVariableId.IsAlive)!;
    private readonly GlobalBool _cameraGameplay = VariableProvider.Instance.GetBool(BoolVariableId.CameraGameplay)!;
    private readonly List<CameraConfigWrapper> _configStates = [];
    private CharacterInfo? _character;
    private CameraContext? _context;
    private CameraConfig? _config;
    private Vector3 _menuHandledRatio;
    private float _tiltOffset, _shakeLength;

    /// <summary>Radians a second of the sway, as a product.</summary>
    [Authored] public Vector3 MenuHandheldDistance { get; set; }
    [Authored] public Vector3 MenuHandheldSpeed { get; set; }

    public Camera Camera => _camera;
    public bool CameraEnabled { get => _camera.Enabled; set => _camera.Enabled = value; }
    [Authored] public CameraEffectsController? Effects { get; private set; }

    /// <summary>Where lessons show their arrows.</summary>
    [Authored] public Transform? ArrowRoot { get; private set; }

    /// <summary>Tunnels and gates change the camera through it.</summary>
    [Authored] public CameraEnvironmentModifier? EnvironmentModifier { get; private set; }

    /// <summary>Films another character from now on.</summary>
    public void Initialize(CharacterInfo character)
    {
        (_character, _config) = (character, _defaultConfig);
        _context = new(_camera, _focus, character.Transform);
        Forget();
        _configStates.Add(_flightConfigWrapper);
        _configStates.Add(new CameraConfigEventWrapper(_pogoConfig, EventId.Pickups_PogoStick, EventId.Powerup_PogoStickDisabled));
        if (_caughtConfig != null) _configStates.Add(new CaughtCameraWrapper(_caughtConfig));
        _configStates.Sort((a, b) => a.Config.Priority.CompareTo(b.Config.Priority));
        foreach (var state in _configStates)
        {
            state.Initialize();
            state.StateChanged += OnStateChanged;
        }
        ResetController();
    }

    public void ResetController()
    {
        _shakeLength = 0;
        if (_context == null || _config == null) return;
        _context.FieldOfView = _config.FieldOfView;
        if (_rigRoot.IsAlive()) _rigRoot.Position = _context.Anchor.Position;
    }

    /// <summary>One frame of following.</summary>
    public void UpdateGameplay() => UpdateGameplay(VantorTime.deltaTime);

    /// <param name="seconds">Real ones where the game stands still. A second is a cut.</param>
    public void UpdateGameplay(float seconds)
    {
        if (_config == null || _context == null || !_cameraGameplay) return;
        _context.Speed = _config.Speed;
        _config.ApplyModifiers(_context);

        var (from, to, speed) = (_camera.Transform.Position, _context.Position, _context.Speed * seconds);
        var at = new Vector3(Ease(from.X, to.X, speed.X), Ease(from.Y, to.Y, speed.Y), _isAlive ? Ease(from.Z, to.Z, speed.Z) : from.Z);
        _camera.Transform.Position = at;
        _camera.FieldOfView = _context.FieldOfView;
        _tiltOffset = Ease(_tiltOffset, _context.FocusOffset.Y, speed.Y);
        _camera.LookAt(at + _focus + _context.FocusOffset with { Y = _tiltOffset });
        if (_shakeLength <= 0) return;

        var phase = _shakeLength * VantorTime.time;
        _camera.Transform.Position = at + _shakePower * new Vector3(2 * CameraNoise.At(phase, 0.5f) - 1, 2 * CameraNoise.At(0.5f, phase) - 1, 0);
        _shakeLength -= VantorTime.deltaTime;
    }

    /// <summary>One frame of swaying, as if held in a hand.</summary>
    public void UpdateMenu()
    {
        if (_menuConfig == null) return;
        _menuHandledRatio += VantorTime.deltaTime * MenuHandheldSpeed * MenuHandheldDistance;
        var sway = new Vector3(MathF.Cos(_menuHandledRatio.X), MathF.Sin(_menuHandledRatio.Y), MathF.Sin(_menuHandledRatio.Z));
        _camera.Transform.LocalPosition = _menuConfig.Offset + sway;
        var (rise, turn) = (MathF.Atan2(_focus.Y, new Vector2(_focus.X, _focus.Z).Length()), MathF.Atan2(_focus.X, _focus.Z));
        _camera.Transform.LocalAngles = new(-float.RadiansToDegrees(rise), float.RadiansToDegrees(turn), 0);
        _camera.FieldOfView = _menuConfig.FieldOfView;
        _tiltOffset = 0;
    }

    /// <summary>The world moves back towards its origin, and the camera with it.</summary>
    public void WorldReposition(float amount) => _camera.Transform.Position -= new Vector3(0, 0, amount);

    /// <summary>The longest shake wins.</summary>
    public void Shake(float seconds) => _shakeLength = Math.Max(_shakeLength, seconds);

    /// <summary>Until the next landing or power.</summary>
    public void SetCameraConfig(CameraConfig? config) => _config = config;
    public void ResetCameraConfig() => _config = _defaultConfig;

    protected override void OnCreated()
    {
        Listen(EventProvider.Powerup_ScoreBoosterMaxed, ShakeForBooster);
        Listen(EventProvider.Motor_Landed, ChooseConfig);
        Listen(EventProvider.Motor_FlightStarted, OnFlightStarted);
        Listen(EventProvider.Motor_FlightFinished, OnFlightFinished);
        Listen(EventProvider.Motor_ImpactFrontalLaneChange, ShakeForImpact);
        Listen(EventProvider.Motor_ImpactFrontal, ShakeForImpact);
        Listen(EventProvider.Motor_ImpactLower, ShakeForImpact);
        Listen(EventProvider.Motor_ImpactUpper, ShakeForImpact);
        Listen(EventProvider.Motor_ImpactSide, ShakeForImpact);
    }

    protected override void OnDestroyed() => Forget();

    /// <summary>Never past the goal, however long the frame was.</summary>
    private static float Ease(float from, float to, float share) => float.Lerp(from, to, Math.Clamp(share, 0, 1));

    private void Forget()
    {
        foreach (var state in _configStates)
        {
            state.Uninitialize();
            state.StateChanged -= OnStateChanged;
        }
        _configStates.Clear();
    }

    private void OnStateChanged(CameraConfig _) => ChooseConfig();
    private void OnFlightStarted(FlightMode _) => _flightConfigWrapper.IsActive = true;
    private void OnFlightFinished(FlightMode _) => _flightConfigWrapper.IsActive = false;
    private void ShakeForBooster() => Shake(BoosterShake);
    private void ShakeForImpact(CollisionEventData _) => Shake(ImpactShake);

    /// <summary>On the ground the best one films at once. In the air only one that can't wait takes over.</summary>
    private void ChooseConfig()
    {
        if (!_character.IsAlive()) return;
        var isGrounded = _character.Motor.Grounded;
        var found = _configStates.Find(isGrounded, static (state, isGrounded) => state.IsActive && (isGrounded || state.Config.ApplyInstantly))?.Config;
        if (isGrounded || found != null) _config = found;
        _config ??= _defaultConfig;
    }
}
