/*
 * Turns the scenario number of a launch into an entry of the settings. GetScenario takes the
 * number from the context and the list from the settings; what doesn't fit throws a kind of
 * ArgumentException, which the runner answers with its default.
 */
using MAVRO.Base.Configuration;
using MAVRO.Base.Logging;

namespace MAVRO.DevTools.TestLab;

/// <summary>From what was typed to a scenario.</summary>
public static class Testlab
{
    public static ITestlabContext MakeContext(Log? log) => TestlabContextTerminal.Create(TestlabLaunch.Current ?? new(), log);

    public static TestlabScenario GetScenario(ITestlabContext context) => GetScenarioFromSettings(Settings.Fetch<TestlabSettings>(), context.Scenario);

    public static TestlabScenario GetScenarioFromSettings(TestlabSettings? settings, int scenarioIndex)
    {
        if (settings == null) throw new ArgumentNullException(nameof(settings), "TestlabSettings cannot be null");
        if (settings.Scenarios == null) throw new ArgumentNullException(nameof(settings), "TestlabSettings Scenarios is null");
        if (scenarioIndex < 1) throw new ArgumentOutOfRangeException(nameof(settings), "Scenario index has to be bigger than 0");
        if (scenarioIndex > settings.Scenarios.Count) throw new ArgumentOutOfRangeException(nameof(settings), "The Scenario index is out of range");
        // Numbers count from 1: of three scenarios, 3 takes element 2, while 0 and 4 have thrown
        // above.
        return settings.Scenarios[scenarioIndex - 1];
    }
}
