/*
 * Adds bursts and whirling particles to the snow of ThemeEffectTextureIndent. A milestone of the
 * set challenge runs Explode, which plays the burst, waits, calls ShowExplosion and sets
 * _snowTrailPauseTimer. OnUpdateActiveEffect counts that timer down, and ShouldIndent refuses
 * until it is below zero. Boards that come and go start and stop _boardParticles.
 */
using MAVRO.Base.Clocks;
using MAVRO.Engine.Drawing.Effects;
using MAVRO.Events;
using MAVRO.Run.Milestones;

namespace MAVRO.Presentation.ThemeEffects;

/// <summary>Snow: milestones blow craters into it, and boards whirl it up.</summary>
public sealed class ThemeEffectChristmas : ThemeEffectTextureIndent
{
    private const float BoardParticlesLast = 2;

    [Authored] private ParticleSystem? _milestoneEffect;
    [Authored] private string _challengeId = "";
    [Authored] private ParticleSystem[] _boardParticles = [];

    /// <summary>Seconds from the burst to the crater, and from there to the next step in the snow.</summary>
    [Authored] private float _explosionDelay = 0.5f, _explosionSnowPause = 0.5f;
    private float _snowTrailPauseTimer;

    public override void Initialize(Transform root)
    {
        base.Initialize(root);
        ClearBoardParticles();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Listen(EventProvider.MilestoneCompleted, OnMilestoneCompleted);
    }

    protected override void OnUpdateActiveEffect()
    {
        base.OnUpdateActiveEffect();
        _snowTrailPauseTimer -= VantorTime.deltaTime;
    }

    protected override bool ShouldIndent() => _snowTrailPauseTimer < 0;
    protected override void OnBoardEnabled() => Replay(_boardParticles);

    /// <summary>
    /// ThemeEffectBaseChallenge calls this from Stop as well as for a lost board, so the object may
    /// be inactive by then, and ClearLater is not run.
    /// </summary>
    protected override void OnBoardDisabled()
    {
        foreach (var particles in _boardParticles) particles.Stop();
        if (SceneObject.ActiveInHierarchy && _boardParticles.Length > 0) Run(ClearLater());

        IEnumerator<Wait> ClearLater()
        {
            yield return Wait.RealSeconds(BoardParticlesLast);
            ClearBoardParticles();
        }
    }

    private void ClearBoardParticles()
    {
        foreach (var particles in _boardParticles) particles.Clear();
    }

    private void OnMilestoneCompleted(Milestone milestone)
    {
        if (milestone.ChallengeID == _challengeId) Run(Explode());
    }

    private IEnumerator<Wait> Explode()
    {
        _milestoneEffect?.Replay();
        yield return Wait.RealSeconds(_explosionDelay);
        ShowExplosion();
        // By default steps return about a second after the burst: 0.5 real seconds to the crater,
        // then 0.5 of game time, counted only while the effect is active.
        _snowTrailPauseTimer = _explosionSnowPause;
    }
}
