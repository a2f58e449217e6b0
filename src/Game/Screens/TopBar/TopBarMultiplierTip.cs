/*
 * Fills a tooltip with the parts of the score multiplier: the missions as a coloured fraction,
 * then one entry each for the permanent, crew, character and board multipliers. OnInitialize reads
 * the values from the managers once, as the tooltip opens, and each MultiplierTooltipEntry decides
 * for itself whether it is seen.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Engine.Text;
using MAVRO.UI.Tooltips;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.TopBar;

/// <summary>Lists what the score multiplier is made of. A touch closes it.</summary>
public sealed class TopBarMultiplierTip : SimpleTooltip<TooltipData>
{
    private const string HeaderTextId = "ui.crewBonus.tooltip_level";

    [Authored] private Color _missionTargetColor = new(0, 0, 1);
    [Authored] private Label _missionMultiplierText;
    [Authored] private MultiplierTooltipEntry _permanentMultiplierEntry, _crewMultiplierEntry, _characterMultiplierEntry, _boardMultiplierEntry;

    [Authored] public void Hide() => HideMe();

    protected override void OnInitialize(TooltipData data)
    {
        var multiplier = AppManagers.ScoreMultiplier;
        var missions = string.Create(CultureInfo.InvariantCulture, $"{multiplier.MissionSetMultiplier.Value}/{multiplier.MaxMissionMultiplier}");
        _missionMultiplierText.Text = $"{AppManagers.Localization.GetString(HeaderTextId)} {UIHelper.ColorText(missions, _missionTargetColor)}";
        // Without a season end the subtraction gives null, and the three entries that get it then
        // show no time.
        var season = AppManagers.SeasonHunt.SeasonEnd - AppCore.Time.ClientTime;
        // No time is passed, so this entry's time indicator is switched off. A missing modifier
        // counts as 0, which hides the entry.
        _permanentMultiplierEntry.Initialize((int)(multiplier.PurchasedModifierMultiplier?.Value.Value.Value ?? 0));
        _crewMultiplierEntry.Initialize(multiplier.CrewMultiplierTotal, season);
        _characterMultiplierEntry.Initialize(multiplier.GetSelectedCharacterMultiplier(), season);
        _boardMultiplierEntry.Initialize(multiplier.GetSelectedBoardMultiplier(), season);
    }
}

/// <summary>One part of the multiplier. Gone if it adds nothing.</summary>
public sealed class MultiplierTooltipEntry : Component
{
    [Authored] private UITimeIndicator? _timeIndicator;
    [Authored] private Label _multiplierAmount;

    /// <param name="timeLeft">None: it stays.</param>
    public void Initialize(int multiplier, TimeSpan? timeLeft = null)
    {
        if (_timeIndicator.IsAlive()) _timeIndicator.SceneObject.Active = timeLeft != null;
        if (timeLeft is { } time) _timeIndicator.OrNull()?.SetTimeSpan(time);
        // Zero and less hide the whole entry, 1 and more bring it back, so an entry can be
        // initialized again with another value.
        SceneObject.Active = multiplier > 0;
        _multiplierAmount.Text = string.Create(CultureInfo.InvariantCulture, $"+{multiplier}");
    }
}
