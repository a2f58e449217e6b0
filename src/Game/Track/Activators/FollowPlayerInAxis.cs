/*
 * Copies the main character's world position on the chosen axes at each update. OnCreated looks
 * the character up once and remembers the local starting position.
 */
using MAVRO.App.Scenes;
using MAVRO.Runner.Character;

namespace MAVRO.Track.Activators;

/// <summary>Keeps level with the character in some directions.</summary>
public sealed class FollowPlayerInAxis : Component
{
    [Authored] private bool _followX;
    [Authored] private bool _followY;
    [Authored] private bool _followZ;
    private Vector3 _startLocalPos;
    private Transform? _characterTransform;

    protected override void OnCreated() =>
        (_startLocalPos, _characterTransform) = (Transform.LocalPosition, SystemProvider.Instance.GetSystem<MainCharacterSystem>()?.MainCharacter?.Transform);

    /// <summary>
    /// Takes back what earlier following added, so each enabling begins at the same place.
    /// </summary>
    protected override void OnEnabled() => Transform.LocalPosition = _startLocalPos;

    protected override void OnUpdate()
    {
        if (!_characterTransform.IsAlive()) return;
        var (own, character) = (Transform.Position, _characterTransform.Position);
        // Following only X, (1, 2, 3) and a character at (4, 5, 6) give (4, 2, 3).
        Transform.Position = new(_followX ? character.X : own.X, _followY ? character.Y : own.Y, _followZ ? character.Z : own.Z);
    }
}
