/*
 * Each late update sets this object over the attach point: X comes from the character, Z and
 * height from the point, plus an offset. Nothing moves until AttachToCharacter has supplied both
 * transforms.
 */
using MAVRO.Presentation.Characters;

namespace MAVRO.Presentation.Effects;

/// <summary>Stars that circle over the head of who stumbled.</summary>
public sealed class DizzyStarsEffectsController : Component
{
    [Authored] private float _heightOffset = 3;
    [Authored] private ModelAttachPointType _dizzyStarsAttachPoint;
    private Transform? _characterTransform, _targetTransform;

    public void AttachToCharacter(Transform character, ModelAttachPoints attachPoints) =>
        (_characterTransform, _targetTransform) = (character, attachPoints.GetAttachPoint(_dizzyStarsAttachPoint));

    protected override void OnLateUpdate()
    {
        // Once either transform is gone, the stars stay where they last were.
        if (!_characterTransform.IsAlive() || !_targetTransform.IsAlive()) return;
        var head = _targetTransform.Position;
        Transform.Position = new(_characterTransform.Position.X, head.Y + _heightOffset, head.Z);
    }
}
