using MAVRO.Base.Configuration;

namespace MAVRO.DevTools.TestLab;

/// <summary>The label is what one types, the name is the key of the scenario.</summary>
public record struct TestlabScenario
{
    public string? Label, Name;
}

/// <summary>Which scenarios there are, in the order in which test services count them.</summary>
[Settings("com.mavro.build.testlab")]
public sealed class TestlabSettings : ISettingsMergable<TestlabSettings>
{
    public string? MainScene;

    /// <summary>Runs if the start names none. Counted from 1.</summary>
    public int DefaultEditorScenarioIndex;
    public List<TestlabScenario>? Scenarios;

    public void MergeSettings(TestlabSettings other)
    {
        if (other.DefaultEditorScenarioIndex != 0) DefaultEditorScenarioIndex = other.DefaultEditorScenarioIndex;
        if (!string.IsNullOrWhiteSpace(other.MainScene)) MainScene = other.MainScene;
        Scenarios = other.Scenarios ?? Scenarios;
    }
}
