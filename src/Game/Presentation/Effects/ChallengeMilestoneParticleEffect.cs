using MAVRO.Engine.Drawing.Effects;
using MAVRO.Events;

namespace MAVRO.Presentation.Effects;

/// <summary>Bursts round the runner when a prize of a challenge is reached.</summary>
public sealed class ChallengeMilestoneParticleEffect : Component
{
    [Authored] private ParticleSystem _particleSystem;

    protected override void OnEnabled() => Listen(EventProvider.MilestoneCompleted, milestone =>
    {
        if (!string.IsNullOrEmpty(milestone.ChallengeID)) _particleSystem.Replay();
    });
}
