using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Missions.Sets;
using MAVRO.Screens.ItemVisuals;

namespace MAVRO.Screens.Banners;

/// <summary>In the middle of a run: this one is done.</summary>
public sealed class MissionCompleteDropdown : Dropdown
{
    [Authored] private RichTextLocalized _missionDescription;

    /// <summary>Of the number that was to be reached.</summary>
    [Authored] private Color _missionTargetColor = new(1, 235 / 255f, 4 / 255f);

    [Authored] private ImageLoader _iconLoader;

    public void Initialize(MissionEntry mission)
    {
        _missionDescription.SetText(() => LocalizationHelper.GetMissionDescription(mission, _missionTargetColor));
        if (GameDataManager.Instance.Missions?.GetIconId(mission.Target) is { Length: > 0 } icon) _iconLoader.Request(icon);
    }

    protected internal override void ListenForNotices(DropdownPanel panel) =>
        Listen(AppManagers.Missions.OnMissionCompleted, mission =>
            panel.QueueDropdown(DropDownType, dropdown => ((MissionCompleteDropdown)dropdown).Initialize(mission)));
}

/// <summary>All missions of the round are done.</summary>
public sealed class MissionSetCompleteDropdown : Dropdown
{
    /// <summary>Rounds of the story raise the multiplier, the others pay.</summary>
    [Authored] private SceneObject _storyReward, _repeatableReward;
    [Authored] private ModularRewardWidget _rewardItemWidget;

    private int _announcedSet = -1;

    public void Initialize(RewardItemData? reward)
    {
        (_storyReward.Active, _repeatableReward.Active) = (reward == null, reward != null);
        _rewardItemWidget.SetData(reward);
    }

    protected internal override void ListenForNotices(DropdownPanel panel) => Listen(AppManagers.Missions.OnMissionSetCompleted, set =>
    {
        if (_announcedSet == AppManagers.Missions.CurrentMissionSetIndex) return; // told again and again as long as nobody claims it
        _announcedSet = AppManagers.Missions.CurrentMissionSetIndex;
        panel.QueueDropdown(DropDownType, dropdown => ((MissionSetCompleteDropdown)dropdown).Initialize(set.Reward));
    });
}
