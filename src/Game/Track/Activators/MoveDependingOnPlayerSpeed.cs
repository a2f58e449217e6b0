/*
 * Places the object once per enabling, by where the character's forward speed lies between the
 * initial and the final target speed.
 */
using MAVRO.App.Scenes;
using MAVRO.Runner.Character;

namespace MAVRO.Track.Activators;

/// <summary>Lies farther along for a faster character, as a jump's landing does.</summary>
public sealed class MoveDependingOnPlayerSpeed : Component
{
    /// <summary>At the highest speed.</summary>
    [Authored] private Vector3 _offset;
    private Vector3 _startLocalPos;
    private MainCharacterSystem? _characterSystem;

    protected override void OnCreated() => (_startLocalPos, _characterSystem) = (Transform.LocalPosition, SystemProvider.Instance.GetSystem<MainCharacterSystem>());

    protected override void OnEnabled()
    {
        if (_characterSystem?.MainCharacter.OrNull()?.Motor is not { } motor) return;
        var (start, end) = (motor.Config.InitialTargetSpeed, motor.Config.FinalTargetSpeed);
        // From 100 to 200, a speed of 150 gives 0.5. Equal limits give 1 and avoid a division by
        // zero. The share isn't clamped, so 80 gives -0.2.
        var share = MathF.Abs(motor.Velocity.Z - end) < 0.001f || start == end ? 1 : (motor.Velocity.Z - start) / (end - start);
        Transform.LocalPosition = _startLocalPos + share * _offset;
    }
}
