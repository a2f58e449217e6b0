/*
 * Fills a list of multiplier rows anew at each SetData: Cleanup first gives the earlier rows back
 * to the spawner, then each multiplier gets a row from the template for its kind. The rows handed
 * out are remembered in _instantiatedMultipliers, as Cleanup despawns only those.
 */
using MAVRO.Base.Logging;
using MAVRO.Run.Scoring;
using MAVRO.UI.Common;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>All that adds to a multiplier, a row for each.</summary>
public sealed class StackedMultiplierListWidget : Component
{
    [Authored] private UIElementSpawner _spawner;
    [Authored] private ScoreMultiplierInfoWidget? _multiplierTemplate;
    [Authored] private EventScoreMultiplierWidget? _eventMultiplierTemplate;
    [Authored] private bool _deactivateOnEmpty;

    private readonly List<ScoreMultiplierInfoWidget> _instantiatedMultipliers = [];

    public void SetData(IReadOnlyList<AddedScoreMultiplier> multipliers)
    {
        Cleanup();
        // Only with this flag does SetData bring the widget back after Hide.
        if (_deactivateOnEmpty) SceneObject.Active = multipliers.Count > 0;
        foreach (var multiplier in multipliers)
        {
            // The event row casts its data to EventScoreMultiplier, so no other kind may reach
            // that template.
            var template = multiplier is EventScoreMultiplier ? _eventMultiplierTemplate : _multiplierTemplate;
            if (!template.IsAlive())
            {
                EngineLog.Error($"{SceneObject.Name} has no row for a {multiplier.GetType().Name}");
                // A missing template costs only this row; the others still appear.
                continue;
            }
            var row = _spawner.Spawn(template);
            row.SceneObject.Active = true;
            row.SetData(multiplier);
            _instantiatedMultipliers.Add(row);
        }
    }

    public void Cleanup()
    {
        foreach (var row in _instantiatedMultipliers)
            if (row.IsAlive()) _spawner.Despawn(row.Transform);
        _instantiatedMultipliers.Clear();
    }

    /// <summary>For a touch beside it.</summary>
    [Authored] public void Hide() => SceneObject.Active = false;
}
