using MAVRO.Economy.Rewards;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Text;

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

public abstract class BaseRewardWidget : Component, IRewardWidget
{
    [Authored] private Label? _numberText;

    /// <summary>Hosts colour it.</summary>
    public Label? NumberText => _numberText;

    public abstract void SetData(RewardItemData? item);
    public abstract void SetRenderElements(Camera renderCamera, SceneObject modelRoot);
    public abstract void Cleanup();
}
