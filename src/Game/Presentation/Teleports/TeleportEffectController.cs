/*
 * Covers a change of lanes with an effect while the motor carries the character across. Two motor
 * events drive it, one at the start of the change and one at its finish, and OnUpdate moves
 * _teleportState on by time until it is None again. DefaultTeleportEffectController shrinks the
 * model under an effect material and gives the old look back in End.
 * AnimatedTeleportEffectController hides model and board and plays its own animator, whose end,
 * not the motor's, closes the effect. Initialize must come before Cleanup or any lane change,
 * since Graphics reads Character.
 */
using MAVRO.Base.Clocks;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Drawing.Effects;
using MAVRO.Engine.Tweens;
using MAVRO.Events;
using MAVRO.Presentation.Characters;
using MAVRO.Presentation.World;
using MAVRO.Runner.Character;

namespace MAVRO.Presentation.Teleports;

/// <summary>Shows a change of lanes on a board that leaps through space.</summary>
public abstract class TeleportEffectController : Component
{
    /// <summary>
    /// None means that no teleport runs, and OnUpdate of the derived classes then does nothing.
    /// </summary>
    protected TeleportEffectState _teleportState;

    public CharacterInfo Character { get; private set; } = null!;
    protected CharacterGraphicsController Graphics => Character.Graphics;

    /// <summary>Listens from now on, however often it is called.</summary>
    public virtual void Initialize(CharacterInfo character)
    {
        // Removing first means that a second call cannot leave a handler registered twice and
        // answer one lane change two times.
        StopListening();
        Character = character;
        EventProvider.Motor_LaneChangeStarted.AddListener(OnLaneChangingStarted);
        EventProvider.Motor_LaneChangeFinished.AddListener(OnLaneChangingFinished);
    }

    /// <summary>Leaves character and board as they should look.</summary>
    public virtual void Cleanup() => StopListening();

    protected abstract void OnLaneChangingStarted(int laneOffset);
    protected abstract void OnLaneChangingFinished();
    /// <summary>
    /// The events are static and outlive this component, so they must let go of it even if Cleanup
    /// was not called.
    /// </summary>
    protected override void OnDestroyed() => StopListening();

    private void StopListening()
    {
        EventProvider.Motor_LaneChangeStarted.RemoveListener(OnLaneChangingStarted);
        EventProvider.Motor_LaneChangeFinished.RemoveListener(OnLaneChangingFinished);
    }
}

/// <summary>The character shrinks away in its old lane and springs up in the new one.</summary>
public class DefaultTeleportEffectController : TeleportEffectController
{
    private const string ParamFloat_GameSpeed = "GameSpeed";
    private const float SweptOffset = 0.2f;

    [Authored] protected Material _teleportFXMaterial;
    [Authored] private SceneObject? _warpEffectTemplate;
    [Authored] private float _warpSpeedScale = 0.01f;

    /// <summary>After the lane change, or before it.</summary>
    [Authored] private float _warpPlayOffset = -0.01f;
    [Authored] private Vector3 _endModelScale;
    private IReadOnlyList<Renderer>? _hoverboardRenderers;
    /// <summary>
    /// Filled only while the board wears the effect's material, so null also means that there is
    /// nothing to give back.
    /// </summary>
    private Material?[]? _hoverboardMaterialsCache;
    private Transform? _warp;
    private Tween? _scaleTween;
    private float _timer, _warpPlayTime, _teleportDuration;

    private Transform Model => Graphics.ModelGraphics.Transform;

    public override void Initialize(CharacterInfo character)
    {
        base.Initialize(character);
        Graphics.StopLaneChangingAnimation = true;
    }

    public override void Cleanup()
    {
        base.Cleanup();
        // Comes before the early return, because Initialize sets the flag even if no lane change
        // ever follows.
        Graphics.StopLaneChangingAnimation = false;
        if (_teleportState == TeleportEffectState.None) return;
        // A tween left running would go on shrinking the model after End has set its scale to one.
        _scaleTween?.Kill();
        Graphics.ReparentGraphics();
        End();
    }

    protected override void OnLaneChangingStarted(int laneOffset)
    {
        _teleportDuration = Character.Motor.Abilities.LaneChangeDuration;
        if (_warpEffectTemplate.IsAlive())
        {
            // A negative offset plays the warp before the lane change is over: a duration of 0.3
            // and an offset of -0.01 give 0.29 seconds.
            _warpPlayTime = _teleportDuration + _warpPlayOffset;
            _warp = Graphics.EffectsController.PlayEffectOnCharacter(_warpEffectTemplate, null, usePool: true);
            SetWarpSpeed(0);
        }
        StayBehind();
        Graphics.ModelGraphics.SetMaterials(_teleportFXMaterial);
        _hoverboardRenderers ??= GetBoardRenderers();
        // A lane change can start while the last teleport still runs. The board then already wears
        // the effect's material, and storing that as its own would lose the real one.
        if (_teleportState == TeleportEffectState.None && _hoverboardRenderers != null) _hoverboardMaterialsCache = Dress(_hoverboardRenderers);
        _scaleTween?.Kill();
        _scaleTween = Model.ScaleTo(_endModelScale, _teleportDuration);
        Enter(TeleportEffectState.Disappearing);
    }

    protected override void OnLaneChangingFinished()
    {
        // A finish whose start was not seen here, as after an Initialize in the middle of a
        // change, has nothing to bring back.
        if (_teleportState == TeleportEffectState.None) return;
        _scaleTween?.Kill();
        Graphics.ReparentGraphics();
        // The model keeps this scale for the whole of Appearing, until End sets it to one.
        Model.LocalScale = Vector3.Zero;
        Enter(TeleportEffectState.Appearing);
    }

    protected override void OnUpdate()
    {
        if (_teleportState == TeleportEffectState.None) return;
        _timer += VantorTime.deltaTime;
        if (_teleportState == TeleportEffectState.Disappearing)
        {
            Model.Position = Model.Position with { Z = Character.Motor.WorldPlacerPosition.Z }; // keeps pace in its old lane
            if (_timer < _warpPlayTime) return;
            _teleportState = TeleportEffectState.Invisible;
            SetWarpSpeed(1);
        }
        else if (_teleportState == TeleportEffectState.Appearing && _timer >= _teleportDuration) End();
    }

    /// <summary>
    /// Hangs the model on the controller's own object, which is why OnUpdate sets its Z by hand,
    /// and why the finish and Cleanup call ReparentGraphics.
    /// </summary>
    protected virtual void StayBehind() => Graphics.ModelGraphics.SceneObject.SetParent(SceneObject);
    protected virtual IReadOnlyList<Renderer>? GetBoardRenderers() => Graphics.PropsController.GetCurrentHoverboardRenderers();
    protected virtual Material?[] Dress(IReadOnlyList<Renderer> board) => TeleportEffectHelper.AssignMaterialToAll(board, _teleportFXMaterial);
    protected virtual void Undress(IReadOnlyList<Renderer> board, Material?[] worn) => TeleportEffectHelper.AssignMaterials(board, worn);

    /// <summary>
    /// Both timed phases begin here: the timer restarts and the offset sweeps from 0 to
    /// SweptOffset. _teleportDuration must be set before. The board's renderers share this one
    /// material, so a single tween moves them together.
    /// </summary>
    private void Enter(TeleportEffectState state)
    {
        (_teleportState, _timer) = (state, 0);
        _teleportFXMaterial.Set(ShaderConstants._Offset, 0);
        Tween.To(
            _teleportFXMaterial, static m => m.GetFloat(ShaderConstants._Offset), static (m, offset) => m.Set(ShaderConstants._Offset, offset),
            SweptOffset, _teleportDuration);
    }

    /// <summary>
    /// Reached when Appearing has lasted _teleportDuration, or from Cleanup in mid-teleport.
    /// Renderers and cache are dropped together, so the next lane change asks for the current board
    /// again.
    /// </summary>
    private void End()
    {
        Model.LocalScale = Vector3.One;
        Graphics.ModelGraphics.ResetMaterials();
        // The cache is filled only when renderers were found, so if it is there, the list is too.
        if (_hoverboardMaterialsCache != null) Undress(_hoverboardRenderers!, _hoverboardMaterialsCache);
        (_hoverboardRenderers, _hoverboardMaterialsCache, _teleportState) = (null, null, TeleportEffectState.None);
    }

    /// <summary>A warp waits until the character is gone.</summary>
    private void SetWarpSpeed(float speed)
    {
        if (!_warp.IsAlive()) return;
        // An animator is frozen at speed 0 and released at 1. Particles can only be stopped or
        // replayed, and are looked for only where there is no animator.
        if (_warp.SceneObject.Get<Animator>() is { } animator)
        {
            animator.SetFloat(ParamFloat_GameSpeed, Character.Motor.ForwardSpeedTarget * _warpSpeedScale);
            animator.Speed = speed;
        }
        else if (_warp.SceneObject.Get<ParticleSystem>() is { } particles)
        {
            if (speed > 0) particles.Replay();
            else particles.Stop();
        }
    }
}

/// <summary>For boards of several materials, and with particles of their own. The character shrinks on its way.</summary>
public sealed class MultiMaterialTeleportEffectsController : DefaultTeleportEffectController
{
    protected override void StayBehind() { }
    /// <summary>
    /// Renderers that share an object with a particle system keep their material. The result is a
    /// fixed list, because Undress must meet the same renderers in the same order as Dress.
    /// </summary>
    protected override IReadOnlyList<Renderer>? GetBoardRenderers() =>
        base.GetBoardRenderers()?.Where(renderer => renderer.SceneObject.Get<ParticleSystem>() == null).ToList();
    /// <summary>
    /// The array runs on from renderer to renderer: two of them with 2 and 3 materials give 5
    /// entries, and Undress hands 0 and 1 to the first, 2 to 4 to the second. Change this override
    /// and the next only together.
    /// </summary>
    protected override Material?[] Dress(IReadOnlyList<Renderer> board) => TeleportEffectHelper.AssignMaterialToAllMultiMaterials(board, _teleportFXMaterial);
    protected override void Undress(IReadOnlyList<Renderer> board, Material?[] worn) => TeleportEffectHelper.AssignMultiMaterials(board, worn);
}

/// <summary>Something else is seen where the character left its lane.</summary>
public class AnimatedTeleportEffectController : TeleportEffectController
{
    private static readonly int _gameSpeed = Animator.IdOf("GameSpeed"), _direction = Animator.IdOf("Direction");
    private static readonly int _laneChangingStarted = Animator.IdOf("LaneChangingStarted");

    [Authored] private Animator _animator;
    [Authored] private float _gameSpeedMultiplier = 0.1f;
    [Authored] private bool _reparentToCharacter = true;
    [Authored] private Vector3 _positionOffset;

    /// <summary>Follows the height of the character.</summary>
    [Authored] private Transform? _endEffect;
    [Authored] private float _minAnimationWaitTime = 0.05f;

    /// <summary>Seconds from the end of the animation until the character is seen again.</summary>
    [Authored] private float _endTime = 0.2f;
    [Authored] protected List<Renderer> _hoverboardRenderers = [];
    private Vector3 _startPos;
    private float _timer;

    public override void Initialize(CharacterInfo character)
    {
        base.Initialize(character);
        if (_reparentToCharacter)
        {
            SceneObject.SetParent(character.SceneObject);
            Transform.LocalPosition = Vector3.Zero;
        }
        // Authored renderers win. Only an empty list is filled from the current board, and without
        // a board it stays empty.
        if (_hoverboardRenderers.Count == 0) _hoverboardRenderers = Graphics.PropsController.GetCurrentHoverboardRenderers() ?? [];
        SceneObject.Active = false;
    }

    public override void Cleanup()
    {
        base.Cleanup();
        // Runs whatever the state, so model and board are shown again even if no teleport was on.
        End();
    }

    protected override void OnLaneChangingStarted(int laneOffset)
    {
        // OnUpdate switches the animator off after each animation, so it has to be on again before
        // it gets its trigger.
        SceneObject.Active = _animator.Enabled = true;
        _animator.SetInt(_direction, laneOffset);
        _animator.SetFloat(_gameSpeed, Character.Motor.ForwardSpeedTarget * _gameSpeedMultiplier);
        _animator.SetTrigger(_laneChangingStarted);
        Show(false);
        (_startPos, _timer, _teleportState) = (Character.Motor.WorldPlacerPosition, 0, TeleportEffectState.Disappearing);
    }

    /// <summary>
    /// The lane change may be over before the animation is, so OnUpdate alone decides when the
    /// character comes back.
    /// </summary>
    protected override void OnLaneChangingFinished() { }

    protected override void OnUpdate()
    {
        if (_teleportState == TeleportEffectState.None) return;
        _timer += VantorTime.deltaTime;
        // The animator gets a short time to take up the trigger before its state is read. A Time
        // of 1 or more ends the wait, and so does having no state at all.
        if (_teleportState == TeleportEffectState.Disappearing && _timer >= _minAnimationWaitTime && _animator.GetState() is not { Time: < 1 })
            (_animator.Enabled, _timer, _teleportState) = (false, 0, TeleportEffectState.Invisible);
        else if (_teleportState == TeleportEffectState.Invisible && _timer >= _endTime) End();
        // Set anew each frame, so that being a child of the character does not pull the effect
        // into the new lane. A start at (-2, 0, 50), a character now at Z 58 and an offset of (0,
        // 1, 0) give (-2, 1, 58).
        Transform.Position = _startPos with { Z = Character.Motor.WorldPlacerPosition.Z } + _positionOffset;
    }

    protected override void OnLateUpdate()
    {
        if (_teleportState == TeleportEffectState.Invisible && _endEffect.IsAlive())
            _endEffect.Position = _endEffect.Position with { Y = Character.Motor.WorldPlacerPosition.Y + _positionOffset.Y };
    }

    private void End()
    {
        Show(true);
        _teleportState = TeleportEffectState.None;
    }

    /// <summary>
    /// The list dates from Initialize, so renderers destroyed since then are passed over.
    /// </summary>
    private void Show(bool on)
    {
        Graphics.ModelGraphics.SetRenderersEnabled(on);
        foreach (var renderer in _hoverboardRenderers)
            if (renderer.IsAlive()) renderer.Enabled = on;
    }
}

/// <summary>The board comes out in another colour.</summary>
public sealed class ColorChangingTeleportEffectController : AnimatedTeleportEffectController
{
    [Authored] private TeleportColors _colors = new();

    public override void Initialize(CharacterInfo character)
    {
        base.Initialize(character);
        // Needs the list that base.Initialize may only just have filled.
        _colors.Take(_hoverboardRenderers);
    }

    protected override void OnLaneChangingStarted(int laneOffset)
    {
        base.OnLaneChangingStarted(laneOffset);
        // Follows the base call, which has hidden the board, so its change of colour is not seen.
        // With four bands and an offset of 0.25, a draw of 3 gives (1 + 3) % 4 = 0, the first
        // band.
        _colors.Pick();
    }
}
