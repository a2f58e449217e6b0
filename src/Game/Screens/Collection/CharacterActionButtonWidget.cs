/*
 * Decides which action button a courier's outfit shows and carries out its selection.
 * GetButtonType looks at the courier and outfit together, and the hooked callbacks fill in the
 * token price or the locked banner when that type is shown. Events from the characters manager
 * refresh the whole button, while a change in the wallet redraws only the token price.
 */
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Items;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Text;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Controls;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Collection;

public class CharacterActionButtonWidget : SkinnableItemActionButton
{
    private const string UnlockFirstKey = "ui.characters.unlockFirst";

    [Authored] private PriceDisplay _tokenButtonPrice;

    /// <summary>Fills while keepsakes are missing.</summary>
    [Authored] private ProgressBar? _tokenBar;
    [Authored] private Label _lockedText;
    [Authored] private Color _nextUnlockableColor = new(0, 0, 0);

    private static CharactersManager Characters => AppManagers.Characters;
    private AvailableCharacter Character => (AvailableCharacter)Item!;

    protected override string GetButtonType()
    {
        // Both the courier and the outfit must be owned before it can be selected. For instance,
        // an owned courier in an outfit still to be bought falls through to the checks below.
        if (Character.IsOwned && Character.IsOutfitOwned(SelectedSkin))
            return Characters.IsSelected(Item!.ID, SelectedSkin) ? ActionButtonType.Selected : ActionButtonType.Select;
        // Locked is tested before free, so an outfit that costs nothing but is still locked isn't
        // offered for purchase. A free one that is open gets Purchase whatever its source says.
        if (Character.IsOutfitLocked(SelectedSkin)) return LockedUnlessOffered;
        return Character.IsOutfitFree(SelectedSkin) ? ActionButtonType.Purchase : GetTypeBySource();
    }

    protected override IItemSkinIdentifier? GetItemIdentifier() => new CharacterOutfitIdentifier(Item!.ID, SelectedSkin);
    protected override void OnSelectButtonPressed() => Characters.SelectCharacter(Item!.ID, SelectedSkin);

    protected override void OnCreated()
    {
        base.OnCreated();
        HookOnShowCallback(ActionButtonType.Tokens, ShowTokenButton);
        HookOnShowCallback(ActionButtonType.Locked, ShowLockedOutfitBanner);
    }

    protected override void OnEnabled()
    {
        Listen(Characters.OnSelectedCharacterChanged, OnSelected);
        Listen(Characters.OnCharacterAdded, OnAdded);
        Listen(Characters.OnOutfitAdded, OnAdded);
        Listen(AppManagers.Profiles.Current.Wallet.OnCurrencyUpdated, OnCurrencyUpdated);
    }

    private void OnSelected(CharacterOutfitIdentifier character) => RefreshIfShown();

    private void OnAdded(CharacterOutfitIdentifier character, RewardOrigin origin)
    {
        // Another courier's news changes nothing here. For this one the entry is fetched again
        // before the refresh, since ownership is read from Item.
        if (character.Character != Item?.ID) return;
        Item = Characters.GetCharacter(Item!.ID);
        RefreshIfShown();
    }

    private void OnCurrencyUpdated(Currency balance, int change, RewardOrigin origin)
    {
        // Wallet changes come for other currencies too; only a token balance matters, and only
        // while the token button is the one shown.
        if (balance.IsToken && IsCurrentType(ActionButtonType.Tokens)) ShowTokenButton();
    }

    private void ShowTokenButton()
    {
        // Without a product or a cost the price and the bar are left as they are.
        if (Item!.GetProduct(SelectedSkin)?.Cost is not { } cost) return;
        var balance = AppManagers.Profiles.Current.Wallet.GetCurrency(cost.CurrencyType); // the album may open on such a courier before this is enabled
        _tokenButtonPrice.SetTokenPrice(cost, balance, "{0}/{1}");
        // With 15 tokens of 60 the bar stands at 0.25, and with 80 of 60 it is held at 1. A cost
        // of zero counts as full, which also avoids dividing by it.
        _tokenBar.OrNull()?.Value = cost.Value > 0 ? Math.Min((float)balance / cost.Value, 1) : 1;
    }

    private void ShowLockedOutfitBanner()
    {
        // For an owned courier the banner names the next outfit that can be unlocked. If the
        // courier isn't owned, or there is no such outfit, it names the courier.
        var next = Character.IsOwned ? Character.GetNextUnlockableOutfitData() : null;
        var name = next != null ? LocalizationHelper.GetOutfitName(Item!.ID, next.ID) : LocalizationHelper.GetCharacterName(Item!.ID);
        _lockedText.Text = AppManagers.Localization.FormatString(UnlockFirstKey, UIHelper.ColorText(name, _nextUnlockableColor));
    }
}
