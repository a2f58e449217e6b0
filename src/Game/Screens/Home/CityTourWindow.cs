using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Challenges.Data;
using MAVRO.Economy.Conditions;

namespace MAVRO.Screens.Home;

/// <summary>The way to the city lines. It opens together with the first of them, and stays.</summary>
public sealed class CityTourWindow : Component
{
    protected override void OnCreated()
    {
        Refresh();
        Listen(AppManagers.ScoreMultiplier.OnScoreMultiplierUpdated, Refresh);
    }

    private void Refresh()
    {
        var lines = GameDataManager.Instance.Challenges?.Challenges ?? [];
        SceneObject.Active = Array.Exists(lines, static line => line.Kind == ChallengeKind.City && RequirementsFactory.Validate(line.AccessRequirement, defaultValue: true));
    }
}
