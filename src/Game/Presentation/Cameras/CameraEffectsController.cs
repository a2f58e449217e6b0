/*
 * Plays the revive effect and the speed stripes in front of the camera. Each is copied from its
 * template when first needed and kept for the next time; the stripes follow the events of
 * SpeedupPowerEffect.
 */
using MAVRO.Engine.Drawing.Effects;
using MAVRO.Runner.Powers.Effects;

namespace MAVRO.Presentation.Cameras;

/// <summary>Effects right before the lens.</summary>
public sealed class CameraEffectsController : Component
{
    [Authored] private Transform _reviveEffectParent, _speedStripesParent;
    [Authored] private ParticleSystem? _reviveEffectTemplate;
    [Authored] private SceneObject? _speedStripesEffect;
    private ParticleSystem? _reviveEffect;
    private SceneObject? _speedStripesInstance;

    public void PlayReviveEffect()
    {
        // Copies again only if there is no living copy. Without a template the field stays null
        // and nothing plays.
        if (!_reviveEffect.IsAlive()) _reviveEffect = _reviveEffectTemplate?.Copy(_reviveEffectParent.SceneObject);
        _reviveEffect?.Replay();
    }

    public void PlaySpeedStripes()
    {
        if (!_speedStripesInstance.IsAlive()) _speedStripesInstance = _speedStripesEffect.OrNull()?.Copy(_speedStripesParent.SceneObject);
        // Switches on a kept copy that StopSpeedStripes had hidden.
        if (_speedStripesInstance != null) _speedStripesInstance.Active = true;
    }

    public void StopSpeedStripes()
    {
        // Hidden rather than destroyed, so the next start needs no new copy. Does nothing if the
        // stripes were never shown.
        if (_speedStripesInstance.IsAlive()) _speedStripesInstance.Active = false;
    }

    protected override void OnCreated() => Listen(SpeedupPowerEffect.OnSpeedStripes, ShowSpeedStripes);

    private void ShowSpeedStripes(bool show)
    {
        if (show) PlaySpeedStripes();
        else StopSpeedStripes();
    }
}
