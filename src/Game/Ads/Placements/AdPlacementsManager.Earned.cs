using MAVRO.App;
using MAVRO.Economy.Rewards;

namespace MAVRO.Ads.Placements;

/// <summary>A film that was seen to its end pays even if the game ends before it has closed.</summary>
public partial class AdPlacementsManager
{
    private bool _isHandedOver = true;

    /// <summary>
    /// Films that do something in place of giving something, by the id of their placement.
    /// They get what the button noted down: for which of several it was. Managers fill it when they are made.
    /// </summary>
    public static Dictionary<string, Action<string>> Deeds { get; } = [];

    /// <summary>It is still on the screen.</summary>
    /// <param name="note">For the one of <see cref="Deeds"/>.</param>
    public void NoteEarned(AdPlacementData placement, IReadOnlyCollection<RewardItemData> gifts, string note = "")
    {
        if (gifts.Count == 0 && !Deeds.ContainsKey(placement.ID!)) return;
        PayEarned(); // or what an older film owes would be forgotten
        _isHandedOver = false;
        Model.SetEarned(new() { PlacementId = placement.ID!, Gifts = [.. gifts.Select(gift => gift.Clone())], Note = note });
    }

    /// <summary>The film has closed.</summary>
    /// <param name="isPaid">False: nobody was there any more to give what it brings.</param>
    public void SettleEarned(bool isPaid)
    {
        if (isPaid && !_isHandedOver) Model.SetEarned(null); // what an older film owes stays
        _isHandedOver = true;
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
        if (Deeds.TryGetValue(earned.PlacementId, out var deed)) deed(earned.Note);
        foreach (var gift in earned.Gifts)
        {
            if (placement == Data?.DailyVideoPlacement) HandleDailyVideoWatchedSuccessfully(gift);
            else AddRewardFromAd(gift);
        }
        return earned.Gifts;
    }
}
