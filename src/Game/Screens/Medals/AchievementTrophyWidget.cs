using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Base.Geometry;
using MAVRO.Content.Localization;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Screens.ItemVisuals;

namespace MAVRO.Screens.Medals;

/// <summary>A medal for a thing that is found in parts.</summary>
public sealed class AchievementTrophyWidget : AchievementWidget
{
    private const string MissingKey = "ui.achievements.missingThings", FirstSet = "TrophySet1";

    /// <summary>What the first set brings, and what any other brings.</summary>
    [Authored] private Sprite[] _lootBoxVisuals = [];
    [Authored] private Image _lootboxIcon;

    /// <summary>As many as the largest set has: how each part looks, missing and found.</summary>
    [Authored] private Image[] _missingSlots = [], _trophySlots = [];
    [Authored] private SceneObject[] _trophyCheckmarks = [];
    [Authored] private RichTextLocalized _missingText;
    [Authored] private Color _missingColor = Color.White;

    public override void UpdateInfo()
    {
        UpdateSharedInfo();
        var (type, isComplete) = (Achievement!.Definition.Type, Achievement.IsTierCompleted);
        var set = AppManagers.Achievements.GetTrophySet(type)?.Targets ?? [];
        var found = AppManagers.Profiles.Current.Trophies.CheckTrophySet(set);
        var icons = SystemProvider.Instance.GetSystem<UIItemVisualsSystem>();
        for (var i = 0; i < _trophySlots.Length; i++)
        {
            var icon = i < set.Count ? icons?.GetTrophyIcon(set[i]) : null;
            (_trophySlots[i].Sprite, _missingSlots[i].Sprite) = (icon, icon);
            _trophyCheckmarks[i].Active = isComplete || i < found.Count && found[i];
        }
        _lootboxIcon.Sprite = _lootBoxVisuals[type == FirstSet ? 0 : 1];
        var missing = isComplete ? 0 : found.Count(isFound => !isFound);
        _missingText.SceneObject.Active = missing > 0;
        var number = $"<color=#{ColorHelper.ConvertToHTMLColor(_missingColor)}>{missing}</color>";
        _missingText.SetText(() => AppManagers.Localization.FormatPlural(MissingKey, missing, number));
        ShowState();
    }
}
