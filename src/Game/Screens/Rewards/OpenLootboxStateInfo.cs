using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Rewards;

public sealed class OpenLootboxStateInfo : StateInfo
{
    /// <summary>Goes on with the next box, until none waits.</summary>
    public bool GoThroughQueue { get; set; } = true;
}
