/*
 * Picks the preview that suits a product's main item and turns it on. Couriers and boards appear
 * as models before the shared render camera, and two token upgrades get the boost preview. The
 * result tells the caller whether anything was shown, so that it can use a picture instead.
 */
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Engine.Drawing;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>Shows the main thing of a product alive. What it has shown once stays.</summary>
public sealed class MeshPreviewController : Component
{
    [Authored] private MeshCharacterPreview _characterWidget;
    [Authored] private MeshBoardPreview _boardWidget;
    [Authored] private MeshTokenBoostPreview? _tokenBoostWidget;
    [Authored] private Camera _renderCamera;

    /// <returns>False for what has only a picture.</returns>
    public bool ShowFromRewardItem(ProductData product)
    {
        switch (product.GetMainItem())
        {
            case { Type: RewardType.Character } item:
                Show(_characterWidget, item.GetCharacterOutfitId());
                return true;
            case { Type: RewardType.Hoverboard } item:
                Show(_boardWidget, item.GetBoardUpgradeId());
                return true;
            // The guard belongs to the case: without a living boost widget these two ids fall to
            // the default and return false.
            case { Type: RewardType.Upgrade, ID: "token_multiplier_low" or "token_multiplier_high" } when _tokenBoostWidget.IsAlive():
                _tokenBoostWidget.SceneObject.Active = true;
                _tokenBoostWidget.SetData(product.Id);
                return true;
            default: return false;
        }
    }

    private void Show<T>(MeshPreview<T> preview, T item)
    {
        preview.SceneObject.Active = true;
        // The camera and root go in before the data, as ShowBoard moves its model to the host's
        // root only if it already has one.
        preview.SetRenderCamera(_renderCamera);
        preview.SetData(item);
    }
}
