using MAVRO.App;
using MAVRO.Screens.Offers;

namespace MAVRO.Screens.Challenges;

/// <summary>The bundle that opens a challenge to whoever has too low a multiplier.</summary>
internal static class MultiplierOffer
{
    /// <returns>The way to it. None while it isn't on offer.</returns>
    public static Action? Find()
    {
        if (AppManagers.Challenges.GetActiveBundleId() is not { } bundle || !AppManagers.Shop.IsPromotionProduct(bundle, out var promotion)) return null;
        return PromotionsHelper.OpenPopupCallAction(promotion!, product: null, queuePopup: false);
    }
}
