/*
 * Shows a bonus to the score multiplier as formatted text, with an optional tooltip that lists its
 * parts. SetItemMultipliers looks the parts up, SetMultipliers keeps and sums them, and
 * SetMultiplier decides whether the sum is shown.
 */
using System.Globalization;
using System.Text;
using MAVRO.App;
using MAVRO.Engine.Text;
using MAVRO.Run.Scoring;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>What a courier or a board adds to the score multiplier. Gone if that is nothing.</summary>
public sealed class AddedMultiplierWidget : Component
{
    [Authored] private SceneObject _visualRoot;
    [Authored] private Label _multiplierText;
    [Authored] private string _multiplierFormat = "+{0}";
    [Authored] private int _minValueForDisplay = 1;

    /// <summary>Lists the parts when somebody asks.</summary>
    [Authored] private StackedMultiplierListWidget? _tooltipObject;
    [Authored] private SceneObject? _tooltipParent;

    /// <summary>The list is a template: each touch makes one.</summary>
    [Authored] private bool _instantiateTooltip = true;

    /// <summary>
    /// Shared by all these widgets to spare allocations, so it must be cleared before each use.
    /// </summary>
    private static readonly StringBuilder _text = new();
    /// <summary>
    /// Parsed at the first display and kept; a later change of _multiplierFormat has no effect.
    /// </summary>
    private CompositeFormat? _parsedFormat;
    private IReadOnlyList<AddedScoreMultiplier> _multipliers = [];

    public void SetMultipliers(IReadOnlyList<AddedScoreMultiplier>? multipliers)
    {
        // Null counts as an empty list, which gives a sum of 0.
        _multipliers = multipliers ?? [];
        var sum = 0;
        for (var i = 0; i < _multipliers.Count; i++) sum += _multipliers[i].Value;
        SetMultiplier(sum);
    }

    public void SetItemMultipliers(string? id, TemporaryMultiplierType type) => SetMultipliers(AppManagers.ScoreMultiplier.GetItemMultipliers(id, type));

    /// <summary>
    /// Changes the number only; the tooltip still lists what SetMultipliers kept last.
    /// </summary>
    public void SetMultiplier(int value)
    {
        // With the defaults, parts of 2 and 3 show "+5", while a sum of 0 hides the widget.
        _visualRoot.Active = value >= _minValueForDisplay;
        if (!_visualRoot.Active) return;
        _parsedFormat ??= CompositeFormat.Parse(_multiplierFormat);
        _multiplierText.SetText(_text.Clear().AppendFormat(CultureInfo.InvariantCulture, _parsedFormat, value));
    }

    public void Hide() => _visualRoot.Active = false;

    [Authored]
    public void ShowToolTip()
    {
        if (!_tooltipObject.IsAlive()) return;
        // A copy goes under the tooltip parent, or under this object if there is none. Otherwise
        // the one list is reused and filled again.
        var list = _instantiateTooltip ? _tooltipObject.Copy(_tooltipParent.OrNull() ?? SceneObject) : _tooltipObject;
        list.SceneObject.Active = true;
        list.SetData(_multipliers);
    }
}
