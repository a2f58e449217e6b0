/*
 * Guards the layering of the game by searching its source text for namespaces that an area must
 * not mention.
 */
using MAVRO.Content;

namespace MAVRO.Game.Tests.App;

/// <summary>Who may know whom.</summary>
public class AreaTests
{
    /// <summary>
    /// Serves both ways: areas that are searched, and names that the UI may not contain.
    /// </summary>
    private static readonly string[] _rules = ["Accounts", "Ads", "Analytics", "Backend", "Challenges", "Economy", "LiveEvents", "Missions", "Profile"];

    [Fact]
    public void Rules_know_no_screen() => AssertUnknown(["Screens"], [.. _rules, "Content", "Events"]);

    [Fact]
    public void Controls_know_no_feature() => AssertUnknown([.. _rules, "Notices", "Run", "Runner", "Screens", "Track"], ["UI"]);

    private static void AssertUnknown(string[] unknown, string[] areas)
    {
        var game = Path.Combine(GameContent.Folder, "..", "src", "Game");
        var paths = areas.SelectMany(area => Directory.EnumerateFiles(Path.Combine(game, area), "*.cs", SearchOption.AllDirectories));
        var files = paths.ToDictionary(file => Path.GetRelativePath(game, file), File.ReadAllText);
        // A plain text match, so a mention in a comment counts, and MAVRO.Runner counts as Run
        // too.
        Assert.Empty(from file in files from area in unknown where file.Value.Contains($"MAVRO.{area}") select $"{file.Key} knows {area}");
    }
}
