/*
 * Hides board and rider when a leap starts and brings them back when it ends. TeleportStart and
 * TeleportEnd come from outside; in between, the OnUpdate of each effect counts _timer and moves
 * _teleportState on, which returns to None at the end. Initialize has to name the character first,
 * as Model is read through it. Cleanup may come at any moment and puts everything back on view.
 */
using MAVRO.Base.Clocks;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Tweens;
using MAVRO.Presentation.Characters;
using MAVRO.Presentation.Menus;

namespace MAVRO.Presentation.Teleports;

/// <summary>Shows on a screen how the board leaps. The clips of its rider say when.</summary>
public abstract class MenuTeleportEffectController : Component
{
    [Authored] protected List<Renderer> _hoverboardRenderers = [];

    /// <summary>Takes one from every object beside it.</summary>
    [Authored] private bool _lookForHoverboardRenderers;
    protected TeleportEffectState _teleportState;
    /// <summary>
    /// Seconds since the last EnterState, which sets it to zero. The base class doesn't count it
    /// up; its heirs do.
    /// </summary>
    protected float _timer;

    public MenuCharacter? Character { get; private set; }
    /// <summary>
    /// Null without a character, or once it or its graphics are destroyed, so callers have to test
    /// it.
    /// </summary>
    protected CharacterGraphics? Model => Character.OrNull()?.CharacterGraphics.OrNull();

    public virtual void Initialize(MenuCharacter? character) => Character = character;

    public abstract void Cleanup();
    [Authored] public abstract void TeleportStart();
    [Authored] public abstract void TeleportEnd();

    protected override void OnStarted()
    {
        // Looks once, at the start, among the active neighbours under the same parent. What joins
        // the board later isn't hidden with it.
        if (!_lookForHoverboardRenderers || SceneObject.Parent is not { } board) return;
        foreach (var child in board.Children)
            if (child != SceneObject && child.Active && child.GetBelow<Renderer>() is { } renderer) _hoverboardRenderers.Add(renderer);
    }

    protected void EnterState(TeleportEffectState state) => (_teleportState, _timer) = (state, 0);

    protected void EnableDisableRenderers(bool on)
    {
        foreach (var renderer in _hoverboardRenderers)
            if (renderer.IsAlive()) renderer.Enabled = on;
    }
}

/// <summary>The character shrinks away, and is back with a flash.</summary>
public sealed class DefaultMenuTeleportEffectController : MenuTeleportEffectController
{
    [Authored] private Material _teleportFXMaterial;
    [Authored] private SceneObject? _warpEffectTemplate;
    [Authored] private ModelAttachPointType? _warpAttachPoint;
    [Authored] private Vector3 _endModelScale;
    [Authored] private float _teleportStartDuration = 0.15f;
    [Authored] private float _teleportEndDuration = 0.2f;
    private SceneObject? _warp;
    /// <summary>
    /// Set only while a leap is under way. The materials are given back along _hoverboardRenderers,
    /// so that list should keep its order until then.
    /// </summary>
    private Material?[]? _hoverboardMaterialsCache;
    private Tween? _scaleTween;

    private Transform? RootTransform => Character.OrNull()?.Transform;

    public override void TeleportStart()
    {
        // A second start during a leap is ignored. Otherwise the effect material would be
        // remembered as the board's own, and the real ones lost.
        if (_teleportState != TeleportEffectState.None || Model is not { } model) return;
        // The copy is made at the first leap and used again for later ones. It stays hidden until
        // TeleportEnd.
        if (!_warp.IsAlive()) _warp = _warpEffectTemplate.OrNull()?.Copy();
        if (_warp != null) _warp.Active = false;
        model.SetMaterials(_teleportFXMaterial);
        model.DisableEyeAnimations();
        _hoverboardMaterialsCache = TeleportEffectHelper.AssignMaterialToAll(_hoverboardRenderers, _teleportFXMaterial);
        // Model was found through Character, so RootTransform can't be null here.
        _scaleTween = RootTransform!.ScaleTo(_endModelScale, _teleportStartDuration);
        EnterState(TeleportEffectState.Disappearing);
    }

    public override void TeleportEnd()
    {
        if (Model is not { } model) return;
        // Stopped before the scale is set, or a tween still running would go on shrinking the
        // character.
        _scaleTween?.Kill();
        RootTransform!.LocalScale = Vector3.One;
        if (_warp.IsAlive())
        {
            if (model.AttachPoints.GetAttachPoint(_warpAttachPoint) is { } point) _warp.Transform.Position = point.Position;
            _warp.Active = true;
        }
        model.EnableEyeAnimations();
        // Renderers and materials come back only when this state has run its time, so the flash is
        // seen first.
        EnterState(TeleportEffectState.Appearing);
    }

    public override void Cleanup()
    {
        _scaleTween?.Kill();
        if (RootTransform is { } root) root.LocalScale = Vector3.One;
        ShowAll();
        Model?.EnableEyeAnimations();
        _warp.OrNull()?.Destroy();
        // Lets the next TeleportStart make a new copy.
        _warp = null;
    }

    protected override void OnUpdate()
    {
        if (_teleportState == TeleportEffectState.None) return;
        _timer += VantorTime.deltaTime;
        // After 0.15 seconds by default everything is hidden. Invisible has no time limit: it
        // lasts until TeleportEnd or Cleanup.
        if (_teleportState == TeleportEffectState.Disappearing && _timer >= _teleportStartDuration)
        {
            EnterState(TeleportEffectState.Invisible);
            RootTransform!.LocalScale = Vector3.Zero;
            Model?.SetRenderersEnabled(false);
            EnableDisableRenderers(false);
        }
        else if (_teleportState == TeleportEffectState.Appearing && _timer >= _teleportEndDuration)
        {
            ShowAll();
            if (_warp.IsAlive()) _warp.Active = false;
        }
    }

    private void ShowAll()
    {
        EnterState(TeleportEffectState.None);
        Model?.SetRenderersEnabled(true);
        Model?.ResetMaterials();
        EnableDisableRenderers(true);
        if (_hoverboardMaterialsCache != null) TeleportEffectHelper.AssignMaterials(_hoverboardRenderers, _hoverboardMaterialsCache);
        // Dropped once given back, so that a later Cleanup doesn't put old materials on the board
        // again.
        _hoverboardMaterialsCache = null;
    }
}

/// <summary>One flash takes the character away, another brings it back.</summary>
public class SimpleWarpsMenuTeleportEffectController : MenuTeleportEffectController
{
    [Authored] private SceneObject _startWarp, _endWarp;
    [Authored] private ModelAttachPointType? _warpAttachPoint;
    [Authored] private Vector3 _scale = Vector3.One;
    [Authored] private float _teleportEndDuration = 0.2f;
    private Quaternion _startWarpRotation = Quaternion.Identity, _endWarpRotation = Quaternion.Identity;

    /// <summary>
    /// Keeps the local rotations of both flashes, because Play writes over them. Cleanup puts them
    /// back, so a later Initialize reads the same ones.
    /// </summary>
    public override void Initialize(MenuCharacter? character)
    {
        base.Initialize(character);
        (_startWarpRotation, _endWarpRotation) = (_startWarp.Transform.LocalRotation, _endWarp.Transform.LocalRotation);
        HideWarps();
    }

    public override void TeleportStart()
    {
        if (_teleportState != TeleportEffectState.None) return;
        EnterState(TeleportEffectState.Disappearing);
        // Both go off first, so that Play switches the start flash on afresh even if it was left
        // active by the last leap.
        HideWarps();
        Show(false);
        Play(_startWarp, _startWarpRotation);
    }

    public override void TeleportEnd()
    {
        // Taken in any state, even without a start before it. OnUpdate then shows the character
        // after _teleportEndDuration.
        EnterState(TeleportEffectState.Appearing);
        Play(_endWarp, _endWarpRotation);
    }

    public override void Cleanup()
    {
        Show(true);
        EnterState(TeleportEffectState.None);
        (_startWarp.Transform.LocalRotation, _endWarp.Transform.LocalRotation) = (_startWarpRotation, _endWarpRotation);
    }

    protected override void OnUpdate()
    {
        if (_teleportState == TeleportEffectState.None) return;
        _timer += VantorTime.deltaTime;
        // Only Appearing runs out by itself. Disappearing waits for TeleportEnd, however long that
        // takes.
        if (_teleportState != TeleportEffectState.Appearing || _timer < _teleportEndDuration) return;
        Show(true);
        EnterState(TeleportEffectState.None);
    }

    private void HideWarps() => _startWarp.Active = _endWarp.Active = false;

    private void Show(bool on)
    {
        Model?.SetRenderersEnabled(on);
        // The shadow isn't switched with the model's renderers, and would stay on the ground
        // alone.
        if (Character.OrNull()?.EffectsController.OrNull()?.CurrentShadow.OrNull() is { } shadow) shadow.Active = on;
        EnableDisableRenderers(on);
    }

    private void Play(SceneObject warp, Quaternion rotation)
    {
        // Without an attach point the flash plays where it is. The kept local rotation is set as
        // the world rotation, so the turn of the parent doesn't count.
        if (Model?.AttachPoints.GetAttachPoint(_warpAttachPoint) is { } point) warp.Transform.Position = point.Position;
        (warp.Transform.Rotation, warp.Transform.LocalScale) = (rotation, _scale);
        warp.Active = true;
    }
}

/// <summary>Each leap shows the next colour of the board.</summary>
public sealed class ColorChangingMenuTeleportEffectController : SimpleWarpsMenuTeleportEffectController
{
    [Authored] private TeleportColors _colors = new();

    public override void TeleportStart()
    {
        // Runs first, so the board is already hidden, by this call or by a leap still under way,
        // when its colour changes.
        base.TeleportStart();
        _colors.Step();
    }

    public override void Cleanup()
    {
        base.Cleanup();
        _colors.Reset();
    }

    protected override void OnStarted()
    {
        // Has to come first: it may still add the renderers that Take is given.
        base.OnStarted();
        _colors.Take(_hoverboardRenderers);
    }
}
