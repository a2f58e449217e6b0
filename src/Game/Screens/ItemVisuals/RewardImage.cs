/*
 * Shows the general icon of a reward type and draws it again when that type's visuals are
 * refreshed. Bind gives the base class a getter that reads _rewardType on each update.
 */
using MAVRO.Economy.Rewards;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>Shows a kind of reward, whichever it may be.</summary>
public sealed class RewardImage : DynamicImage
{
    [Authored] private RewardType _rewardType;

    public void SetReward(RewardType type)
    {
        (_setAtRuntime, _rewardType) = (true, type);
        Bind();
    }

    public void Cleanup()
    {
        if (_setAtRuntime) _rewardType = RewardType.Default;
        SetSprite(null);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (_itemVisualsSystem != null) Listen(_itemVisualsSystem.OnRewardVisualsRefreshed, OnRewardVisualsRefreshed);
        Refresh();
    }

    private void Bind() => SetSprite(() => _itemVisualsSystem?.GetRewardIcon(_rewardType));

    private void Refresh()
    {
        // A type from content is bound here; one set by code was bound in SetReward, so only its
        // picture is fetched again.
        if (!_setAtRuntime) Bind();
        else UpdateImage();
    }

    private void OnRewardVisualsRefreshed(RewardType type)
    {
        if (type == _rewardType) Refresh();
    }
}
