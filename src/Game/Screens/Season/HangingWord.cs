using MAVRO.Engine.UI;

namespace MAVRO.Screens.Season;

/// <summary>Lays the letters of a word along a kite string. The fewer they are, the larger.</summary>
public sealed class HangingWord : Component
{
    private const float Sag = 216, LetterRoom = 122, MaxScale = 1.4f;

    [Authored] private HungLetter[] _letters = [];

    public void Arrange(int count)
    {
        var scale = Math.Min(MaxScale, _letters.Length / (float)Math.Max(1, count));
        for (var i = 0; i < Math.Min(count, _letters.Length); i++)
        {
            var (rect, along) = ((Rect)_letters[i].Transform, (i + 0.5f) / count);
            rect.LocalScale = new(scale, scale, 1);
            rect.AnchoredPosition = new((i - (count - 1) / 2f) * LetterRoom * scale, -Sag * along * (1 - along));
        }
    }
}
