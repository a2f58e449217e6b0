/*
 * Connects the shared item panel to couriers: it looks them up, selects them, and names the news
 * path they belong to. It also follows a selection made elsewhere, moving both the details and the
 * highlight to the new courier.
 */
using MAVRO.App;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Items;
using MAVRO.Economy.Sources;
using MAVRO.Notices.Badges;

namespace MAVRO.Screens.Collection;

/// <summary>All couriers, and their outfits.</summary>
public sealed class CharactersPanel : SkinnableItemPanel
{
    private static CharactersManager Characters => AppManagers.Characters;

    protected override string News => InGameNotificationsHelper.CharactersPath;

    protected override IItemSkinIdentifier GetItemIdentifierFromNotification(string path) => CharacterOutfitIdentifier.FromID(path);
    protected override SkinnableItem? GetItem(string id) => Characters.GetCharacter(id);
    /// <summary>
    /// Selecting from the panel names no outfit, so the courier comes back in the one worn last, or
    /// the default.
    /// </summary>
    protected override void SelectItem(SkinnableItem item) => Characters.SelectCharacter(item.ID, ((AvailableCharacter)item).GetLastSelectedOutfitOrDefault);
    protected override bool ShouldApplySliceState(ItemPanelStateInfo info) => info.AutoSelectItem is CharacterOutfitIdentifier;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Listen(Characters.OnSelectedCharacterChanged, OnSelectedCharacterChanged);
        Listen(Characters.OnAvailableCharactersRefreshed, ShowAgain);
    }

    /// <summary>Another screen chose somebody.</summary>
    private void OnSelectedCharacterChanged(CharacterOutfitIdentifier character)
    {
        // A change of outfit on the courier already shown stops here, so the details aren't set up
        // again under the player's hands.
        if (_itemDetails.Item?.ID == character.Character) return;
        InitializeDetailsPanel(character);
        // The highlight moves after the details have been set up for the same courier.
        _itemGrid.SetHighlightedItem(character, notify: true);
    }
}
