/*
 * Shows a list of reward items at the place of a given transform. SetData moves and opens the
 * list, then replaces its rows through the spawner; Close only hides the canvas, so the rows
 * remain until other items come.
 */
using MAVRO.Economy.Rewards;
using MAVRO.UI.Common;

namespace MAVRO.Screens.Shop.Bundles;

/// <summary>Lists what a bundle holds, beside the button that asked.</summary>
public sealed class PromotionInfoWidget : Component
{
    [Authored] private PromotionInfoItem _row;
    [Authored] private Transform? _positionRoot;
    [Authored] private SceneObject _canvasRootObject;
    [Authored] private UIElementSpawner _spawner;

    private readonly List<PromotionInfoItem> _instantiatedRows = [];
    private List<RewardItemData>? _lastDisplayedProducts;

    public void SetData(List<RewardItemData> items, Transform? reference)
    {
        if (reference.IsAlive() && _positionRoot.IsAlive()) _positionRoot.Position = reference.Position;
        _canvasRootObject.Active = true;
        // Compared by reference: opening the same list again keeps its rows, so changed contents
        // have to come as a new list.
        if (items == _lastDisplayedProducts) return;
        _lastDisplayedProducts = items;
        foreach (var row in _instantiatedRows) _spawner.Despawn(row.Transform);
        _instantiatedRows.Clear();
        foreach (var item in items)
        {
            var row = _spawner.Spawn(_row);
            row.SceneObject.Active = true;
            row.SetData(item);
            _instantiatedRows.Add(row);
        }
    }

    [Authored] public void Close() => _canvasRootObject.Active = false;
}
