/*
 * Shows a courier reward as a rendered figure, with a name and the multipliers that the courier
 * adds. The widget that drives it hands over the camera and model root through SetRenderElements
 * before it calls SetData, and Cleanup passes on to the render image.
 */
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Drawing;
using MAVRO.Presentation.Characters;

namespace MAVRO.Screens.ItemVisuals;

public sealed class CharacterRewardContainer : ModularRewardContainer
{
    [Authored] private OutfitVisualMode _characterVisualMode = OutfitVisualMode.Menu;
    [Authored] private CharacterRenderImage? _characterRenderImage;
    [Authored] private AddedMultiplierWidget? _multiplierWidget;

    public override void SetData(RewardItemData? item)
    {
        base.SetData(item);
        var id = item!.GetCharacterOutfitId();
        // The default outfit reads as the courier's own name, another one as the name of that
        // outfit.
        ShowName(() => id.IsDefault ? LocalizationHelper.GetCharacterName(id.Character ?? "") : LocalizationHelper.GetOutfitName(id.Character ?? "", id.Outfit ?? ""));
        _characterRenderImage.OrNull()?.ShowCharacter(id.Character ?? "", id.Outfit, _characterVisualMode, usePoseAnimator: true);
        // Multipliers are looked up by the courier's id, so without one the widget is hidden.
        if (string.IsNullOrEmpty(id.Character)) _multiplierWidget.OrNull()?.Hide();
        else _multiplierWidget.OrNull()?.SetMultipliers(AppManagers.ScoreMultiplier.GetCharacterMultipliers(id.Character));
    }

    public override void SetRenderElements(Camera renderCamera, SceneObject modelRoot) => _characterRenderImage.OrNull()?.SetRenderElements(renderCamera, modelRoot);
    public override void Cleanup() => _characterRenderImage.OrNull()?.Cleanup();
}
