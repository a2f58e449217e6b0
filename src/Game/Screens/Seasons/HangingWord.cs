using MAVRO.Engine.Text;
using MAVRO.Engine.UI;

namespace MAVRO.Screens.Seasons;

/// <summary>A letter pegged to a string: found, to be found next, or missing.</summary>
public sealed class HangingLetter : Component
{
    [Authored] private SceneObject _found, _next, _missing;
    [Authored] private Label[] _faces = [];

    /// <param name="distance">From the next one to find: below 0 it is found.</param>
    public void Show(char letter, int distance)
    {
        var text = char.ToUpperInvariant(letter).ToString();
        foreach (var face in _faces) face.Text = text;
        (_found.Active, _next.Active, _missing.Active) = (distance < 0, distance == 0, distance > 0);
    }
}

/// <summary>A word on a kite string. The fewer letters it has, the larger they are.</summary>
public sealed class HangingWord : Component
{
    private const float Sag = 216, LetterRoom = 122, MaxScale = 1.4f;

    [Authored] private HangingLetter[] _letters = [];

    public void Show(string word, int letterIndex)
    {
        var shown = Math.Min(word.Length, _letters.Length);
        var scale = Math.Min(MaxScale, _letters.Length / (float)Math.Max(1, shown));
        for (var i = 0; i < _letters.Length; i++)
        {
            _letters[i].SceneObject.Active = i < shown;
            if (i >= shown) continue;
            var along = (i + 0.5f) / shown;
            var rect = (Rect)_letters[i].Transform;
            rect.LocalScale = new(scale, scale, 1);
            rect.AnchoredPosition = new((i - (shown - 1) / 2f) * LetterRoom * scale, -Sag * along * (1 - along));
            _letters[i].Show(word[i], i - letterIndex);
        }
    }
}
