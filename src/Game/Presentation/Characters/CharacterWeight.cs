using MAVRO.Base.Clocks;
using MAVRO.Events;
using MAVRO.Runner.Motor;

namespace MAVRO.Presentation.Characters;

/// <summary>Gives the run character weight, whatever clip it plays: it banks into turns and swings back, stretches when it takes off, gives way when it lands, climbs what the motor steps onto at once, and is never quite still on a board or on the seat of its trousers. Between two doors there is nothing of it to see.</summary>
public sealed class CharacterWeight : Component
{
    private const float Step = 1 / 120f;

    /// <summary>Shares of its size that it loses or gains in a second, and what is left of it.</summary>
    private const float Vanishing = 11, LeastSize = 0.001f;

    /// <summary>Nothing on the ground rises faster, in units a second, but a step. It is climbed to a third in so many seconds.</summary>
    private const float SteepestRamp = 180, HighestStep = 12, Climbing = 0.035f;

    [Authored] private CharacterGraphics _graphics;

    /// <summary>The bone that carries all others. No clip moves it.</summary>
    [Authored] private Transform _root;

    /// <summary>Degrees for each unit a second to the side, and the most of that speed that counts.</summary>
    [Authored] private float _bank = 0.08f, _fastest = 90;

    /// <summary>How much longer a jump makes it, how much shorter each unit a second of a landing, and at most.</summary>
    [Authored] private float _stretch = 0.09f, _squash = 0.0011f, _mostSquash = 0.13f;

    /// <summary>Degrees that a board rolls and pitches, and that a roll over the sleepers rattles.</summary>
    [Authored] private Vector2 _swell = new(3.2f, 1.6f), _rattle = new(3, 2.4f);
    private CharacterGraphicsController? _controller;
    private CharacterMotor? _motor;
    private Spring _roll = new(3.1f, 0.42f), _pitch = new(2.6f, 0.5f), _length = new(4.2f, 0.4f);
    private float _x, _y, _below, _size = 1;
    private bool _isGone;
    private Vector3 _rest;

    protected override void OnCreated() => _rest = _root.LocalPosition;

    protected override void OnEnabled()
    {
        Listen(EventProvider.Motor_JumpStarted, OnJump);
        Listen(EventProvider.Motor_Landed, OnLanded);
        Listen(EventProvider.Motor_TeleportingStarted, OnVanished);
        Listen(EventProvider.Motor_TeleportingFinished, OnAppeared);
    }

    protected override void OnDisabled()
    {
        _root.LocalPosition = _rest;
        _root.LocalRotation = Quaternion.Identity;
        _root.LocalScale = Vector3.One;
        _below = 0;
        _size = 1;
        _isGone = false;
    }

    protected override void OnStarted()
    {
        _controller = _graphics.SceneObject.GetAbove<CharacterGraphicsController>();
        _motor = _graphics.SceneObject.GetAbove<CharacterMotor>();
    }

    /// <summary>After the clips of this frame.</summary>
    protected override void OnLateUpdate()
    {
        var dt = VantorTime.deltaTime;
        if (dt <= 0 || _motor == null || _controller == null) return;
        var (x, y) = (_motor.WorldPlacerPosition.X, _motor.WorldPlacerPosition.Y);
        var (aside, rise) = (Math.Clamp((x - _x) / dt, -_fastest, _fastest), y - _y);
        if (_motor.Grounded && rise > SteepestRamp * dt && rise < HighestStep) _below += rise;
        (_x, _y, _below) = (x, y, _below * MathF.Exp(-dt / Climbing));
        var isRiding = _controller is { HoverboardActive: true, JetpackActive: false, PogostickActive: false };
        var (sway, pace) = isRiding ? (_swell, 1f) : _controller.IsRolling && _motor.Grounded ? (_rattle, 6f) : (Vector2.Zero, 0f);
        var (rollGoal, pitchGoal) = (sway.X * MathF.Sin(VantorTime.time * 3.7f * pace) - aside * _bank, sway.Y * MathF.Sin(VantorTime.time * 5.3f * pace));
        _size = Math.Clamp(_size + (_isGone ? -Vanishing : Vanishing) * dt, LeastSize, 1);
        for (; dt > 0; dt -= Step)
        {
            _roll.Move(rollGoal, MathF.Min(dt, Step));
            _pitch.Move(pitchGoal, MathF.Min(dt, Step));
            _length.Move(0, MathF.Min(dt, Step));
        }
        _root.LocalPosition = _rest - new Vector3(0, _below, 0);
        _root.LocalRotation = Rotation.FromAngles(new(_pitch.At, 0, _roll.At));
        _root.LocalScale = _size * new Vector3(1 - _length.At / 2, 1 + _length.At, 1 - _length.At / 2);
    }

    private void OnVanished() => _isGone = true;
    private void OnAppeared() => _isGone = false;

    private void OnJump(JumpEventData _) => _length.Push(_stretch);

    private void OnLanded()
    {
        if (_motor != null) _length.Push(-MathF.Min(MathF.Abs(_motor.LastImpactVelocity.Y) * _squash, _mostSquash));
    }

    /// <summary>Overshoots its goal and comes back.</summary>
    /// <param name="beats">Swings a second.</param>
    /// <param name="damping">1 would only just not overshoot.</param>
    private struct Spring(float beats, float damping)
    {
        private readonly float _pull = MathF.Tau * beats;
        private readonly float _damping = damping;
        private float _speed;

        public float At { get; private set; }

        /// <summary>So hard that it goes about this far.</summary>
        public void Push(float far) => _speed = far * _pull * 1.6f;

        public void Move(float goal, float dt)
        {
            _speed += ((goal - At) * _pull - 2 * _damping * _speed) * _pull * dt;
            At += _speed * dt;
        }
    }
}
