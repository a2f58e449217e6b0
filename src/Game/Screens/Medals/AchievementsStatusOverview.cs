using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Economy.Rewards;
using MAVRO.Missions.Achievements;
using MAVRO.UI.Common;
using MAVRO.UI.Tabs;

namespace MAVRO.Screens.Medals;

/// <summary>All medals: those to be collected first, then the nearest, finished ones last.</summary>
public sealed class AchievementsStatusOverview : TabbedPanel, IRecycleScrollingProvider
{
    [Authored] private UIRecycleScrolling _recycleScrolling;
    [Authored] private Transform _content;
    [Authored] private AchievementWidget _achievementWidgetTemplate;
    [Authored] private AchievementTrophyWidget _trophyAchievementWidgetTemplate;

    private List<Achievement> _achievements = [];

    public override void UpdatePanel()
    {
        _achievements = [.. AppManagers.Achievements.AllAchievements];
        if (!AppManagers.Auth.IsSocialProviderAllowed(AuthProvider.Facebook)) _achievements.RemoveAll(achievement => achievement.RequiresFacebook);
        SortAchievements();
        _recycleScrolling.NotifyNewData(markDirty: true);
    }

    public override void RefreshPanel()
    {
        SortAchievements();
        _recycleScrolling.NotifyDataReordered();
    }

    public int GetNumberOfChildren(UIRecycleScrolling list) => _achievements.Count;
    public Transform? GetElementParent(UIRecycleScrolling list, int index) => _content;
    public UIRecycleScrollingElement? GetElementTemplate(UIRecycleScrolling list, int index) => _achievements[index].IsTrophy ? _trophyAchievementWidgetTemplate : _achievementWidgetTemplate;

    public void BuildElement(UIRecycleScrollingElement element, int index)
    {
        var row = (AchievementWidget)element;
        row.OnAchievementCollected = CollectReward;
        row.BuildAchievement(_achievements[index]);
    }

    /// <summary>The medal's own screen gives the reward.</summary>
    public static void CollectReward(Achievement achievement)
    {
        achievement.NextReward!.RewardOrigin = RewardOrigin.Achievement;
        var info = new AchievementRewardStateInfo { Achievement = achievement };
        SystemProvider.Instance.GetSystem<RewardViewSystem>()?.ShowRewardView(achievement.NextReward, RewardPlacement.AchievementsScreen, extraStateInfo: info);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _recycleScrolling.SetProvider(this);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        RefreshPanel();
    }

    private void SortAchievements()
    {
        AppManagers.Achievements.RefreshProgressRatios();
        _achievements.Sort();
    }
}
