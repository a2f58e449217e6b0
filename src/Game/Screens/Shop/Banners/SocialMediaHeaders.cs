using MAVRO.App;
using MAVRO.Economy.Shop;

namespace MAVRO.Screens.Shop.Banners;

/// <summary>Begins the gifts for looking at pages of ours. Once they are all taken it says something else.</summary>
public sealed class SocialMediaSectionHeaderWidget : SectionHeaderWidget
{
    private const string AllClaimedKey = "ui.store.socialMediaRewardsHeadline2";

    public override bool ShouldShowWidget(ShopWidgetData? data) => AppManagers.DataProtection.AreSocialProvidersAllowed;

    protected override void UpdateHeader()
    {
        if (AppManagers.Shop.AllSocialMediaRewardsClaimed) HeaderText.SetText(static () => AppManagers.Localization.GetString(AllClaimedKey));
        else base.UpdateHeader();
    }

    protected override void OnEnabled() => Listen(AppManagers.Shop.OnAllSocialMediaClaimed, RefreshWidget);
}

/// <summary>Only for those who may use such pages.</summary>
public sealed class SocialMediaBannerWidget : SectionHeaderWidget
{
    public override bool ShouldShowWidget(ShopWidgetData? data) => AppManagers.DataProtection.AreSocialProvidersAllowed;
}
