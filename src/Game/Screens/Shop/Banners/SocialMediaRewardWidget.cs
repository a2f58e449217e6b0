/*
 * Offers a reward for visiting a social page and, once that is claimed, just the visit.
 * RefreshWidget picks between the claim and visit roots by asking the shop whether the product is
 * claimed. Both buttons go through AskToLeave, which shows a dialog and hands it the action to
 * run; claiming, opening the page and refreshing happen only inside that action.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Engine.Device;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Controls;
using MAVRO.UI.Dialogs;

namespace MAVRO.Screens.Shop.Banners;

/// <summary>A gift for looking at a page of ours, once. Later it only leads there.</summary>
public sealed class SocialMediaRewardWidget : ShopWidget
{
    [Authored] private SceneObject _claimRoot, _visitRoot;
    [Authored] private MAVROButton _claimButton, _visitButton;
    [Authored] private ImageLoader _iconSmallLoader, _iconBigLoader;
    [Authored] private BaseRewardWidget _rewardItemWidget;

    public override bool ShouldShowWidget(ShopWidgetData? data) => AppManagers.DataProtection.AreSocialProvidersAllowed;

    public override bool InterestedInProduct(ProductData product) => product.Id == ShopWidgetData?.Product?.Id;

    public override void RefreshWidget()
    {
        ProductData = ShopWidgetData!.Product;
        if (ProductData == null) return;
        var isClaimed = AppManagers.Shop.IsSocialMediaRewardClaimed(ProductData.Id);
        (_claimRoot.Active, _visitRoot.Active) = (!isClaimed, isClaimed);
        (isClaimed ? _iconBigLoader : _iconSmallLoader).Request(ProductData.Icon, null);
        if (isClaimed) return;
        // A product without items hides the reward widget, which is then given no item.
        _rewardItemWidget.SceneObject.Active = ProductData.Items.Count > 0;
        _rewardItemWidget.SetData(ProductData.Items.FirstOrDefault());
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _claimButton.OnClick.Add(HandleClaimReward);
        _visitButton.OnClick.Add(HandleVisitSite);
    }

    /// <summary>A purchase changes nothing here.</summary>
    protected override void HandlePurchaseCompleted(ProductData product) { }

    private void HandleClaimReward() => AskToLeave(() =>
    {
        // The claim comes before the refresh, which asks the shop again: if it succeeded, the
        // claim root gives way to the visit root.
        AppManagers.Shop.TryToClaimSocialMediaProduct(ProductData!, ShopWidgetData!.Url ?? "");
        Visit();
        RefreshWidget();
    });

    private void HandleVisitSite() => AskToLeave(Visit);

    /// <summary>Addresses come from outside: others than web pages aren't opened.</summary>
    private void Visit() => Stage.Current.Part<WebLinks>().Open(ShopWidgetData!.Url ?? "");

    private void AskToLeave(Action leave)
    {
        // The widget's Text is a localization key, and its translation goes into the question.
        // Without a view config system no dialog appears and the action doesn't run.
        var question = LocalizationHelper.GetUILeavingSocialNetwork(AppManagers.Localization.GetString(ShopWidgetData!.Text ?? ""));
        SystemProvider.Instance.GetSystem<ViewConfigSystem>()?.ShowDialog(UIDialogWindowStateInfo.AsLeaving(question, leave));
    }
}
