using MAVRO.Presentation.Boards;

namespace MAVRO.Runner.Hoverboards;

/// <summary>A board on the track.</summary>
public sealed class RunBoardController : BoardController
{
    [Authored] private HoverboardAnimationData? _runAnimationData;

    /// <summary>How it is ridden: the upgrade of the highest priority decides, if any has a say.</summary>
    public HoverboardAnimationData? GetRunAnimationData(IEnumerable<BoardUpgradeConfig?>? upgrades = null)
    {
        var (best, priority) = (_runAnimationData, -1L);
        foreach (var upgrade in upgrades ?? _activeConfigs)
            if (upgrade is { RunAnimationData: { } data } && upgrade.AnimationPriority > priority) (best, priority) = (data, upgrade.AnimationPriority);
        return best;
    }

    protected override void RefreshPurposeSpecificAdditions()
    {
        foreach (var upgrade in _activeConfigs) Add(upgrade?.RunVfx);
    }
}
