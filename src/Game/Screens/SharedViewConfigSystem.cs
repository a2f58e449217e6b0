/*
 * Queues dialog windows so that they open one after another, and maps reward, product and
 * promotion types to the views that present them. ShowDialog puts a request in the queue and tries
 * to open it at once; one that can't open yet stays there, and ShowNextDialog runs again whenever
 * navigation reports that it is done. The three lookups read authored tables from the data
 * component and share nothing with the queue.
 */
using MAVRO.App.Scenes;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens;

public sealed class SharedViewConfigSystem : DataThemeSystem<SharedViewConfigSystemData, ViewConfigSystem>, ViewConfigSystem
{
    private readonly Queue<UIDialogWindowStateInfo> _dialogs = [];
    private NavigationManager? _navigation;

    public override void Destroy()
    {
        if (_navigation != null) _navigation.OnNavigationDone.Remove(ShowNextDialog);
    }

    public void ShowDialog(UIDialogWindowStateInfo info)
    {
        // The navigation is looked up at the first dialog, and again at later ones until there is
        // a UIManager, so the listener is added once. Dialogs asked for before that wait in the
        // queue.
        if (_navigation == null && UIManager.Instance is { } ui)
        {
            _navigation = ui.NavigationManager;
            _navigation.OnNavigationDone.Add(ShowNextDialog);
        }
        _dialogs.Enqueue(info);
        ShowNextDialog(null);
    }

    /// <summary>
    /// Without data or a matching entry the result is the default id; of two entries for one type
    /// the first wins.
    /// </summary>
    public ViewConfigId GetViewConfigByRewardType(RewardType type) => Array.Find(_data?.SliceViewMapping ?? [], mapping => mapping.RewardType == type)?.ViewConfigId ?? default;
    public ViewConfigId GetInspectViewForProductType(ProductType type) => Array.Find(_data?.InspectViewMapping ?? [], mapping => mapping.ProductType == type)?.ViewConfigId ?? default;
    public ViewConfigId GetViewPromotionType(PromotionPopupType type) => Array.Find(_data?.PromotionTypeMapping ?? [], mapping => mapping.PromotionPopupType == type)?.ViewConfigId ?? default;

    /// <summary>A view that is open already isn't opened again, and what it was to say would be lost.</summary>
    private void ShowNextDialog(NavigationContext? _)
    {
        if (_navigation == null || _dialogs.Count == 0 || _navigation.IsShowingOrLoadingView(ViewConfigIds.UiDialogWindowPopupView)) return;
        _navigation.QueueNavigation(ViewConfigIds.UiDialogWindowPopupView, _dialogs.Dequeue());
    }
}

public sealed class SharedViewConfigSystemData : Component
{
    [Authored] public SliceViewConfigMapping[] SliceViewMapping { get; private set; } = [];
    [Authored] public ProductViewConfigMapping[] InspectViewMapping { get; private set; } = [];
    [Authored] public PromotionPopupTypeMapping[] PromotionTypeMapping { get; private set; } = [];
}

[Authored]
public sealed class SliceViewConfigMapping
{
    public RewardType RewardType;
    public ViewConfigId ViewConfigId;
}

[Authored]
public sealed class ProductViewConfigMapping
{
    public ProductType ProductType;
    public ViewConfigId ViewConfigId;
}

[Authored]
public sealed class PromotionPopupTypeMapping
{
    public PromotionPopupType PromotionPopupType;
    public ViewConfigId ViewConfigId;
}
