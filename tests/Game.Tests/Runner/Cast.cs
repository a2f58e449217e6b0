/*
 * Serves as the main character system by returning the one character it was constructed with.
 */
using MAVRO.App.Scenes;
using MAVRO.Runner.Character;

namespace MAVRO.Game.Tests.Runner;

/// <summary>Tells the game who runs.</summary>
internal sealed class Cast(CharacterInfo character) : BaseThemeSystem<MainCharacterSystem>, MainCharacterSystem
{
    public CharacterInfo MainCharacter => character;
}
