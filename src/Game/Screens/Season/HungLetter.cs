using System.Globalization;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;

namespace MAVRO.Screens.Season;

/// <summary>One letter of a word that the player collects: found, the next to find, or still missing.</summary>
public sealed class HungLetter : Component
{
    /// <summary>The room between two letters.</summary>
    private const float Gap = 18;

    [Authored] private SceneObject _found, _next, _missing;

    /// <summary>Its letter, once in each of these.</summary>
    [Authored] private Label[] _labels = [];

    public void Show(char letter, bool isFound, bool isNext)
    {
        var text = char.ToUpper(letter, CultureInfo.InvariantCulture).ToString();
        foreach (var label in _labels) label.Text = text;
        ((Rect)Transform).Width = _labels[^1].GetPreferredSize(0) + Gap; // an I needs less room than a W
        (_found.Active, _next.Active, _missing.Active) = (isFound, !isFound && isNext, !isFound && !isNext);
    }
}
