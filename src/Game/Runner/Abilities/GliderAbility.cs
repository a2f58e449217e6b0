/*
 * Describes a glide and runs it for one character. StartGlide lets a tween carry the progress from
 * 0 to 1, and each step computes the pull from the blueprint's gravity and curve. EndGlide stops
 * the tween and withdraws the pull. The instance affects the motor only while it has a user, and a
 * stronger pull named by another ability wins over it.
 */
using MAVRO.Base.Toggles;
using MAVRO.Engine.Tweens;

namespace MAVRO.Runner.Abilities;

/// <summary>Lets the character fall slowly at first.</summary>
public sealed class GliderAbility : CharacterAbilityBlueprint
{
    [Authored] private float _glideTime = 1.5f;
    [Authored] private KeyCurve _glidingCurve = new((0, 0), (1, 0));
    [Authored] private ToggleFloat _gravity = new() { Value = -100 };

    /// <summary>Seconds in which the pull follows the curve from its start to its end.</summary>
    public float GlideTime => _glideTime;
    public KeyCurve GlidingCurve => _glidingCurve;
    public float Gravity => _gravity.Value;
    public bool GravityOn => _gravity.On;
    [Authored] public ToggleFloat MinSpeedAddition { get; private set; } = new();
    [Authored] public ToggleFloat MaxSpeedAddition { get; private set; } = new();
    [Authored] public ToggleFloat GravityMultiplier { get; private set; } = new();
}

/// <summary>Takes the place of gravity from the top of a jump to the landing.</summary>
public sealed class GliderAbilityInstance(GliderAbility blueprint) : CharacterAbilityInstance(blueprint.AbilityID), IMovementAbility
{
    private Tween? _tweener;

    /// <summary>
    /// These additions, the multiplier and their switches are read once, when the instance is made.
    /// Gravity is computed from the blueprint at each step.
    /// </summary>
    public float MinSpeedAddition { get; } = blueprint.MinSpeedAddition.Value;
    public float MaxSpeedAddition { get; } = blueprint.MaxSpeedAddition.Value;
    public float GravityMultiplier { get; } = blueprint.GravityMultiplier.Value;
    public bool MinSpeedAdditionOn { get; } = blueprint.MinSpeedAddition.On;
    public bool MaxSpeedAdditionOn { get; } = blueprint.MaxSpeedAddition.On;
    public bool GravityMultiplierOn { get; } = blueprint.GravityMultiplier.On;
    public float Gravity { get; private set; }
    public bool GravityOn { get; private set; }

    private float Progress { get; set; }

    public void StartGlide()
    {
        _tweener?.Kill();
        // The tween reads its start from here, so a new glide must not begin with the progress of
        // the last one.
        Progress = 0;
        _tweener = Tween.To(this, static g => g.Progress, static (g, t) => g.UpdateDynamicGravity(t), 1, blueprint.GlideTime);
        // Sets the first pull before the switch goes on, so that no value of an earlier glide is
        // read.
        UpdateDynamicGravity(0);
        GravityOn = true;
    }

    public void EndGlide()
    {
        _tweener?.Kill();
        GravityOn = false;
    }

    /// <summary>It always pulls down a little.</summary>
    private void UpdateDynamicGravity(float t)
    {
        Progress = t;
        // A gravity of -100 at a curve value of 0.3 gives -30. At 0, or where the curve would push
        // upwards, the limit of -0.01 holds.
        Gravity = MathF.Min(blueprint.Gravity * blueprint.GlidingCurve.At(t), -0.01f);
    }
}
