/*
 * Adds a character, a board or both to the scene's PlayerVisualInfo. OnInitialize reads them from
 * the settings and Prepare applies them, so it must run first.
 */
using MAVRO.App.Scenes;
using MAVRO.Base.Json;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;

namespace MAVRO.Track.Mutators;

/// <summary>Everybody runs as the same character, or on the same board.</summary>
public sealed class ForcedContentMutator : Mutator
{
    private CharacterOutfitIdentifier? _character;
    private BoardUpgradeIdentifier? _board;

    public override MutatorKind Kind => MutatorKind.ForcedContent;

    public override void Prepare(SceneContext scene)
    {
        var info = scene.GetInfo<PlayerVisualInfo>();
        // An info already in the scene is added to, not replaced.
        if (info == null) scene.AddInfo(info = new());
        if (_character is { } character) info.AddCharacter(character);
        if (_board is { } board) info.AddBoard(board);
    }

    protected override void OnInitialize(JsonDict settings)
    {
        // A missing or empty setting leaves the field null, and Prepare then skips it.
        if (settings.GetString("character") is { Length: > 0 } character) _character = CharacterOutfitIdentifier.FromID(character);
        if (settings.GetString("board") is { Length: > 0 } board) _board = BoardUpgradeIdentifier.FromID(board);
    }
}
