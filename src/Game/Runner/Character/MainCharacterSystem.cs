using MAVRO.App.Scenes;

namespace MAVRO.Runner.Character;

/// <summary>Where the parts of a run find its character.</summary>
public interface MainCharacterSystem
{
    /// <summary>None in a scene without one.</summary>
    CharacterInfo? MainCharacter { get; }
}

public sealed class DefaultMainCharacterSystemData : Component
{
    [Authored] public CharacterInfo? CharacterInfo { get; private set; }
}

public sealed class DefaultMainCharacterSystem : DataThemeSystem<DefaultMainCharacterSystemData, MainCharacterSystem>, MainCharacterSystem
{
    public CharacterInfo? MainCharacter => _data?.CharacterInfo;
}
