/*
 * Runs two steps of a feedback queue: one shows the rewards it was given, the other opens the next
 * pending lootbox. Both leave the screens to the RewardViewSystem and call Terminate when those
 * are done, or at once when there is nothing to show.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Economy.Rewards;
using MAVRO.UI.Feedback;

namespace MAVRO.Screens.Rewards;

/// <summary>Shows what was won.</summary>
public sealed class ShowRewardViewUIFeedback(List<RewardItemData>? rewards) : UIEnqueueFeedback
{
    private readonly RewardViewSystem? _viewSystem = SystemProvider.Instance.GetSystem<RewardViewSystem>();

    public override void Execute()
    {
        if (rewards is not { Count: > 0 } || _viewSystem == null)
        {
            Terminate();
            return;
        }
        // Subscribed before anything is shown: the system may raise the event inside the call, and
        // otherwise hands its queue the handlers known at that moment. Later would be too late for
        // both.
        _viewSystem.OnLastRewardShown += Terminate;
        if (rewards.Count > 1) _viewSystem.ShowMultipleRewardViews(rewards, RewardPlacement.Default);
        else _viewSystem.QueueRewardView(rewards[0], RewardPlacement.Default);
    }

    public override void Dismiss()
    {
        if (_viewSystem != null) _viewSystem.OnLastRewardShown -= Terminate;
    }
}

/// <summary>Opens the next box that waits.</summary>
public sealed class ShowLootboxViewUIFeedback : UIEnqueueFeedback
{
    private readonly RewardViewSystem? _viewSystem = SystemProvider.Instance.GetSystem<RewardViewSystem>();

    public override void Execute()
    {
        var wallet = AppManagers.Profiles.GetCurrentOrDebugDummy().Wallet;
        wallet.CleanInvalidLootboxes(); // nobody could open them
        var next = wallet.PeekNextPendingLootBox();
        var context = next == null ? null : _viewSystem?.ShowQueuedLootboxRewardView(next, RewardPlacement.EndRun);
        // Replaces the close callback that the system put there. With no box, no system or no view
        // for boxes, the step ends at once.
        if (context?.Get<RewardSliceStateInfo>() is { } info) info.CloseCallback = Terminate;
        else Terminate();
    }

    public override void Dismiss() { }
}
