using MAVRO.Base;
using MAVRO.Presentation.Characters;
using MAVRO.Track.Routes;

namespace MAVRO.Presentation.Effects;

/// <summary>What one way of flying looks like.</summary>
[Authored]
public sealed class FlightModeVisuals
{
    public FlightMode Mode;

    /// <summary>What the character wears, what blows out of it, and what a boost adds.</summary>
    public SceneObject? Prop, Effects, Puff;
}

/// <summary>Every effect that a character may show.</summary>
public sealed class CharacterEffectsConfig : DataAsset
{
    [Authored] private List<FlightModeVisuals> _flightModeVisuals = [];

    /// <summary>What the shadow lies under.</summary>
    [Authored] public ModelAttachPointType? ShadowReferenceCenterPoint { get; private set; }
    [Authored] public SceneObject? PogostickCloud { get; private set; }
    [Authored] public SceneObject? HoverboardCrashEffect { get; private set; }
    [Authored] public SceneObject? CoinPickupFX { get; private set; }
    [Authored] public SceneObject? PowerupPickupFX { get; private set; }
    [Authored] public SceneObject? DizzyStarsFX { get; private set; }
    [Authored] public BushCollisionEffectController? BushLeavesFX { get; private set; }
    [Authored] public RollDirtEffectController? RollDirtFX { get; private set; }
    [Authored] public SceneObject? GrindFX { get; private set; }
    [Authored] public SceneObject? MysteryPowerupFX { get; private set; }

    /// <summary>One ring for each tier of the score booster.</summary>
    [Authored] public SceneObject? ScoreBoosterFx { get; private set; }
    [Authored] public SceneObject? ScoreBoosterMaxFx { get; private set; }

    /// <summary>Seconds from ring to ring.</summary>
    [Authored] public float ScoreBoosterFxDelay { get; private set; } = 0.1f;

    public SceneObject? GetFlightProp(FlightMode mode) => Of(mode)?.Prop;
    public SceneObject? GetFlightEffect(FlightMode mode) => Of(mode)?.Effects;
    public SceneObject? GetFlightPuff(FlightMode mode) => Of(mode)?.Puff;

    private FlightModeVisuals? Of(FlightMode mode) => _flightModeVisuals.Find(mode, static (visuals, mode) => visuals.Mode == mode);
}
