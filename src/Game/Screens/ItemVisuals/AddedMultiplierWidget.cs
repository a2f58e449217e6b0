using System.Globalization;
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

    private IReadOnlyList<AddedScoreMultiplier> _multipliers = [];

    public void SetMultipliers(IReadOnlyList<AddedScoreMultiplier>? multipliers)
    {
        _multipliers = multipliers ?? [];
        SetMultiplier(_multipliers.Sum(multiplier => multiplier.Value));
    }

    public void SetItemMultipliers(string? id, TemporaryMultiplierType type) => SetMultipliers(AppManagers.ScoreMultiplier.GetItemMultipliers(id, type));

    public void SetMultiplier(int value)
    {
        _visualRoot.Active = value >= _minValueForDisplay;
        _multiplierText.Text = string.Format(CultureInfo.InvariantCulture, _multiplierFormat, value);
    }

    public void Hide() => _visualRoot.Active = false;

    [Authored]
    public void ShowToolTip()
    {
        if (!_tooltipObject.IsAlive()) return;
        var list = _instantiateTooltip ? _tooltipObject.Copy(_tooltipParent.OrNull() ?? SceneObject) : _tooltipObject;
        list.SceneObject.Active = true;
        list.SetData(_multipliers);
    }
}
