/*
 * Feeds the shaders, through WorldLook, the character's position and the sizes of two zones around
 * it. StartEffect runs a tween of _growth from 0 to 1, and EffectSizeUpdate turns each step into
 * MeshSize and ColorSize. ThemeEffectRegrowth adds a colour ratio: OnEnabled reads how many tiers
 * are reached, and each later milestone of its challenge runs ShowTier, which counts one more.
 */
using MAVRO.App;
using MAVRO.Challenges.Data;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Drawing.Effects;
using MAVRO.Engine.Tweens;
using MAVRO.Events;
using MAVRO.Presentation.World;
using MAVRO.Run.Milestones;

namespace MAVRO.Presentation.ThemeEffects;

/// <summary>Lets colour and growth spread around the character, for the shaders that follow it.</summary>
public class ThemeEffectMeshShader : ThemeEffectSegments
{
    /// <summary>
    /// Takes the place of the character's position on Stop, far beyond the 60 where the zones end
    /// by default.
    /// </summary>
    private static readonly Vector4 _farAway = new(5000, 0, 0, 0);

    /// <summary>Where the zones begin to end, and where they end.</summary>
    [Authored] private float _smoothStepStart = 40, _smoothStepEnd = 60;
    [Authored] private float _greySmoothMultiplier = 1, _meshSmoothMultiplier = 1;

    /// <summary>Seconds until they are at full size.</summary>
    [Authored] private float _spawnTime = 2;
    private Tween? _activationTweener;
    private float _growth;

    protected static WorldLook Look => Stage.Current.Part<WorldLook>();

    public override void Initialize(Transform root)
    {
        // StartEffect sets this too, but may not run until a board is ridden, and the zones must
        // be closed until then.
        EffectSizeUpdate(0);
        base.Initialize(root);
    }

    /// <summary>What was shown stays as it is, without the character in its middle.</summary>
    public override void Stop()
    {
        base.Stop();
        Look.Set(ShaderConstants.PlayerPos, _farAway);
    }

    protected override void StartEffect()
    {
        base.StartEffect();
        // Two tweens at once would both write _growth, and the zones would flicker between their
        // sizes.
        _activationTweener?.Kill();
        EffectSizeUpdate(0);
        _activationTweener = Tween.To(this, static e => e._growth, static (e, growth) => e.EffectSizeUpdate(growth), 1, _spawnTime).With(Ease.InOutSine);
    }

    protected override void OnUpdateActiveEffect()
    {
        base.OnUpdateActiveEffect();
        Look.Set(ShaderConstants.PlayerPos, new Vector4(_mainCharacter.Position, 0));
    }

    private void EffectSizeUpdate(float growth)
    {
        _growth = growth;
        // Start and end grow in step: at a growth of 0.5 the default 40 and 60 become 20 and 30,
        // before each zone's own multiplier.
        var size = new Vector4(_smoothStepStart, _smoothStepEnd, 0, 0) * growth;
        Look.Set(ShaderConstants.MeshSize, size * _meshSmoothMultiplier);
        Look.Set(ShaderConstants.ColorSize, size * _greySmoothMultiplier);
    }
}

/// <summary>A pale world that gets its colours back, tier by tier of a challenge.</summary>
public sealed class ThemeEffectRegrowth : ThemeEffectMeshShader
{
    private const int UnknownTiers = 8;
    private const float TreesGrow = 3;

    [Authored] private string _challengeId = "";
    [Authored] private Transform? _treesRoot, _flowersRoot;

    /// <summary>Seconds from the first particles to the others.</summary>
    [Authored] private float _delayTime;
    [Authored] private ParticleSystem[] _particles = [], _delayedParticles = [];
    private int _completedTiers, _totalTiers;

    private static float WorldGrayValue { set => Look.Set(ShaderConstants._AlternateColorRatio, value); }

    public override void Initialize(Transform root)
    {
        base.Initialize(root);
        _treesRoot.OrNull()?.SceneObject.SetParent(null);
        _flowersRoot.OrNull()?.SceneObject.SetParent(null);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Listen(EventProvider.MilestoneCompleted, OnMilestoneCompleted);
        // An unknown challenge counts as UnknownTiers with none reached, which gives a ratio of 0.
        var tiers = AppManagers.Challenges.GetChallenge(_challengeId)?.RewardTiers;
        (_totalTiers, _completedTiers) = (tiers?.Count ?? UnknownTiers, tiers?.Count(tier => tier.State != RewardState.Locked) ?? 0);
        ShowProgress();
    }

    /// <summary>
    /// A board brings only the first particles; ShowTier breaks off before it counts a tier.
    /// </summary>
    protected override void OnBoardEnabled() => Run(ShowTier(full: false));

    protected override void OnUpdateActiveEffect()
    {
        base.OnUpdateActiveEffect();
        if (_flowersRoot.IsAlive()) _flowersRoot.Position = _mainCharacter.Position with { Y = 0 };
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // Initialize took both roots out of this object, so they would outlive it.
        Remove(_treesRoot);
        Remove(_flowersRoot);
    }

    private void OnMilestoneCompleted(Milestone milestone)
    {
        if (milestone.ChallengeID == _challengeId) Run(ShowTier(full: true));
    }

    private IEnumerator<Wait> ShowTier(bool full)
    {
        Replay(_particles);
        yield return Wait.RealSeconds(_delayTime);
        if (!full) yield break;
        // The trees are set down once per tier, one segment ahead of the character, while the
        // flowers follow it every frame.
        if (_treesRoot.IsAlive()) _treesRoot.Position = new(0, 0, _mainCharacter.Position.Z + SegmentSize);
        Replay(_delayedParticles);
        // Counted here and not read again from the challenge: with 2 of 5 tiers reached, the ratio
        // goes from 0.4 to 0.6.
        _completedTiers++;
        ShowProgress();
        yield return Wait.RealSeconds(TreesGrow);
        foreach (var particles in _delayedParticles) particles.Clear();
    }

    /// <summary>
    /// The cast keeps the division from being cut to whole numbers, and a challenge without tiers
    /// gives 0 instead of dividing by it.
    /// </summary>
    private void ShowProgress() => WorldGrayValue = _totalTiers > 0 ? _completedTiers / (float)_totalTiers : 0;
}
