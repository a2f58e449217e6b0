using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Economy.Characters;

namespace MAVRO.Presentation.Characters;

/// <summary>Who runs, in what, and on which board.</summary>
public readonly record struct RunLook(string Character, string Outfit, string Board, string[] Upgrades)
{
    /// <summary>Juno, as she comes.</summary>
    public static RunLook Default { get; } = new("pellor", "default", "default", []);

    /// <summary>What the scene was asked to show, else what the player selected.</summary>
    public static RunLook Current => Of(CurrentCharacter);

    /// <inheritdoc cref="Current"/>
    public static CharacterOutfitIdentifier CurrentCharacter =>
        Scene is { HasCharacter: true } scene ? scene.Character : AppManagers.Profiles.Current?.Characters.SelectedCharacter ?? new(Default.Character, Default.Outfit);

    private static PlayerVisualInfo? Scene => AppManagers.Scenes.GetInfo<PlayerVisualInfo>();

    /// <summary>With the board of <see cref="Current"/>.</summary>
    public static RunLook Of(CharacterOutfitIdentifier character)
    {
        var (board, upgrades) = (Default.Board, Default.Upgrades);
        if (Scene is { HasBoard: true } scene) (board, upgrades) = (scene.Board.Board ?? board, scene.BoardUpgrades);
        else if (AppManagers.Profiles.Current?.Boards.SelectedBoard is { Length: > 0 } selected)
            (board, upgrades) = (selected, AppManagers.Boards.GetBoardActiveUpgrades(selected));
        if (string.IsNullOrEmpty(character.Character)) return Default with { Board = board, Upgrades = upgrades };
        return new(character.Character, character.IsDefault ? Default.Outfit : character.Outfit!, board, upgrades);
    }
}
