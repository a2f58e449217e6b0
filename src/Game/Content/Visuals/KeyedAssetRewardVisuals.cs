/*
 * Loads the look of a reward kind through the visual set that a subclass supplies, which also
 * holds what was loaded.
 */
using MAVRO.Economy.Rewards;

namespace MAVRO.Content.Visuals;

/// <summary>How a kind of reward looks.</summary>
public abstract class KeyedAssetRewardVisuals : DataAsset
{
    [Authored] public RewardType RewardType { get; set; }

    public abstract KeyedAssetItemVisualSet VisualSet { get; }

    /// <summary>
    /// Done is called after a failed load too: the flag that tells success is dropped here.
    /// </summary>
    public void PreloadAssets(Action<RewardType>? done) => VisualSet.ReloadAssets(_ => done?.Invoke(RewardType));
    public void CleanupAssets() => VisualSet.CleanupAssets();
}

public sealed class KeyedAssetSeasonHuntTokenRewardVisuals : KeyedAssetRewardVisuals
{
    [Authored] private readonly KeyedAssetSeasonHuntTokenVisualSet _itemVisualSet = new();

    public override KeyedAssetItemVisualSet VisualSet => _itemVisualSet;
}
