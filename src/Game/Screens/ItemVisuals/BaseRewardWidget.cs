/*
 * Common base of reward widgets: it holds the optional number label, and leaves data, rendering
 * and cleanup to its subclasses.
 */
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Text;

namespace MAVRO.Screens.ItemVisuals;

public abstract class BaseRewardWidget : Component, IRewardWidget
{
    [Authored] private Label? _numberText;

    /// <summary>For hosts, which give it a colour.</summary>
    public Label? NumberText => _numberText;

    public abstract void SetData(RewardItemData? item);
    public abstract void SetRenderElements(Camera renderCamera, SceneObject modelRoot);
    public abstract void Cleanup();
}
