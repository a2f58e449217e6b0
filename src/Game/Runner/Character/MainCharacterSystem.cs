using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Economy.Characters;
using MAVRO.Presentation.Characters;

namespace MAVRO.Runner.Character;

/// <summary>Where the parts of a run find its character.</summary>
public interface MainCharacterSystem
{
    /// <summary>None in a scene without one.</summary>
    CharacterInfo? MainCharacter { get; }

    /// <summary>What it wears, or will wear once that is loaded.</summary>
    CharacterOutfitIdentifier GetCurrentCharacterIdentifier() => RunLook.CurrentCharacter;
}

public sealed class DefaultMainCharacterSystemData : Component
{
    [Authored] public CharacterInfo? CharacterInfo { get; private set; }
}

/// <summary>Dresses the character anew when the player selects another.</summary>
public sealed class DefaultMainCharacterSystem : DataThemeSystem<DefaultMainCharacterSystemData, MainCharacterSystem>, MainCharacterSystem
{
    private PlayerVisualInfo? _playerInfo;

    public CharacterInfo? MainCharacter => _data?.CharacterInfo;

    public override void Setup()
    {
        _playerInfo = AppManagers.Scenes.GetInfo<PlayerVisualInfo>();
        if (_playerInfo != null) Listen(_playerInfo.OnCharacterChanged, OnCharacterChanged);
        Listen(AppManagers.Characters.OnSelectedCharacterChanged, OnSelected);
    }

    /// <summary>Who was chosen for a line runs there, whoever waits at home.</summary>
    private void OnSelected(CharacterOutfitIdentifier character)
    {
        if (_playerInfo is not { HasCharacter: true }) OnCharacterChanged(character);
    }

    private void OnCharacterChanged(CharacterOutfitIdentifier character) => MainCharacter.OrNull()?.Graphics.ReloadCharacter(RunLook.Of(character));
}
