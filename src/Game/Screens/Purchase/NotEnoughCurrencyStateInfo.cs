using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Purchase;

/// <summary>What is missing, and who asks.</summary>
public sealed class NotEnoughCurrencyStateInfo : StateInfo
{
    /// <summary>What the player wanted to buy, if it is a product.</summary>
    public ProductData? Product { get; init; }
    public int AmountNeeded { get; set; }
    public CurrencyType CurrencyType { get; init; }

    /// <summary>Hears whether there is enough now, or something was bought. It closes the popup.</summary>
    public Action<bool>? Callback { get; init; }

    /// <summary>Nobody else closes the popup.</summary>
    public bool DismissWhenClosing { get; init; }
    public bool ShouldShowRewardScreen { get; init; }
}
