using System.Globalization;
using MAVRO.App;
using MAVRO.Engine.Text;
using MAVRO.Missions.Sets;
using MAVRO.UI.Controls;

namespace MAVRO.DevTools.Panel;

/// <summary>Moves missions on, one by one or whole rounds.</summary>
public sealed class MissionsDebugItem : BaseDebugItem
{
    [Authored] private Label _missionSetLabel;
    [Authored] private MAVROButton _increaseSetButton, _maxMissionSetButton, _maxMissionSetDisabledButton;
    [Authored] private ActiveMissionDebugItem[] _activeMissions = [];
    private MissionsManager _manager = null!;

    private static List<MissionEntry> Active => AppManagers.Profiles.Current.Missions.ActiveMissions;
    private static int MostMultiplier => AppManagers.ScoreMultiplier.MaxMissionMultiplier;

    protected override void OnCreated()
    {
        base.OnCreated();
        _manager = AppManagers.Missions;
        UpdateDisplay();
        Listen(_increaseSetButton.OnClick, HandleIncreaseMissionSet);
        Listen(_maxMissionSetButton.OnClick, HandleMaxMissionSet);
    }

    private void UpdateDisplay()
    {
        var (index, missions) = (_manager.CurrentMissionSetIndex, Active);
        (_maxMissionSetButton.SceneObject.Active, _maxMissionSetDisabledButton.SceneObject.Active) = (index < MostMultiplier, index >= MostMultiplier);
        _missionSetLabel.Text = (index + 1).ToString(CultureInfo.InvariantCulture);
        for (var i = 0; i < _activeMissions.Length; i++)
        {
            _activeMissions[i].SceneObject.Active = i < missions.Count;
            _activeMissions[i].UpdateDisplay(missions.ElementAtOrDefault(i));
        }
    }

    private void HandleIncreaseMissionSet()
    {
        SkipSet();
        UpdateDisplay();
    }

    private void HandleMaxMissionSet()
    {
        for (var left = MostMultiplier - _manager.CurrentMissionSetIndex; left > 0; left--) SkipSet();
        UpdateDisplay();
    }

    private void SkipSet()
    {
        foreach (var mission in Active.ToArray()) // the next set comes into the same list
        {
            _manager.SetMissionAsCompleted(mission, MissionCompletion.Debug);
            _manager.ClaimMissionProgress(mission);
        }
        _manager.SkipMissionSet();
    }
}
