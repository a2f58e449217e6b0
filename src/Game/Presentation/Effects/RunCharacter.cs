using MAVRO.Foundation.Systems;
using MAVRO.Runner.Character;
using MAVRO.Runner.Motor;

namespace MAVRO.Presentation.Effects;

/// <summary>For effects that belong to the run character without being part of it.</summary>
internal static class RunCharacter
{
    public static CharacterMotor? Motor => SystemProvider.Instance.GetSystem<MainCharacterSystem>()?.MainCharacter.OrNull()?.Motor;

    /// <summary>Units a second, 0 without a character.</summary>
    public static float Speed => Motor?.ForwardSpeedTarget ?? 0;
}
