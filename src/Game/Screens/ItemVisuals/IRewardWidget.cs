using MAVRO.Economy.Rewards;
using MAVRO.Engine.Drawing;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>Shows one reward, whatever it is.</summary>
public interface IRewardWidget
{
    void SetData(RewardItemData? item);

    /// <summary>Before <see cref="SetData"/>, where somebody alive may be shown.</summary>
    /// <inheritdoc cref="IContentRenderImage.SetRenderElements"/>
    void SetRenderElements(Camera renderCamera, SceneObject modelRoot);

    /// <summary>Lets models go. Call it before the widget is destroyed.</summary>
    void Cleanup();
}
