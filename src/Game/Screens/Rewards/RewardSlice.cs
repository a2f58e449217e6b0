/*
 * Gives reward screens the shared steps of showing a reward: a model in the round, then its
 * details. A derived screen calls PrepareForShowingReward to clear the last reward and lock the
 * coin and key counters, CreateRewardModel to copy and set up the model, and DisplayRewardDetails
 * to show the text and unlock the counters. CloseRewardDetails has to follow, so that the widget
 * drops its handlers before the next reward.
 */
using MAVRO.App.Scenes;
using MAVRO.Base.Logging;
using MAVRO.Economy.Rewards;
using MAVRO.Presentation.Boards;
using MAVRO.Screens.ItemVisuals;

namespace MAVRO.Screens.Rewards;

/// <summary>Shows a reward in the round, and then what it is. The purses wait until it has been seen.</summary>
public abstract class RewardSlice : BaseRewardSlice
{
    /// <summary>What the model hangs on.</summary>
    [Authored] protected SceneObject _rewardRoot;
    [Authored] private IntValueWidget _currentCoinsText, _currentKeysText;
    [Authored] private MenuHoverboardContainer? _hoverboardContainer;
    [Authored] protected RewardDetailsWidget _rewardDetails;

    protected SceneObject? _rewardInstance;
    protected UIItemVisualsSystem? _itemVisualsSystem;

    [Authored] public event Action? RewardDisplayed;

    public override void PrepareShow()
    {
        // Fetched before the base prepares, so that anything started there can already ask for
        // models.
        _itemVisualsSystem = SystemProvider.Instance.GetSystem<UIItemVisualsSystem>();
        base.PrepareShow();
    }

    public override void SetData(RewardSliceStateInfo info) { }

    public virtual void PrepareForShowingReward()
    {
        _rewardInstance.OrNull()?.Destroy();
        _rewardInstance = null;
        _rewardDetails.SceneObject.Active = false;
        _currentCoinsText.LockText();
        _currentKeysText.LockText();
    }

    /// <summary>The model is there.</summary>
    public virtual void OnRewardDisplayed() => _stateInfo?.RewardDisplayedCallback.Raise();

    public virtual void CloseRewardDetails()
    {
        _rewardDetails.Cleanup();
        _rewardDetails.SceneObject.Active = false;
    }

    public virtual void ConfigureReward(SceneObject instance, RewardItemData reward)
    {
        // Only boards need setting up: the container is one template for all of them and must be
        // told which board and upgrade to show.
        if (!reward.IsBoard || instance.Get<MenuHoverboardContainer>() is not { } container) return;
        var board = reward.GetBoardUpgradeId();
        container.ShowHoverboard(board.Board!, board.Upgrade);
    }

    /// <summary>None if there is no model for it. That is logged.</summary>
    protected SceneObject? CreateRewardModel(RewardItemData reward)
    {
        // With no template the copy is skipped and the field becomes null, so a caller can go on
        // without a model.
        _rewardInstance = GetRewardModel(reward)?.Copy(_rewardRoot);
        if (_rewardInstance != null) ConfigureReward(_rewardInstance, reward);
        return _rewardInstance;
    }

    protected void DisplayRewardDetails(RewardItemData reward)
    {
        _rewardDetails.SceneObject.Active = true;
        _rewardDetails.SetData(reward, IsSeasonHuntReward);
        RewardDisplayed.Raise();
        // Unlocked only after SetData has set off the flying sprite.
        _currentCoinsText.UnlockText();
        _currentKeysText.UnlockText();
    }

    private SceneObject? GetRewardModel(RewardItemData reward)
    {
        switch (reward.Type)
        {
            case RewardType.Currency: return _itemVisualsSystem?.GetCurrencyPackMenuModel(reward.GetCurrencyType(), reward.Value);
            case RewardType.Trophy: return _itemVisualsSystem?.GetTrophyModel(reward.ID);
            case RewardType.SeasonHuntToken: return _itemVisualsSystem?.GetSeasonTokenMenuModel();
            case RewardType.ScoreMultiplier: return _itemVisualsSystem?.GetScoreMultiplierMenuModel(reward.ID);
            case RewardType.Hoverboard:
                // Logged but not fatal: null goes back and the reward is shown without a model.
                if (!_hoverboardContainer.IsAlive()) EngineLog.Error($"No hoverboard container template was assigned to {SliceName}");
                return _hoverboardContainer.OrNull()?.SceneObject;
            default:
                EngineLog.Error($"Unsupported reward format: {reward.Type}");
                return null;
        }
    }
}
