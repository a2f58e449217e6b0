/*
 * Keeps the runner and the board wanted for a scene and tells listeners about them. Both Add paths
 * store the values before they raise the event, so a listener that reads the properties finds the
 * new ones. Until HasCharacter or HasBoard is true, the matching identifier is only a default
 * value.
 */
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;

namespace MAVRO.App.Scenes;

/// <summary>Whom and what the player wants to see in this scene, whatever is selected elsewhere.</summary>
public sealed class PlayerVisualInfo : DefaultSceneInfo
{
    public ListenerList<Action<CharacterOutfitIdentifier>> OnCharacterChanged { get; } = new();
    public ListenerList<Action<BoardUpgradeIdentifier, string[]>> OnBoardChanged { get; } = new();

    public bool HasCharacter { get; private set; }
    public CharacterOutfitIdentifier Character { get; private set; }
    public bool HasBoard { get; private set; }
    public BoardUpgradeIdentifier Board { get; private set; }
    public string[] BoardUpgrades { get; private set; } = [];

    public void AddCharacter(CharacterOutfitIdentifier identifier)
    {
        (HasCharacter, Character) = (true, identifier);
        OnCharacterChanged.Raise(identifier);
    }

    /// <summary>
    /// A default board gets an empty list of upgrades, any other a list with its single one.
    /// </summary>
    public void AddBoard(BoardUpgradeIdentifier identifier) => AddBoard(identifier, identifier.IsDefault ? [] : [identifier.Upgrade!]);

    public void AddBoard(BoardUpgradeIdentifier identifier, string[] upgrades)
    {
        (HasBoard, Board, BoardUpgrades) = (true, identifier, upgrades);
        OnBoardChanged.Raise(identifier, upgrades);
    }
}
