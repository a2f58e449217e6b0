using MAVRO.App;
using MAVRO.Economy.Rewards;

namespace MAVRO.Ads.Placements;

/// <summary>A film that was seen to its end pays even if the game ends before it has closed.</summary>
public partial class AdPlacementsManager
{
    private bool _isHandedOver = true;

    /// <summary>It is still on the screen.</summary>
    public void NoteEarned(AdPlacementData placement, IEnumerable<RewardItemData> gifts)
    {
        _isHandedOver = false;
        Model.SetEarned(new() { PlacementId = placement.ID!, Gifts = [.. gifts.Select(gift => gift.Clone())] });
    }

    /// <summary>It has closed.</summary>
    /// <param name="isPaid">False: nobody was there any more to give what it brings.</param>
    public void SettleEarned(bool isPaid)
    {
        _isHandedOver = true;
        if (isPaid && Model.Earned != null) Model.SetEarned(null);
    }

    /// <summary>Gives what a film still owes.</summary>
    /// <returns>What the player got, to be shown.</returns>
    public List<RewardItemData> PayEarned()
    {
        if (!_isHandedOver || Model.Earned is not { } earned) return [];
        Model.SetEarned(null);
        if (GetAdPlacementData(earned.PlacementId) is not { } placement) return [];
        NotifyRewardedAdShown(placement);
        if (placement.ID == AdPlacementOptionsId.FreeLootBoxID.Value) AppManagers.Shop.HandleCollectFreeAdLootBox();
        foreach (var gift in earned.Gifts)
        {
            if (placement == Data?.DailyVideoPlacement) HandleDailyVideoWatchedSuccessfully(gift);
            else AddRewardFromAd(gift);
        }
        return earned.Gifts;
    }
}
