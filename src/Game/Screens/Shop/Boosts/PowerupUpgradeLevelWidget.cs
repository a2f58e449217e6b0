using MAVRO.App;
using MAVRO.Engine.Text;

namespace MAVRO.Screens.Shop.Boosts;

/// <summary>One level of a power-up: bought, next, or one of a full row.</summary>
public sealed class PowerupUpgradeLevelWidget : Component
{
    [Authored] private SceneObject _ownedLevelVisuals, _nextLevelVisuals, _maxLevelVisuals;

    /// <summary>The key of a text with the seconds.</summary>
    [Authored] private string _durationFormat = "ui.store.upgradeDurationFormat";

    public void ShowOwnedLevel() => Show(_ownedLevelVisuals);

    public void ShowNextLevel(int duration)
    {
        Show(_nextLevelVisuals);
        if (_nextLevelVisuals.GetBelow<Label>() is { } text) text.Text = AppManagers.Localization.FormatString(_durationFormat, duration);
    }

    /// <param name="duration">0 for all but the last one.</param>
    public void ShowMaxLevelVisuals(int duration)
    {
        Show(_maxLevelVisuals);
        if (_maxLevelVisuals.GetBelow<Label>(inactive: true) is not { } text) return;
        text.SceneObject.Active = duration >= 1;
        if (duration >= 1) text.Text = AppManagers.Localization.FormatString(_durationFormat, duration);
    }

    private void Show(SceneObject shown)
    {
        foreach (var visuals in (ReadOnlySpan<SceneObject>)[_ownedLevelVisuals, _nextLevelVisuals, _maxLevelVisuals]) visuals.Active = visuals == shown;
    }
}
