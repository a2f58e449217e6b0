using MAVRO.Engine.UI;

namespace MAVRO.Screens.Season;

/// <summary>Lays the letters of a word along a kite string. The fewer they are, the larger.</summary>
public sealed class HangingWord : Component
{
    private const float LetterRoom = 122;

    [Authored] private HungLetter[] _letters = [];

    /// <summary>How far the string reaches, how deep it hangs, and how large a letter may get.</summary>
    [Authored] private float _width = 7 * LetterRoom, _sag = 216, _maxScale = 1.4f;

    public void Arrange(int count)
    {
        var scale = Math.Min(_maxScale, _width / (LetterRoom * Math.Max(1, count)));
        for (var i = 0; i < Math.Min(count, _letters.Length); i++)
        {
            var (rect, along) = ((Rect)_letters[i].Transform, (i + 0.5f) / count);
            rect.LocalScale = new(scale, scale, 1);
            rect.AnchoredPosition = new((i - (count - 1) / 2f) * LetterRoom * scale, -_sag * along * (1 - along));
        }
    }
}
