/*
 * Runs a two-phase timer that shuts and opens the eyes by setting one blend shape of the face.
 * OnUpdate counts up to the current wait, flips the state and picks the next wait. It needs a
 * renderer and settings, which arrive through separate calls. While IsEyeBeingAnimated is set, the
 * timer rests and the head's listener drives the shape instead.
 */
using MAVRO.Base.Chance;
using MAVRO.Base.Clocks;
using MAVRO.Engine.Drawing;

namespace MAVRO.Presentation.Characters;

/// <summary>Closes the eyes of a character now and then, while no clip does it.</summary>
public sealed class CharacterBlinkController : Component
{
    [Authored] private int _blinkBlendShapeIndex;

    /// <summary>Weights of the shape, of 100.</summary>
    [Authored] private float _closedEyeValue = 100, _openEyeValue;
    private SkinnedRenderer? _faceRenderer;
    private BlendShapeListener? _headBlendShapeListener;
    private EyeBlinkSettings? _blinkSettings;
    /// <summary>
    /// Seconds spent in the current phase, and the length of that phase, whether open or closed.
    /// </summary>
    private float _blinkTimer, _blinkWaitTime;
    private bool _isBlinking;

    public bool IsEyeBeingAnimated { get; set; }

    public void AssignMeshRenderer(SkinnedRenderer? renderer)
    {
        if (!renderer.IsAlive()) return;
        _faceRenderer = renderer;
        EnableBlinkIfValid();
    }

    public void AssignHeadBlendShapeListener(BlendShapeListener? listener) => _headBlendShapeListener = listener;

    /// <summary>Without settings the eyes stay open.</summary>
    public void Initialize(EyeBlinkSettings? settings)
    {
        _blinkSettings = settings;
        // Opens the eyes before the state is forgotten, or they would stay shut through the next
        // wait.
        if (_isBlinking && _faceRenderer.IsAlive()) SetEyes(_openEyeValue);
        (_isBlinking, _blinkTimer, _blinkWaitTime) = (false, 0, GetBlinkWaitTime());
    }

    /// <summary>A head that can't blink switches this off.</summary>
    public void EnableBlinkIfValid()
    {
        if (!_faceRenderer.IsAlive() || _blinkSettings == null) return;
        Enabled = _faceRenderer.Mesh is { } mesh && _blinkBlendShapeIndex < mesh.Shapes.Length;
        if (Enabled) SetEyes(_openEyeValue);
    }

    public void DisableBlink()
    {
        if (_isBlinking)
        {
            // Has to run before Enabled goes false, since ToggleBlink does nothing on a disabled
            // component.
            ToggleBlink();
            (_isBlinking, _blinkTimer, _blinkWaitTime) = (false, 0, GetBlinkWaitTime());
        }
        Enabled = false;
    }

    /// <summary>In the next frame, if they are open.</summary>
    public void Blink()
    {
        // Filling the timer makes the next counted frame flip the state; with closed eyes that
        // would cut the blink short.
        if (!_isBlinking) _blinkTimer = _blinkWaitTime;
    }

    /// <summary>How long the eyes stay open.</summary>
    public float GetBlinkWaitTime() => _blinkSettings == null ? 0 : EngineRandomGen.DefaultRandom.Range(_blinkSettings.MinTimeBetweenBlinks, _blinkSettings.MaxTimeBetweenBlinks);

    protected override void OnUpdate()
    {
        if (_faceRenderer is not { SceneObject.ActiveInHierarchy: true } || _blinkSettings == null) return;
        // The listener writes in late update, so it would overwrite the blink if its connection
        // stayed on.
        _headBlendShapeListener.OrNull()?.SetBlendShapeEnabled(_blinkBlendShapeIndex, IsEyeBeingAnimated);
        if (IsEyeBeingAnimated) return;
        _blinkTimer += VantorTime.deltaTime;
        if (_blinkTimer < _blinkWaitTime) return;
        // Flips first, because the next wait depends on the new state: BlinkDuration once closed,
        // a fresh random wait once open.
        ToggleBlink();
        (_blinkTimer, _blinkWaitTime) = (0, _isBlinking ? _blinkSettings.BlinkDuration : GetBlinkWaitTime());
    }

    private void ToggleBlink()
    {
        if (!Enabled) return;
        _isBlinking = !_isBlinking;
        SetEyes(_isBlinking ? _closedEyeValue : _openEyeValue);
    }

    private void SetEyes(float value) => _faceRenderer!.SetShape(_blinkBlendShapeIndex, value / 100);
}
