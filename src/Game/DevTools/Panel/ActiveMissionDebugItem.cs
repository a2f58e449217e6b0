/*
 * Shows one mission and lets a developer push it forward or finish it at once. UpdateDisplay
 * stores the mission, fills the labels and chooses the step. The two button handlers change that
 * stored mission through the mission manager, then call UpdateDisplay again so that the labels
 * show the outcome.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Missions.Sets;
using MAVRO.UI.Controls;

namespace MAVRO.DevTools.Panel;

/// <summary>One of the missions that are on, to be moved in steps that suit its goal.</summary>
public sealed class ActiveMissionDebugItem : Component
{
    private static readonly Color _goalColor = new(1, 0.92f, 0.016f);

    [Authored] private RichTextLocalized _missionDescription;
    [Authored] private Label _progressLabel, _buttonLabel;
    [Authored] private MAVROButton _progressButton, _disabledProgressButton, _completeButton;
    [Authored] private SceneObject _checkmark;
    private int _increment = 1;
    private MissionEntry? _data;

    public void UpdateDisplay(MissionEntry? mission)
    {
        // Null is stored too: the labels stay as they were, but the buttons then do nothing.
        _data = mission;
        if (mission == null) return;
        _missionDescription.SetText(() => LocalizationHelper.GetMissionDescription(mission, _goalColor));
        _progressLabel.Text = string.Create(CultureInfo.InvariantCulture, $"{mission.Progress}/{mission.Goal}");
        _checkmark.Active = mission.Completed;
        var isOfOneRun = mission.Condition == MissionCondition.SingleRun; // the next run would begin at nothing
        (_progressButton.SceneObject.Active, _disabledProgressButton.SceneObject.Active) = (!isOfOneRun, isOfOneRun);
        // The bounds themselves belong to the smaller step: a goal of 500 moves by 100, one of
        // exactly 100 by 10.
        _increment = mission.Goal switch
        {
            > 10000 => 10000,
            > 1000 => 1000,
            > 100 => 100,
            > 10 => 10,
            _ => _increment,
        };
        _buttonLabel.Text = string.Create(CultureInfo.InvariantCulture, $"+{_increment}");
    }

    protected override void OnCreated()
    {
        Listen(_progressButton.OnClick, UpdateProgress);
        Listen(_completeButton.OnClick, CompleteMission);
    }

    private void UpdateProgress()
    {
        if (_data == null) return;
        // Capped at the goal: 480 of 500 with a step of 100 gives 500, not 580, and so completes
        // the mission.
        var progress = Math.Min(_data.Progress + _increment, _data.Goal);
        if (progress >= _data.Goal) AppManagers.Missions.SetMissionAsCompleted(_data, MissionCompletion.Objective);
        else AppManagers.Missions.SetMissionProgress(_data, progress);
        UpdateDisplay(_data);
    }

    /// <summary>
    /// Finishes the mission whatever its progress, including missions of a single run, for which
    /// the step button is hidden.
    /// </summary>
    private void CompleteMission()
    {
        if (_data == null) return;
        AppManagers.Missions.SetMissionAsCompleted(_data, MissionCompletion.Objective);
        UpdateDisplay(_data);
    }
}
