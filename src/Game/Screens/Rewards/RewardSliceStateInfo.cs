using MAVRO.Economy.Rewards;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Rewards;

/// <summary>What every reward screen is given.</summary>
public sealed class RewardSliceStateInfo : StateInfo
{
    public RewardItemData? RewardData { get; set; }
    public ViewConfigId NextView { get; set; }
    public Action? RewardDisplayedCallback { get; set; }
    public Action? CloseCallback { get; set; }

    /// <summary>It was a box, and is open: a courier whom it brought is being welcomed on a screen of their own.</summary>
    public bool IsOpened { get; set; }

    /// <summary>The screen goes away by itself. Otherwise its <see cref="CloseCallback"/> does that.</summary>
    public bool CloseAutomatically { get; set; } = true;
}
