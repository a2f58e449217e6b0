/*
 * Shows a reward by copying the container authored for its type and driving that copy. SetData
 * cleans up and destroys the old container, copies the new one, then gives it the name mode, the
 * render elements and the data, and activates it last. Camera and model root are remembered, so
 * that containers made later get them too. A type without a container is shown by the widget's own
 * icon and amount, if the template has them.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.Run.Scoring;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>
/// HideName is the one value that ShowName looks at. The currency container tells the others apart,
/// and there None and ShowOnlyAmount both give the amount in its format.
/// </summary>
public enum NameDisplayMode { None, HideName, ShowNameWithAmount, ShowRewardText, ShowOnlyAmount }

/// <summary>Shows a reward in a container made for its kind. A kind without one isn't shown.</summary>
public class ModularRewardWidget : BaseRewardWidget
{
    [Authored] private TypedRewardContainer[] _rewardContainers = [];
    [Authored] private SceneObject? _containerRoot;

    /// <summary>For a stamp with a place of its own for both: they show what has no container.</summary>
    [Authored] private Image? _icon;
    [Authored] private Label? _amount;

    /// <summary>A single thing says its name where the others have their number.</summary>
    [Authored] private bool _namesSingle;
    /// <summary>
    /// When off, an old container is destroyed without its Cleanup being called from here.
    /// </summary>
    [Authored] private bool _cleanupBeforeDestroying = true;
    private Camera? _currentRenderCamera;
    private SceneObject? _currentModelRoot;

    public RewardItemData? RewardItemData { get; private set; }
    public ModularRewardContainer? CurrentContainer { get; private set; }
    public SceneObject? ContainerRoot => _containerRoot;

    /// <summary>Of anything that can be won.</summary>
    public static Sprite? FindPicture(RewardItemData item)
    {
        var visuals = SystemProvider.Instance.GetSystem<UIItemVisualsSystem>();
        // Couriers and boards take a picture from the library, which may be missing; the rest ask
        // the visuals system and get null without it. An upgrade with the permanent multiplier's
        // id shares the score multiplier's icon, while other upgrades fall to the icon of their
        // type.
        return item.Type switch
        {
            RewardType.Currency => visuals?.GetCurrencyPackIcon(item.GetCurrencyType(), item.Value),
            RewardType.LootBox => visuals?.GetLootBoxIcon(GameDataManager.Instance.LootBoxes?.GetLootBoxData(item.ID)?.VisualId),
            RewardType.Character or RewardType.Hoverboard => ItemPictures.Find(item),
            RewardType.Trophy => visuals?.GetTrophyIcon(item.ID),
            RewardType.ScoreMultiplier => visuals?.GetScoreMultiplierIcon(ScoreMultiplierType.PermanentMissionSetMultiplier),
            RewardType.Upgrade when item.ID == ScoreMultiplierManager.MultiplierTypePermanent => visuals?.GetScoreMultiplierIcon(ScoreMultiplierType.PermanentMissionSetMultiplier),
            _ => visuals?.GetRewardIcon(item.Type)
        };
    }

    /// <summary>Without an item all stays as it is.</summary>
    public override void SetData(RewardItemData? item)
    {
        // Containers read the item without testing it, so they rely on this check.
        if (item == null) return;
        if (CurrentContainer.IsAlive())
        {
            // Has to come before Destroy: a board's Cleanup brings its model root back from the
            // host's, where it would otherwise outlive the container.
            if (_cleanupBeforeDestroying) CurrentContainer.Cleanup();
            CurrentContainer.SceneObject.Destroy();
        }
        RewardItemData = item;
        CurrentContainer = null;
        var kind = FindContainer(item.Type);
        CurrentContainer = kind?.RewardContainer.Copy(_containerRoot);
        _icon.OrNull()?.Enabled = CurrentContainer == null;
        _amount.OrNull()?.Enabled = CurrentContainer == null;
        if (CurrentContainer == null)
        {
            ShowInPlace(item);
            return;
        }
        // A null kind would have left CurrentContainer null and returned above.
        CurrentContainer.NameDisplayMode = kind!.NameDisplayMode;
        // Goes before SetData, which may place a model at once. If camera or root aren't known
        // yet, SetRenderElements passes them on later.
        if (_currentRenderCamera.IsAlive() && _currentModelRoot.IsAlive()) CurrentContainer.SetRenderElements(_currentRenderCamera, _currentModelRoot);
        CurrentContainer.SetData(item);
        CurrentContainer.SceneObject.Active = true;
    }

    public override void SetRenderElements(Camera renderCamera, SceneObject modelRoot)
    {
        (_currentRenderCamera, _currentModelRoot) = (renderCamera, modelRoot);
        CurrentContainer.OrNull()?.SetRenderElements(renderCamera, modelRoot);
    }

    public override void Cleanup() => CurrentContainer.OrNull()?.Cleanup();

    private TypedRewardContainer? FindContainer(RewardType type)
    {
        // The first entry wins if two have the same type.
        foreach (var container in _rewardContainers)
            if (container.RewardType == type) return container;
        return null;
    }

    private void ShowInPlace(RewardItemData item)
    {
        // A value of 250 shows as a number; 1 or less shows the reward's name if _namesSingle is
        // set, and nothing otherwise.
        _amount.OrNull()?.Text = item.Value > 1 ? item.Value.ToFormattedNumber() : _namesSingle ? AppManagers.Rewards.GetLocalizedRewardName(item) : "";
        // If there is no picture, the icon keeps the sprite it has.
        _icon.OrNull()?.Sprite = FindPicture(item) ?? _icon!.Sprite;
    }

    /// <summary>The container that shows rewards of one type.</summary>
    [Authored]
    public sealed class TypedRewardContainer
    {
        public RewardType RewardType;
        /// <summary>
        /// A template: SetData copies it and shows the copy.
        /// </summary>
        public ModularRewardContainer RewardContainer = null!;
        public NameDisplayMode NameDisplayMode;
    }
}
