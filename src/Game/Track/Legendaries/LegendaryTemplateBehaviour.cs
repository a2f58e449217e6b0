/*
 * Starts and stops a set of clip players and particle systems together. LegendaryTemplateInstance
 * calls Play when the character comes near and Stop when it is no longer near or has passed; Stop
 * also runs on creation, so everything begins at rest.
 */
using MAVRO.Engine.Animation;
using MAVRO.Engine.Drawing.Effects;

namespace MAVRO.Track.Legendaries;

/// <summary>All that moves on a legendary, started and stopped as one.</summary>
public sealed class LegendaryTemplateBehaviour : Component
{
    [Authored] private ClipPlayer[] _animations = [];
    [Authored] private ParticleSystem[] _particles = [];

    /// <summary>What animations have moved: it goes back to its place.</summary>
    [Authored] private Transform[] _transforms = [];
    [Authored] private bool _disableWhileNotTriggered;

    public void Play()
    {
        if (_disableWhileNotTriggered) SceneObject.Active = true;
        foreach (var animation in _animations) animation.Play();
        foreach (var particles in _particles) particles.Play();
    }

    public void Stop()
    {
        foreach (var animation in _animations) animation.Stop();
        foreach (var particles in _particles) Silence(particles);
        // Runs after the animations have stopped. The pose is fixed, not remembered from the
        // template, so only transforms that rest at zero, unrotated and at scale one belong in the
        // list.
        foreach (var moved in _transforms) (moved.LocalPosition, moved.Rotation, moved.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        if (_disableWhileNotTriggered) SceneObject.Active = false;
    }

    protected override void OnCreated() => Stop();

    private static void Silence(ParticleSystem particles)
    {
        particles.Stop();
        particles.Clear();
    }
}
