using MAVRO.Economy.Shop;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Shop;

/// <summary>What the letter offers that sells a multiplier.</summary>
public sealed class MultiplierUpgradeStateInfo : StateInfo
{
    public ProductData? Product { get; init; }

    // Keys of texts.
    public string? Text { get; init; }
    public string? Description { get; init; }
}
