using MAVRO.App;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Shop;

/// <summary>Opens the shop where there is news. Offers come first.</summary>
public sealed class ShopNavigationContext : TabbedNavigationContext
{
    [Authored] private int _offersIndex, _storeIndex = 1;

    public override StateInfo GetStateInfo() => new TabbedSliceStateInfo { SelectedIndex = GetDefaultIndex() };

    private int GetDefaultIndex()
    {
        var notifications = AppManagers.InGameNotifications;
        return notifications.AreOfferNotifications() || !notifications.AreStoreNotifications() ? _offersIndex : _storeIndex;
    }
}

/// <summary>How far down each page was: whoever has bought something goes on from there.</summary>
public sealed class ShopPlacesStateInfo : StateInfo
{
    public Dictionary<string, Vector2> Pages { get; } = [];
}
