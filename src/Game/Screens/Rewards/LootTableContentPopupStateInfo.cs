using MAVRO.Economy.Rewards;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Rewards;

public sealed class LootTableContentPopupStateInfo : StateInfo
{
    public LootBoxData? LootBoxData { get; set; }
}
