/*
 * The common ground for containers that show one kind of reward: it finds the visuals system, sets
 * the name text and leaves rendering and cleanup as empty hooks. SetData has to run in the base
 * first, as subclasses read _itemVisualsSystem after it, and NameDisplayMode has to be set before
 * SetData, as ShowName reads it. The 3D variant also owns one copy of a model.
 */
using MAVRO.App.Scenes;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>Shows rewards of one kind within a <see cref="ModularRewardWidget"/>, which makes and drives it.</summary>
public abstract class ModularRewardContainer : Component, IRewardWidget
{
    [Authored] private RichTextLocalized? _nameText;
    [Authored] protected Image? _iconImage;
    protected UIItemVisualsSystem? _itemVisualsSystem;

    public RichTextLocalized? NameText => _nameText.OrNull();
    public NameDisplayMode NameDisplayMode { get; set; }

    public virtual void SetData(RewardItemData? item) => _itemVisualsSystem = SystemProvider.Instance.GetSystem<UIItemVisualsSystem>();
    public virtual void SetRenderElements(Camera renderCamera, SceneObject modelRoot) { }
    public virtual void Cleanup() { }

    /// <summary>Unless names are hidden here.</summary>
    protected void ShowName(Func<string> name)
    {
        if (NameText is not { } text) return;
        text.SceneObject.Active = NameDisplayMode != NameDisplayMode.HideName;
        if (text.SceneObject.Active) text.SetText(name);
    }
}

/// <summary>Can show a reward as a model.</summary>
public abstract class ModularRewardContainer3D : ModularRewardContainer
{
    [Authored] protected bool _show3DModel;
    [Authored] private SceneObject? _3DModelRoot;
    private SceneObject? _rewardInstance;

    /// <summary>
    /// The field holds a single copy, so call Cleanup before showing another model. A null template
    /// leaves it empty.
    /// </summary>
    public void Show3DModel(SceneObject? template) => _rewardInstance = template?.Copy(_3DModelRoot);

    public override void Cleanup()
    {
        base.Cleanup();
        _rewardInstance.OrNull()?.Destroy();
        // Cleared, so that a second Cleanup finds nothing to destroy.
        _rewardInstance = null;
    }
}
