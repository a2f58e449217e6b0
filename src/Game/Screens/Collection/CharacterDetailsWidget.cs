/*
 * Shows one courier in detail, with outfits as skin buttons and a figure that loads on its own
 * time. LoadAndShowItem starts the loading and OnShown ends it; IsLoaded tells the two states
 * apart. A purchase makes the figure cheer, at once or as soon as it has appeared. Added couriers
 * and outfits reload the item from the manager.
 */
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Sources;
using MAVRO.Run.Scoring;

namespace MAVRO.Screens.Collection;

public sealed class CharacterDetailsWidget : SkinnableItemDetailsWidget
{
    /// <summary>Who comes along with an account or a purchase.</summary>
    [Authored] private SceneObject? _facebookBanner, _firstIAPBanner;
    /// <summary>
    /// A purchase arrived while the figure was still loading, so one cheer is owed. OnShown pays it
    /// and clears it.
    /// </summary>
    private bool _cheersSoon;

    public override TemporaryMultiplierType MultiplierType => TemporaryMultiplierType.Character;
    public override string ProductGroupId => "characters";
    protected override RewardType PictureType => RewardType.Character;

    protected override int GetCrewMultiplierForItem() => AppManagers.ScoreMultiplier.GetCharacterCrewMultiplier(new(Item!.ID, CharacterOutfitIdentifier.DefaultCharacterOutfit));

    protected override void LoadAndShowItem()
    {
        // Cleared before Show is called, so that OnShown has the last word even if it is called
        // back straight away.
        IsLoaded = false;
        Figure.Show(new CharacterOutfitIdentifier(Item!.ID, SelectedSkin), OnShown);
    }

    protected override void BuildSkinButton(NonConsumableItemSkinButton button, string skin)
    {
        var character = (AvailableCharacter)Item!;
        ((OutfitButtonWidget)button).SetData(character.Data.GetOutfit(skin)!, PictureOf(skin), HandleSkinButtonSelected);
        // The lock goes by ownership alone, so an outfit that could be bought right now is marked
        // as locked too.
        button.SetLocked(!character.IsOutfitOwned(skin));
    }

    protected override void UpdateActionButton(string skin)
    {
        // The banners below read the type of the action button, so the base update has to come
        // first.
        base.UpdateActionButton(skin);
        _facebookBanner.OrNull()?.Active = ActionButton.IsCurrentType(ActionButtonType.FacebookLogin);
        _firstIAPBanner.OrNull()?.Active = ActionButton.IsCurrentType(ActionButtonType.FirstIAP);
    }

    protected override string GetLocalizedItemName() => Item == null ? "" : LocalizationHelper.GetCharacterName(Item.ID);
    protected override string GetLocalizedSkinName(string skin) => Item == null ? "" : LocalizationHelper.GetOutfitName(Item.ID, skin);

    protected override void OnEnabled()
    {
        Listen(AppManagers.Characters.OnCharacterAdded, OnAdded);
        Listen(AppManagers.Characters.OnOutfitAdded, OnAdded);
        Listen(SkinnableItemActionButton.Bought, OnBought);
    }

    private void OnShown()
    {
        IsLoaded = true;
        if (_cheersSoon) Figure.Cheer();
        _cheersSoon = false;
    }

    private void OnBought(SkinnableItem item)
    {
        // The event is shared by all action buttons, so purchases of other items are passed over.
        if (item != Item) return;
        if (IsLoaded) Figure.Cheer();
        else _cheersSoon = true;
    }

    private void OnAdded(CharacterOutfitIdentifier character, RewardOrigin origin) => Reload(AppManagers.Characters.GetCharacter(Item?.ID ?? ""));
}
