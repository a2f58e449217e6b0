using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Items;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Sources;

namespace MAVRO.Screens.Collection;

/// <summary>All couriers, and their outfits.</summary>
public sealed class CharactersPanel : SkinnableItemPanel
{
    private const string UnlockFirstKey = "ui.characters.unlockFirst";

    protected override IItemSkinIdentifier Selected => Characters.SelectedCharacter;

    private static CharactersManager Characters => AppManagers.Characters;

    protected override IEnumerable<SkinnableItem> GetItems() => Characters.GetAvailableCharacters();
    protected override IItemSkinIdentifier? Accept(IItemSkinIdentifier identifier) => identifier is CharacterOutfitIdentifier ? identifier : null;
    protected override string GetItemName(SkinnableItem item) => LocalizationHelper.GetCharacterName(item.ID);
    protected override string GetSkinName(SkinnableItem item, string skinId) => LocalizationHelper.GetOutfitName(item.ID, skinId);
    protected override string GetShownSkin(SkinnableItem item) => ((AvailableCharacter)item).GetLastSelectedOutfitOrDefault;
    protected override string GetPictureName(SkinnableItem item, string skinId) => skinId == item.GetSkinId(0) ? item.ID : $"{item.ID}_{skinId}";
    protected override void ShowModel(SkinnableItem item) => Picture.Show(new CharacterOutfitIdentifier(item.ID, SelectedSkin));
    protected override void Select() => Characters.SelectCharacter(Item!.ID, SelectedSkin);

    protected override ActionButtonType GetButtonType(SkinnableItem item, out Func<string> lockedText)
    {
        var character = (AvailableCharacter)item;
        lockedText = () => AppManagers.Localization.FormatString(UnlockFirstKey,
            character.IsOwned && character.GetNextUnlockableOutfitData() is { } next ? LocalizationHelper.GetOutfitName(item.ID, next.ID) : LocalizationHelper.GetCharacterName(item.ID));
        if (character.IsOwned && character.IsOutfitOwned(SelectedSkin)) return Characters.IsSelected(item.ID, SelectedSkin) ? ActionButtonType.Selected : ActionButtonType.Select;
        return character.IsOutfitLocked(SelectedSkin) ? ActionButtonType.Locked : GetPurchaseType(item);
    }

    protected override void Listen(bool isOn)
    {
        if (isOn)
        {
            Characters.OnSelectedCharacterChanged.Add(OnSelected);
            Characters.OnCharacterAdded.Add(OnAdded);
            Characters.OnOutfitAdded.Add(OnAdded);
            return;
        }
        Characters.OnSelectedCharacterChanged.Remove(OnSelected);
        Characters.OnCharacterAdded.Remove(OnAdded);
        Characters.OnOutfitAdded.Remove(OnAdded);
    }

    private void OnSelected(CharacterOutfitIdentifier character) => Refresh();
    private void OnAdded(CharacterOutfitIdentifier character, RewardOrigin origin) => Refresh();
}
