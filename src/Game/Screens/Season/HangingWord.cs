using MAVRO.Engine.UI;

namespace MAVRO.Screens.Season;

/// <summary>Lays the letters of a word along a kite string. The fewer they are, the larger.</summary>
public sealed class HangingWord : Component
{
    [Authored] private HungLetter[] _letters = [];

    /// <summary>How far the string reaches, how deep it hangs, and how large a letter may get.</summary>
    [Authored] private float _width = 854, _sag = 216, _maxScale = 1.4f;

    /// <summary>After the letters have been told what they are.</summary>
    public void Arrange(int count)
    {
        count = Math.Min(count, _letters.Length);
        var whole = 0f;
        for (var i = 0; i < count; i++) whole += ((Rect)_letters[i].Transform).Width;
        var scale = Math.Min(_maxScale, _width / Math.Max(1, whole));
        var place = -whole * scale / 2;
        for (var i = 0; i < count; i++)
        {
            var rect = (Rect)_letters[i].Transform;
            var (half, depth) = (rect.Width * scale / 2, (place + rect.Width * scale / 2) / _width);
            rect.LocalScale = new(scale, scale, 1);
            rect.AnchoredPosition = new(place + half, -_sag * (0.25f - depth * depth));
            place += half * 2;
        }
    }
}
