using System.Reflection;
using MAVRO.Content;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.Screens.FlyingSprites;
using MAVRO.Screens.TopBar;
using MAVRO.UI.Controls;

namespace MAVRO.Pilot;

/// <summary>Templates carry words, numbers and pictures of things so that authors see something. Here they are marked: what is shown with its mark was meant for authors, and nobody replaced it for the player.</summary>
public static class SampleMarks
{
    private const char Mark = '\u2060'; // has no width

    private static readonly string[] _places = ["slices/", "menus/", "ui/", "run/", "scenes/"];

    /// <summary>In all templates, for the copies that are still to be made.</summary>
    public static void MarkAll()
    {
        MarkWords();
        foreach (var image in GetAll<Component>().SelectMany(GetPictures))
            if (image.Sprite is { } sprite && GameContent.Library.Has($"pictures/icons/{sprite.Name}.png"))
                image.Sprite = new(sprite) { Name = Mark + sprite.Name };
    }

    /// <summary>These alone: some pictures come with game data that no test brings.</summary>
    public static void MarkWords()
    {
        foreach (var label in GetAll<Label>())
            if (label.Text.Any(char.IsLetterOrDigit) && label.Text[0] != Mark && label.SceneObject.Get<UIUnlocalized>() == null)
                label.Text = Mark + label.Text;
    }

    public static IEnumerable<string> FindIn(SceneObject shown) =>
    [
        .. shown.GetAllBelow<Label>().Where(label => label.Text.Contains(Mark) && CanBeSeen(label)).Select(label => $"{PathOf(label.SceneObject)} '{label.Text.Trim(Mark)}'"),
        .. shown.GetAllBelow<Image>().Where(image => image.Sprite?.Name.StartsWith(Mark) == true && CanBeSeen(image)).Select(image => $"{PathOf(image.SceneObject)} '{image.Sprite!.Name[1..]}.png'")
    ];

    private static IEnumerable<T> GetAll<T>() where T : Component => GameContent.Library.Ids
        .Where(static id => !Path.HasExtension(id) && _places.Any(place => id.StartsWith(place, StringComparison.Ordinal)))
        .Select(GameContent.Library.Get<EngineObject>).OfType<SceneObject>().ToList().SelectMany(static template => template.GetAllBelow<T>(inactive: true));

    /// <summary>Those that a component may change. Buttons, purses and what flies into them have theirs for good, and so has who switched its loader off.</summary>
    private static IEnumerable<Image> GetPictures(Component owner)
    {
        if (!owner.Enabled || owner is MAVROButton or CurrencyCounter or FlyingSprite) yield break;
        for (var type = owner.GetType(); type != null; type = type.BaseType)
            foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (typeof(Graphic).IsAssignableFrom(field.FieldType) && field.GetValue(owner) is Image image)
                    yield return image;
    }

    private static bool CanBeSeen(Graphic shown)
    {
        if (!shown.IsActiveAndEnabled || shown.Color.A == 0) return false;
        for (var at = shown.SceneObject; at != null; at = at.Parent)
            if (at.Get<CanvasGroup>() is { Alpha: < 0.05f } || at.Transform.LocalScale.X < 0.05f) return false;
        return true;
    }

    private static string PathOf(SceneObject o) => o.Parent is { } above ? $"{PathOf(above)}.{o.Name}" : o.Name;
}
