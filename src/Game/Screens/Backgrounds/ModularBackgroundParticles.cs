/*
 * Switches two optional particle cylinders, one for each direction, as a pair. Either may be
 * missing, and calls for it are then skipped.
 */
using MAVRO.Presentation.Menus;

namespace MAVRO.Screens.Backgrounds;

/// <summary>Streams towards the player, or away.</summary>
public sealed class ModularBackgroundParticles : Component
{
    [Authored] private BackgroundCylinderParticles? _particlesForward, _particlesBackward;

    public void SetParticleState(LoadingScreenParticleDirection direction)
    {
        // Hiding both first lets a new direction replace the old one. None therefore ends with
        // nothing shown, while Both passes the two tests below.
        HideParticles();
        if (direction is LoadingScreenParticleDirection.Forward or LoadingScreenParticleDirection.Both) _particlesForward.OrNull()?.ShowParticles();
        if (direction is LoadingScreenParticleDirection.Backward or LoadingScreenParticleDirection.Both) _particlesBackward.OrNull()?.ShowParticles();
    }

    public void HideParticles()
    {
        _particlesForward.OrNull()?.HideParticles();
        _particlesBackward.OrNull()?.HideParticles();
    }

    /// <summary>
    /// Reaches the hidden cylinder as well, so callers needn't know which direction is on.
    /// </summary>
    public void SetSimulationSpeed(float speed)
    {
        _particlesForward.OrNull()?.SetSimulationSpeed(speed);
        _particlesBackward.OrNull()?.SetSimulationSpeed(speed);
    }
}
