/*
 * Fills the collection grid with the available couriers, each pictured in the outfit last worn. A
 * cell takes that outfit from its courier every time it is redrawn, then leaves the drawing to the
 * base class. Changes of selection and new couriers come from the characters manager's events.
 */
using MAVRO.App;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Items;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Sources;
using MAVRO.Engine.Drawing;
using MAVRO.Notices.Badges;
using MAVRO.Run.Scoring;
using MAVRO.Screens.ItemVisuals;

namespace MAVRO.Screens.Collection;

public sealed class CharacterGrid : SkinnableItemGrid
{
    public override IItemSkinIdentifier SelectedItemIdentifier => AppManagers.Characters.SelectedCharacter;
    protected override List<SkinnableItem> GetItems() => [.. AppManagers.Characters.GetAvailableCharacters()];
}

/// <summary>A courier in the outfit that was worn last.</summary>
public sealed class CharacterGridCell : SkinnableItemGridCell
{
    public override IItemSkinIdentifier DisplayedItemIdentifier => Item == null ? CharacterOutfitIdentifier.None : CharacterOutfitIdentifier.FromID(Item.ID);
    protected override TemporaryMultiplierType MultiplierType => TemporaryMultiplierType.Character;

    /// <summary>
    /// The picture is looked up by courier and outfit joined with the separator, so DisplayedSkinId
    /// has to be current before this is called.
    /// </summary>
    protected override Sprite? FindPicture() => ItemPictures.Find(new RewardItemData { Type = RewardType.Character, ID = $"{Item!.ID}{ItemSkinIdentifier.Separator}{DisplayedSkinId}" });
    protected override string GetNotificationPath(string id) => InGameNotificationsHelper.CharacterNotification(id);

    public override void UpdateVisuals()
    {
        // Set ahead of the base call, so that the drawing finds the outfit worn last and not the
        // one from before.
        if (Item is AvailableCharacter character) DisplayedSkinId = character.GetLastSelectedOutfitOrDefault;
        base.UpdateVisuals();
    }

    public override void RefreshSelected(string? skinId)
    {
        // The selection is settled first. The redraw follows because a new selection can mean
        // another outfit, and so another picture.
        base.RefreshSelected(skinId);
        UpdateVisuals();
    }

    protected override void OnEnabled()
    {
        Listen(AppManagers.Characters.OnSelectedCharacterChanged, OnSelected);
        Listen(AppManagers.Characters.OnCharacterAdded, OnAdded);
    }

    private void OnSelected(CharacterOutfitIdentifier character) => HandleSelectedItemChanged(character);
    /// <summary>
    /// The identifier isn't compared here; the base class is asked to show ownership after any
    /// courier is added.
    /// </summary>
    private void OnAdded(CharacterOutfitIdentifier character, RewardOrigin origin) => ShowOwned();
}
