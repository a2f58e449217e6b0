/*
 * Keeps the rewards and entry limits of one bracket and, on a click, hands them to the tooltip
 * manager, anchored at its own rect. SetData with at least one reward has to come first, since the
 * container starts out as null.
 */
using MAVRO.App;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.UI;
using MAVRO.UI.Tooltips;

namespace MAVRO.Screens.RoofRace;

/// <summary>Opens what a bracket brings, and who gets there.</summary>
public sealed class TopRunBracketInfoButtonController : Component
{
    [Authored] private Rect _rectTransform;

    private TopRunRewardsTooltipData _data = new();
    private Transform? _tooltipContainer;

    /// <summary>Without rewards there is nothing to tell.</summary>
    public void SetData(string bracketNameKey, long threshold, int maxUsers, RewardItemData[]? rewards, Transform tooltipContainer)
    {
        if (rewards is not { Length: > 0 })
        {
            SceneObject.Active = false;
            return;
        }
        _data = new() { Rewards = rewards, BracketNameKey = bracketNameKey, ThreshHold = threshold, MaxUsers = maxUsers };
        _tooltipContainer = tooltipContainer;
    }

    [Authored]
    public void ButtonClicked()
    {
        // A container that is null or no longer alive makes the click do nothing.
        if (_tooltipContainer.IsAlive()) AppManagers.Tooltips.ForceShowTooltip(TooltipIdentifier.TopRunBracketReward, _rectTransform, _tooltipContainer, _data);
    }
}
