/*
 * Asks the hunt of its letter type for the current letter, has SingleSpawner place the pick-up,
 * then resets it and shows the letter on it.
 */
using MAVRO.Base.Logging;
using MAVRO.Runner.Motor;
using MAVRO.Track.Pickups;
using MAVRO.Track.Spawning;

namespace MAVRO.Track.Coins;

/// <summary>Puts down the letter that a hunt asks for next.</summary>
public sealed class LetterSpawner : SingleSpawner
{
    [Authored] private LetterType _letterType;

    public override void Spawn(Vector3 position, SceneObject parent, Component? routineRunner, CharacterMotor? motor)
    {
        // Without a current letter nothing is placed.
        if (LetterPickup.HuntOf(_letterType).GetCurrentLetter() is not { } letter) return;
        base.Spawn(position, parent, routineRunner, null);
        if (SpawnedTransform?.SceneObject.GetBelow<LetterPickup>() is not { } pickup) return;
        // The template's pick-up must be of the same type as the spawner. Otherwise it is left as
        // placed, without reset or letter.
        if (pickup.LetterType != _letterType)
        {
            EngineLog.Error($"The letter type on the pickup: {pickup.LetterType} is not the same as the type set on the spawner: {_letterType}");
            return;
        }
        pickup.ResetPickup();
        pickup.UpdateLetterModel(letter);
    }
}
