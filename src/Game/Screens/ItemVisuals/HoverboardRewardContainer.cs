/*
 * Shows a board reward as a rendered model, with a name and the multipliers that the board adds.
 * SetRenderElements comes before SetData, so that the model finds the host's camera and root when
 * it is shown, and Cleanup lets the render image give that root back.
 */
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Drawing;

namespace MAVRO.Screens.ItemVisuals;

public sealed class HoverboardRewardContainer : ModularRewardContainer
{
    [Authored] private HoverboardRenderImage? _hoverboardRenderImage;
    [Authored] private AddedMultiplierWidget? _multiplierWidget;

    public override void SetData(RewardItemData? item)
    {
        base.SetData(item);
        var id = item!.GetBoardUpgradeId();
        var variation = AppManagers.Boards.GetBoardVariationData(id);
        // A board without an upgrade goes by its own name, an upgraded one by the power in its
        // variation data.
        ShowName(() => id.IsDefault ? LocalizationHelper.GetBoardName(id.Board ?? "") : LocalizationHelper.GetBoardPowerName(variation));
        _hoverboardRenderImage.OrNull()?.ShowBoard(id.Board ?? "", id.Upgrade);
        if (string.IsNullOrEmpty(id.Board)) _multiplierWidget.OrNull()?.Hide();
        else _multiplierWidget.OrNull()?.SetMultipliers(AppManagers.ScoreMultiplier.GetBoardMultipliers(id.Board));
    }

    public override void SetRenderElements(Camera renderCamera, SceneObject modelRoot) => _hoverboardRenderImage.OrNull()?.SetRenderElements(renderCamera, modelRoot);
    public override void Cleanup() => _hoverboardRenderImage.OrNull()?.Cleanup();
}
