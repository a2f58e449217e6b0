/*
 * Connects the shared item panel to boards: it looks them up, selects them, and names the news
 * path they belong to. The base class drives these overrides, and its OnEnabled runs before the
 * listeners are added here.
 */
using MAVRO.App;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Items;
using MAVRO.Economy.Sources;
using MAVRO.Notices.Badges;

namespace MAVRO.Screens.Collection;

/// <summary>All boards, and what can be fitted to them.</summary>
public sealed class BoardsPanel : SkinnableItemPanel
{
    private static BoardsManager Boards => AppManagers.Boards;

    protected override string News => InGameNotificationsHelper.BoardsPath;

    protected override IItemSkinIdentifier GetItemIdentifierFromNotification(string path) => BoardUpgradeIdentifier.FromID(path);
    protected override SkinnableItem? GetItem(string id) => Boards.GetBoard(id);
    protected override void SelectItem(SkinnableItem item) => Boards.SelectBoard(item.ID);
    /// <summary>
    /// A page state is shared between kinds, so one that points at a courier is not applied here.
    /// </summary>
    protected override bool ShouldApplySliceState(ItemPanelStateInfo info) => info.AutoSelectItem is BoardUpgradeIdentifier;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Listen(AppManagers.Characters.OnSelectedCharacterChanged, OnSelectedCharacterChanged);
        Listen(Boards.OnAvailableBoardsRefreshed, ShowAgain);
    }

    /// <summary>Somebody else rides it.</summary>
    private void OnSelectedCharacterChanged(CharacterOutfitIdentifier character)
    {
        // Item and skin stay as they were, so a rebuild is forced; just the rider on the model has
        // changed. With no item shown there is nothing to do.
        if (_itemDetails.Item is { } item) _itemDetails.DisplayItem(item, _itemDetails.SelectedSkin, forceRebuild: true);
    }
}
