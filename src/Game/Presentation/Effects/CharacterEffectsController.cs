/*
 * Makes, shows and hides the effects on a character's body when other code asks. PrepareForRun
 * comes before a run: it copies the lasting effects, reserves pooled ones and applies the theme.
 * CharacterAttachPoints must be set before that, as coins, shadow and dizzy stars find their
 * places through it. The Show methods then switch on a kept copy or spawn from the pool, and the
 * Hide methods switch it off or give it back. ShowEffect does the placing for most one-off
 * effects, and Replay adds reuse to it.
 */
using MAVRO.Base.Chance;
using MAVRO.Base.Logging;
using MAVRO.Base.Pools;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Drawing.Effects;
using MAVRO.Events;
using MAVRO.Presentation.Animation;
using MAVRO.Presentation.Characters;
using MAVRO.Runner.Powers;
using MAVRO.Track.Routes;

namespace MAVRO.Presentation.Effects;

/// <summary>Something that shows which power a mystery pick-up held.</summary>
public interface IPickupAnimation { void StartAnimation(); }

/// <summary>The effects on the body of a character. It decides nothing: others say what to show.</summary>
public sealed partial class CharacterEffectsController : Component
{
    [Authored] private string _effectsPoolName = "";
    [Authored] private CharacterEffectsConfig _config;

    /// <summary>Where effects hang, unless they have a place of their own.</summary>
    [Authored] private Transform? _effectsRoot, _effectsRootUpper, _hoverboardCrashEffectRoot, _flightPuffEffectRoot, _mysteryPickupEffectRoot;
    [Authored] private ParticleSystem? _reviveEffect;
    [Authored] private ModelAttachPointType? _magnetVFXAttachPoint, _regularCoinVFXAttachPoint;
    [Authored] private Vector3 _regularCoinVFXAttachPointOffset;
    [Authored] private ShadowEffectController? _shadowController;

    /// <summary>
    /// One slot for each ring, so a later call plays the rings that are still alive instead of
    /// spawning more.
    /// </summary>
    private readonly Animator?[] _scoreBoosterEffectAnimators = new Animator?[3];
    private InstancePool? _pool;
    private Transform? _coinEffectsTransform, _powerupEffectsTransform, _grindEffect;
    private RollDirtEffectController? _rollDirtEffect;
    private BushCollisionEffectController? _bushLeavesEffect;
    private DizzyStarsEffectsController? _dizzyStarsEffect;
    private ParticleSystem? _hoverboardCrashEffect, _mysteryPickupEffect, _scoreBoosterMaxEffect;
    private SceneObject? _shadowEffect;

    /// <summary>Those of the present model.</summary>
    public ModelAttachPoints? CharacterAttachPoints { get; set; }
    public SceneObject? CurrentShadow => _shadowEffect;

    private Transform EffectsRoot => _effectsRoot.OrNull() ?? Transform;
    /// <summary>
    /// Looked up by name on first use, and again if the pool kept here has died. It can still be
    /// null, so callers use it with a null check.
    /// </summary>
    private InstancePool? Pool => _pool.OrNull() ?? (_pool = PoolRegistry.Pools.GetOrCreate(_effectsPoolName));

    /// <summary>Makes what a run needs, so that nothing has to be made while running.</summary>
    public void PrepareForRun()
    {
        // Copied on the first call and kept, so preparing for another run adds no second copy.
        _coinEffectsTransform ??= _config.CoinPickupFX?.Copy(EffectsRoot.SceneObject).Transform;
        _powerupEffectsTransform ??= _config.PowerupPickupFX?.Copy(EffectsRoot.SceneObject).Transform;
        if (_rollDirtEffect == null && _config.RollDirtFX is { } dirt)
        {
            _rollDirtEffect = dirt.Copy(EffectsRoot.SceneObject);
            // Stays off until ShowRollDirt switches it on.
            _rollDirtEffect.SceneObject.Active = false;
        }
        if (_bushLeavesEffect == null && _config.BushLeavesFX is { } leaves) _bushLeavesEffect = leaves.Copy(EffectsRoot.SceneObject);
        // Asks the pool to hold one of each; effects that the configuration lacks are skipped. Of
        // the flight modes, just the jetpack is reserved.
        foreach (var template in (SceneObject?[])[_config.GetFlightEffect(FlightMode.Jetpack), _config.PogostickCloud, _config.DizzyStarsFX, _config.GrindFX])
            if (template != null) Pool?.CreateAndSetPreloadAmount(template.Transform, 1);
        PoolRegistry.TriggerPoolBalancing();
        // Dirt and leaves may be new here, after SetTheme has already run, and would miss its
        // colours without this.
        ApplyTheme();
        _shadowController.OrNull()?.EnableExtraOffset(true);
        ResetCoinVFX();
    }

    /// <summary>
    /// Takes back just the shadow offset of PrepareForRun; copies and pooled effects stay for the
    /// next run.
    /// </summary>
    public void Reset() => _shadowController.OrNull()?.EnableExtraOffset(false);

    /// <summary>Coins sparkle where the body takes them, or the magnet.</summary>
    public void ResetCoinVFX() => MoveCoinVFX(_regularCoinVFXAttachPoint, _regularCoinVFXAttachPointOffset);
    public void MoveCoinVFXToMagnet() => MoveCoinVFX(_magnetVFXAttachPoint, Vector3.Zero);

    public SceneObject? ShowShadow()
    {
        if (!_shadowController.IsAlive()) return null;
        if (_shadowEffect == null)
        {
            _shadowEffect = _shadowController.SceneObject;
            // Looked up on the first show alone, so CharacterAttachPoints has to be set by then;
            // without it the centre is null.
            _shadowController.CharacterCenter = CharacterAttachPoints?.GetAttachPoint(_config.ShadowReferenceCenterPoint);
        }
        _shadowController.SetVisible(true);
        return _shadowEffect;
    }

    public void HideShadow() => _shadowController.OrNull()?.SetVisible(false);

    public void ShowDizzyStars()
    {
        // Does nothing while stars are up, or without a template or attach points to tie them to.
        if (_dizzyStarsEffect.IsAlive() || _config.DizzyStarsFX is not { } template || CharacterAttachPoints == null) return;
        _dizzyStarsEffect = Pool?.Spawn(template, Transform)?.SceneObject.Get<DizzyStarsEffectsController>();
        _dizzyStarsEffect?.AttachToCharacter(Transform, CharacterAttachPoints);
    }

    public void HideDizzyStars()
    {
        if (_dizzyStarsEffect.IsAlive()) Pool?.Despawn(_dizzyStarsEffect.Transform);
        _dizzyStarsEffect = null;
    }

    public void ShowBushLeaves() => _bushLeavesEffect.OrNull()?.SpawnLeaves(true);
    public void HideBushLeaves() => _bushLeavesEffect.OrNull()?.SpawnLeaves(false);
    public void ShowRollDirt() => SetRollDirt(true);
    public void HideRollDirt() => SetRollDirt(false);

    public void ShowGrind()
    {
        if (_grindEffect is { SceneObject.ActiveInHierarchy: true } || _config.GrindFX is not { } template) return; // its pool may have taken it back
        _grindEffect = ShowEffect(template, EffectsRoot, usePool: true);
    }

    public void HideGrind()
    {
        if (_grindEffect.IsAlive()) Pool?.Despawn(_grindEffect);
        _grindEffect = null;
    }

    /// <summary>
    /// The effect is made at the first crash and played again at later ones.
    /// </summary>
    public void ShowHoverboardCrashEffect() => Replay(ref _hoverboardCrashEffect, _config.HoverboardCrashEffect, _hoverboardCrashEffectRoot, usePool: false);
    public void ShowReviveEffect() => _reviveEffect.OrNull()?.Replay();

    /// <summary>All rings up to the tier, one after the other; at the top tier a burst as well.</summary>
    public void ShowScoreBoosterEffects(int tier, bool maxTier)
    {
        // Tier 2 plays rings 0 and 1, and tier 5 stops at the three slots. Tier 0 plays none,
        // though maxTier can still bring the burst.
        for (var i = 0; i < Math.Min(tier, _scoreBoosterEffectAnimators.Length) && _config.ScoreBoosterFx is { } template; i++)
        {
            if (!_scoreBoosterEffectAnimators[i].IsAlive() && Pool?.Spawn(template, _effectsRootUpper.OrNull() ?? EffectsRoot) is { } ring)
            {
                _scoreBoosterEffectAnimators[i] = ring.SceneObject.GetBelow<Animator>();
                ring.LocalPosition = Vector3.Zero;
            }
            // Ring i starts i delays late: at the default 0.1 seconds, three rings are given
            // delays of 0, 0.1 and 0.2.
            if (_scoreBoosterEffectAnimators[i] is { } animator) Run(PlayRing(animator, _config.ScoreBoosterFxDelay * i));
        }
        if (maxTier) Replay(ref _scoreBoosterMaxEffect, _config.ScoreBoosterMaxFx, _effectsRootUpper, usePool: true);
    }

    public void ShowMysteryPowerupEffect(PowerType type)
    {
        // A random board has particles of its own; other powers need an IPickupAnimation at or
        // below this object, and its absence is logged.
        if (type == PowerType.RandomBoard) Replay(ref _mysteryPickupEffect, _config.MysteryPowerupFX, _mysteryPickupEffectRoot, usePool: false);
        else if (SceneObject.GetBelow<IPickupAnimation>() is { } animation) animation.StartAnimation();
        else EngineLog.Warning("No powerup pickup animation found");
    }

    /// <summary>
    /// Falls back to the effects root when there are no attach points, no type is given or the
    /// model lacks that place.
    /// </summary>
    public Transform? PlayEffectOnCharacter(SceneObject template, ModelAttachPointType? attachPoint, bool usePool) =>
        ShowEffect(template, CharacterAttachPoints?.GetAttachPoint(attachPoint) ?? EffectsRoot, usePool);

    /// <summary>
    /// Gives the effect back to the pool. Null or an effect that is already gone does nothing, so a
    /// caller may pass on what PlayEffectOnCharacter returned unchecked.
    /// </summary>
    public void StopEffectOnCharacter(Transform? effect)
    {
        if (effect.IsAlive()) Pool?.Despawn(effect);
    }

    /// <summary>Puts an effect under a parent, at its own place and full size.</summary>
    public Transform? ShowEffect(SceneObject template, Transform parent, bool usePool)
    {
        // A pooled effect can be null, when there is no pool or it yields nothing; callers have to
        // expect that.
        var effect = usePool ? Pool?.Spawn(template) : template.Copy(parent.SceneObject).Transform;
        if (effect == null) return null;
        effect.SceneObject.SetParent(parent.SceneObject, keepWorld: false);
        // Set after the change of parent, so that no scale from the template or an earlier use
        // remains.
        effect.LocalScale = Vector3.One;
        return effect;
    }

    /// <summary>
    /// Leaves flight, pogostick, score booster and theme effects alone; the first two end through
    /// their own Show methods with false.
    /// </summary>
    public void HideAll()
    {
        HideBushLeaves();
        HideShadow();
        HideDizzyStars();
        HideGrind();
        HideRollDirt();
    }

    protected override void OnStarted() => Listen(EventProvider.Gained_MysteryPowerup, ShowMysteryPowerupEffect);

    private static IEnumerator<Wait> PlayRing(Animator ring, float delay)
    {
        yield return Wait.Seconds(delay);
        // The ring may have gone during the wait.
        if (!ring.IsAlive()) yield break;
        // A new random turn round the z axis for each play, so that rings of one burst don't line
        // up.
        ring.Transform.Rotation = Rotation.FromAngles(new(0, 0, EngineRandomGen.DefaultRandom.Range(0f, 360f)));
        ring.SetTrigger(AnimationConstants.Play);
    }

    partial void ApplyTheme();

    private void MoveCoinVFX(ModelAttachPointType? place, Vector3 offset)
    {
        // If the place can't be found, the coin effect stays where it last was.
        if (!_coinEffectsTransform.IsAlive() || CharacterAttachPoints?.GetAttachPoint(place) is not { } target) return;
        _coinEffectsTransform.SceneObject.SetParent(target.SceneObject);
        _coinEffectsTransform.LocalPosition = offset;
    }

    private void SetRollDirt(bool on)
    {
        // Before PrepareForRun there is no dirt effect, and the call does nothing.
        if (_rollDirtEffect.IsAlive()) _rollDirtEffect.SceneObject.Active = on;
    }

    private void Replay(ref ParticleSystem? effect, SceneObject? template, Transform? root, bool usePool)
    {
        // Makes the effect if there is none alive and stores it in the caller's field, so usePool
        // and root count just at that moment. Without a template or a particle system nothing
        // plays.
        if (!effect.IsAlive() && template != null) effect = ShowEffect(template, root.OrNull() ?? EffectsRoot, usePool)?.SceneObject.GetBelow<ParticleSystem>();
        effect.OrNull()?.Replay();
    }
}
