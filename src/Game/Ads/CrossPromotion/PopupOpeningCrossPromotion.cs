using MAVRO.Notices.Popups;

namespace MAVRO.Ads.CrossPromotion;

public sealed class CustomPopupRequirementCrossPromotion(CrossPromoPopupManager manager) : ICustomPopupRequirement
{
    public bool Validate(PopupPlacement placement) => manager.HasCrossPromotion(placement);
}

/// <summary>The most important offer for the place where the popup comes up.</summary>
public sealed class PopupOpeningCrossPromotion(CrossPromoPopupManager manager) : PopupOpening
{
    public override void Open(PopupEntry entry)
    {
        if (manager.GetCrossPromotionToShow(entry.Placement) is { } offer) manager.ShowCrossPromotionEntry(offer);
    }
}
