using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.UI.Navigation;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Rewards;

public sealed class RewardListPopupState : StateInfo
{
    public string Description { get; set; } = "";
    public RewardItemData[] RewardItems { get; set; } = [];
}

/// <summary>Several rewards in a popup, with a word about them.</summary>
public sealed class RewardListPopupSlice : Slice
{
    /// <summary>Holds the entries. Samples of the author are cleared away.</summary>
    [Authored] private SceneObject _contentContainer;
    [Authored] private VisualRewardEntryWidget _entryTemplate;
    [Authored] private RichTextLocalized _descriptionText;

    public override void PrepareShow()
    {
        base.PrepareShow();
        if (NavigationContext?.TryGet<RewardListPopupState>(out var state) != true) return;
        _descriptionText.SetText(() => state!.Description);
        _contentContainer.Clear();
        foreach (var item in state!.RewardItems) _entryTemplate.Copy(_contentContainer).Init(item);
    }
}
