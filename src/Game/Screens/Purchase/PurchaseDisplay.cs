using MAVRO.Economy.Wallet;

namespace MAVRO.Screens.Purchase;

/// <summary>What a card leads to.</summary>
public enum PurchaseDisplayState { None, View, Purchase }

/// <summary>The foot of a card: its price, the way to look at it, or a mark that it is yours.</summary>
public sealed class PurchaseDisplay : Component
{
    [Authored] private PriceDisplay _priceDisplay;
    [Authored] private SceneObject? _viewLabelRoot;
    [Authored] private SceneObject _costRoot;
    [Authored] private SceneObject? _ownedGroup;

    /// <param name="isOwned">What can be bought shows its price all the same.</param>
    public void Refresh(PurchaseDisplayState state, Currency cost, bool isOwned)
    {
        var showsOwned = state == PurchaseDisplayState.None && isOwned && _ownedGroup.IsAlive();
        if (_viewLabelRoot.IsAlive()) _viewLabelRoot.Active = state == PurchaseDisplayState.View;
        if (_ownedGroup.IsAlive()) _ownedGroup.Active = showsOwned;
        _costRoot.Active = state != PurchaseDisplayState.View && !showsOwned;
        if (_costRoot.Active) _priceDisplay.SetPrice(cost);
    }
}
