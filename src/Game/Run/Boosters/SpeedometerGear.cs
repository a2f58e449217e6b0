/*
 * Holds the state of one mark and paints it: each public method moves the state forward or does
 * nothing, and only being enabled again takes it back.
 */
using MAVRO.Engine.Animation;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.Presentation.Animation;

namespace MAVRO.Run.Boosters;

/// <summary>
/// The order counts: Enable compares states by size, so a new one has to go in at its proper place.
/// </summary>
public enum GearState { Disabled, Prepared, Inactive, Active }

/// <summary>One mark on a speedometer. It only ever goes up.</summary>
public sealed class SpeedometerGear : Component
{
    [Authored] private Animator? _animator;
    [Authored] private Image _baseImage;
    [Authored] private Label _labelText;
    [Authored] private Color _basePrepared = new(1, 1, 1), _baseInactive = new(1, 1, 1), _baseActive = new(1, 1, 1);
    [Authored] private Color _labelInactive = new(1, 1, 1), _labelActive = new(1, 1, 1);
    private GearState _state;

    public void Prepare()
    {
        if (_state == GearState.Disabled) Set(GearState.Prepared, _basePrepared, null);
    }

    public void Enable()
    {
        // Moves on from Disabled and Prepared; an active mark isn't dimmed.
        if (_state < GearState.Inactive) Set(GearState.Inactive, _baseInactive, _labelInactive);
    }

    /// <param name="discrete">Without its animation.</param>
    public void Activate(bool discrete)
    {
        // Speedometer calls this again when it redraws, and the animation must not restart.
        if (_state == GearState.Active) return;
        Set(GearState.Active, _baseActive, _labelActive);
        if (!discrete) _animator.OrNull()?.SetTrigger(AnimationConstants.Activate);
    }

    protected override void OnEnabled() => Set(GearState.Disabled, _baseInactive, null);

    /// <summary>
    /// Null letters hide the label and leave its colour alone.
    /// </summary>
    private void Set(GearState state, Color ground, Color? letters)
    {
        (_state, _baseImage.Color, _labelText.Enabled) = (state, ground, letters != null);
        if (letters is { } color) _labelText.Color = color;
    }
}
