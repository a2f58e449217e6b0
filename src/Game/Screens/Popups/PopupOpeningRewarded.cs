/*
 * Turns popup entries into open gift popups. One opener picks the gift data by entry type and lets
 * RewardedPopupHelper do the navigation, the other brings back the offer for the item tried last
 * and hands on the callback that the player's way depends on.
 */
using MAVRO.Backend.GameData;
using MAVRO.Notices.Popups;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Popups;

public sealed class PopupOpeningRewarded : PopupOpening
{
    public override void Open(PopupEntry entry)
    {
        var data = GameDataManager.Instance.RewardedPopups;
        // Missing data or an unlisted type gives null, on which the helper opens nothing. TryItem
        // relies on Chosen, which IsAnythingLeft sets when it finds something to lend.
        RewardedPopupHelper.TryShowRewardedPopup(entry.Type switch
        {
            PopupType.Rewarded_OfflineEarnings => data?.OfflineEarningsPopup,
            PopupType.Rewarded_TimedRiches => data?.TimedRichesPopup,
            PopupType.Rewarded_SurpriseGift => data?.SurpriseGiftPopup,
            PopupType.Rewarded_TryItem => TryItemOffers.Chosen,
            _ => null
        });
    }
}

/// <summary>What happens when the popup has closed: the player was on the way somewhere.</summary>
public sealed record BuyTrialItemData(Action Callback);

public sealed class PopupOpeningBuyTrialItems : PopupOpening
{
    public override void Open(PopupEntry entry)
    {
        // FindTried may write to the profile: it resets an index that points past the list.
        if (TryItemOffers.FindTried() is not { } data || UIManager.Instance?.NavigationManager is not { } navigation) return;
        Show(entry, new RewardedPopupStateInfo
        {
            RewardedPopupData = data,
            ParentViewConfig = navigation.HasCurrentView ? navigation.CurrentView : null,
            ResultCallback = (_extraData as BuyTrialItemData)?.Callback,
        });
    }
}
