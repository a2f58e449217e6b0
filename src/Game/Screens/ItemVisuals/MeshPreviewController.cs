using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Engine.Drawing;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>Shows the main thing of a product in the way that suits it. What it has shown once stays.</summary>
public sealed class MeshPreviewController : Component
{
    [Authored] private MeshCharacterPreview _characterWidget;
    [Authored] private MeshBoardPreview _boardWidget;
    [Authored] private MeshTokenBoostPreview? _tokenBoostWidget;
    [Authored] private Camera _renderCamera;

    public void ShowFromRewardItem(ProductData product)
    {
        switch (product.GetMainItem())
        {
            case { Type: RewardType.Character } item:
                Show(_characterWidget, item.GetCharacterOutfitId());
                break;
            case { Type: RewardType.Hoverboard } item:
                Show(_boardWidget, item.GetBoardUpgradeId());
                break;
            case { Type: RewardType.Upgrade, ID: "token_multiplier_low" or "token_multiplier_high" } when _tokenBoostWidget.IsAlive():
                _tokenBoostWidget.SceneObject.Active = true;
                _tokenBoostWidget.SetData(product.Id);
                break;
        }
    }

    private void Show<T>(MeshPreview<T> preview, T item)
    {
        preview.SceneObject.Active = true;
        preview.SetRenderCamera(_renderCamera);
        preview.SetData(item);
    }
}
