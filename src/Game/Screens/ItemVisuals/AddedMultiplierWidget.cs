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

    public void SetMultipliers(IReadOnlyList<AddedScoreMultiplier>? multipliers) => SetMultiplier(multipliers?.Sum(multiplier => (int)multiplier.Value) ?? 0);
    public void SetItemMultipliers(string? id, TemporaryMultiplierType type) => SetMultipliers(AppManagers.ScoreMultiplier.GetItemMultipliers(id, type));

    public void SetMultiplier(int value)
    {
        _visualRoot.Active = value >= _minValueForDisplay;
        _multiplierText.Text = string.Format(CultureInfo.InvariantCulture, _multiplierFormat, value);
    }

    public void Hide() => _visualRoot.Active = false;
}
