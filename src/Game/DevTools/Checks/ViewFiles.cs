/*
 * Gathers the names of the XML files directly in the views folder, then searches every XML file
 * below the given folder for references to views and reports those without such a file, whatever
 * their case.
 */
using System.Text.RegularExpressions;
using MAVRO.Engine.Authoring;

namespace MAVRO.DevTools.Checks;

/// <summary>The views that content leads to: behind a misspelt one a button does nothing.</summary>
public static partial class ViewFiles
{
    public static IReadOnlyList<string> FindMistakes(string folder)
    {
        var names = Directory.EnumerateFiles(Path.Combine(folder, "views"), "*.xml").Select(path => Path.GetFileNameWithoutExtension(path));
        var views = names.ToHashSet(StringComparer.OrdinalIgnoreCase);
        return
        [
            .. from path in Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
               from line in File.ReadLines(path).Index()
               from Match view in View().Matches(line.Item)
               let id = view.Groups["id"].Value
               where !views.Contains(id)
               select $"{Path.GetRelativePath(folder, path)}:{line.Index + 1}: there is no view '{id}'{Spelling.Hint(id, views)}"
        ];
    }

    /// <summary>
    /// Both alternatives fill the same group: whatever a NavigationTargetId holds, and any other
    /// quoted word that begins with ui_.
    /// </summary>
    [GeneratedRegex("NavigationTargetId=\"(?<id>[^\"]+)\"|\"(?<id>ui_\\w+)\"")]
    private static partial Regex View();
}
