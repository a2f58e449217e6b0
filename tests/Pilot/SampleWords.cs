using MAVRO.Content;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;

namespace MAVRO.Pilot;

/// <summary>Templates carry words and numbers so that authors see something. Here they are marked: what is shown with its mark was meant for authors, and nobody replaced it for the player.</summary>
public static class SampleWords
{
    private const char Mark = '\u2060'; // has no width

    private static readonly string[] _places = ["slices/", "menus/", "ui/", "run/", "scenes/"];

    /// <summary>In all templates, for the copies that are still to be made.</summary>
    public static void MarkAll()
    {
        var ids = GameContent.Library.Ids.Where(id => !Path.HasExtension(id) && _places.Any(place => id.StartsWith(place, StringComparison.Ordinal)));
        var templates = ids.Select(GameContent.Library.Get<EngineObject>).OfType<SceneObject>().ToList();
        foreach (var label in templates.SelectMany(template => template.GetAllBelow<Label>(inactive: true)))
            if (label.Text.Any(char.IsLetterOrDigit) && label.Text[0] != Mark && label.SceneObject.Get<UIUnlocalized>() == null)
                label.Text = Mark + label.Text;
    }

    public static IEnumerable<string> FindIn(SceneObject shown) =>
        shown.GetAllBelow<Label>()
            .Where(label => label.Text.Contains(Mark) && CanBeSeen(label))
            .Select(label => $"{PathOf(label.SceneObject)} '{label.Text.Trim(Mark)}'");

    private static bool CanBeSeen(Label label)
    {
        if (!label.IsActiveAndEnabled || label.Color.A == 0) return false;
        for (var at = label.SceneObject; at != null; at = at.Parent)
            if (at.Get<CanvasGroup>() is { Alpha: < 0.05f } || at.Transform.LocalScale.X < 0.05f) return false;
        return true;
    }

    private static string PathOf(SceneObject o) => o.Parent is { } above ? $"{PathOf(above)}.{o.Name}" : o.Name;
}
