/*
 * Asks the store to restore purchases and shows a dropdown message for each kind of thing that
 * came back. RestorePurchases puts up the overlay, and Tell takes it down when OnProductsRestored
 * is raised. Between the two, _isWaiting turns away further presses.
 */
using MAVRO.App;
using MAVRO.Economy.Purchases;
using MAVRO.Events;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Purchase;

/// <summary>Gives back what was bought for good on another device, and says what it was. Belongs to a button, where there is a store.</summary>
public sealed class RestoreIAPPurchasesFlow : Component
{
    private const string RestoredCoinDoublerKey = "ui.store.restoredCoinDoubler", RestoredCharactersKey = "ui.store.restoredCharacters", RestoredBoardsKey = "ui.store.restoredHoverboards";

    private bool _isWaiting;

    [Authored]
    public void RestorePurchases()
    {
        if (_isWaiting) return;
        _isWaiting = true;
        ThinkingOverlay.Show();
        AppManagers.IAP.RestoreProducts();
    }

    protected override void OnEnabled() => Listen(AppManagers.IAP.OnProductsRestored, Tell);
    /// <summary>
    /// If the button goes while the answer is still out, the overlay must not stay behind.
    /// </summary>
    protected override void OnDisabled() => StopWaiting();

    private void Tell(RestoreProductsEventData restored)
    {
        // Does nothing if this button did not ask. The messages below do not depend on that, so a
        // restore begun elsewhere is told here too.
        StopWaiting();
        var texts = AppManagers.Localization;
        if (restored.WasCoinDoublerRestored) EventProvider.Ui_DropdownShown.DispatchEvent(texts.GetString(RestoredCoinDoublerKey));
        if (restored.RestoredCharacterCount > 0) EventProvider.Ui_DropdownShown.DispatchEvent(texts.FormatString(RestoredCharactersKey, restored.RestoredCharacterCount));
        if (restored.RestoredBoardCount > 0) EventProvider.Ui_DropdownShown.DispatchEvent(texts.FormatString(RestoredBoardsKey, restored.RestoredBoardCount));
    }

    private void StopWaiting()
    {
        if (!_isWaiting) return;
        _isWaiting = false;
        ThinkingOverlay.Hide();
    }
}
