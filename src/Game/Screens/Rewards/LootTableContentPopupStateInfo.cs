using MAVRO.Economy.Rewards;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Rewards;

/// <summary>What may be in a parcel, and how likely it is.</summary>
public sealed class LootTableContentPopupStateInfo : StateInfo
{
    public LootBoxData? LootBoxData { get; set; }

    public static void Open(LootBoxData? box)
    {
        if (box != null) UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiLootBoxContentPopupView, new LootTableContentPopupStateInfo { LootBoxData = box });
    }
}
