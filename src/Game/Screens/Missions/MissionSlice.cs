using MAVRO.App;
using MAVRO.Events;
using MAVRO.Screens.Medals;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Tabs;

namespace MAVRO.Screens.Missions;

/// <summary>What there is to do: the missions of this round, and the medals of a lifetime.</summary>
public sealed class MissionSlice : TabbedSlice
{
    [Authored] private MissionStatusOverview _missionStatusOverview;
    [Authored] private AchievementsStatusOverview _achievementStatusOverview;
    [Authored] private MAVROButton _run;

    public override void PrepareShow()
    {
        ListenWhileShown(AppManagers.Achievements.AchievementsUpdated, UpdateMedals);
        ListenWhileShown(_run.OnClick, StartRun);
        ListenForBack(HandleBackButton);
        base.PrepareShow();
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        _missionStatusOverview.PrepareHide();
    }

    public override void UpdateContext()
    {
        base.UpdateContext();
        CurrentTab?.UpdatePanel();
    }

    public override void HandleTabSelected(int index)
    {
        var before = ActiveIndex;
        base.HandleTabSelected(index);
        if (index != before) CurrentTab!.UpdatePanel();
    }

    private void UpdateMedals()
    {
        if (CurrentTab == _achievementStatusOverview) _achievementStatusOverview.UpdatePanel();
    }

    /// <summary>From where one stands, straight into the next run.</summary>
    private static void StartRun() => EventProvider.State_PlayerStartedRun.DispatchEvent();

    private void HandleBackButton()
    {
        _missionStatusOverview.Hurry();
        if (_missionStatusOverview.HasShownAll) UIManager.Instance?.NavigationManager.GoBack();
    }
}

/// <summary>Opens the missions, or the medals where only those have news.</summary>
public sealed class MissionsNavigationContext : DefaultNavigationContextBase
{
    [Authored] private int _missionsIndex, _achievementsIndex = 1;

    public override StateInfo GetStateInfo()
    {
        var news = AppManagers.InGameNotifications;
        var onlyMedals = !news.AreMissionsNotifications() && news.AreAchievementsNotifications();
        return new TabbedSliceStateInfo { SelectedIndex = onlyMedals ? _achievementsIndex : _missionsIndex };
    }
}
