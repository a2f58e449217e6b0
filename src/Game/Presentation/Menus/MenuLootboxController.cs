using MAVRO.Engine.Animation;

namespace MAVRO.Presentation.Menus;

/// <summary>A loot box that is squeezed until it opens.</summary>
public sealed class MenuLootboxController : Component
{
    private static readonly int _squeeze = Animator.IdOf("Squeeze"), _open = Animator.IdOf("Open");

    [Authored] private Animator _animator;
    [Authored] private float _animatorBoostSpeed = 3;
    [Authored] private bool _hasStars;

    public bool HasStars => _hasStars;

    public void SqueezeBox() => _animator.SetTrigger(_squeeze);
    public void OpenBox() => _animator.SetTrigger(_open);

    /// <summary>Hurries it up, for the impatient.</summary>
    public void OverrideOnSpeedup() => _animator.Speed = _animatorBoostSpeed;
}
