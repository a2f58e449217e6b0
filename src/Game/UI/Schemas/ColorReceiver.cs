using MAVRO.Base.Geometry;
using MAVRO.Engine.UI;
using MAVRO.UI.Effects;

namespace MAVRO.UI.Schemas;

/// <summary>Colours graphics with one of the colours that the game data list for a season.</summary>
[Authored]
public sealed class ColorReceiver
{
    private int _colorIndex;
    private Graphic[] _graphics = [];

    public void ApplyColor(string[]? colors)
    {
        if (colors == null || !TryGet(colors, out var color)) return;
        foreach (var graphic in _graphics)
        {
            graphic.Color = color;
            if (graphic.SceneObject.GetAbove<SquareRepeatImageEffect>() is { } effect) effect.Color = color;
        }
    }

    /// <summary>The graphics only, not the patterns on them.</summary>
    public void ApplyColor(List<string> colors)
    {
        if (!TryGet(colors, out var color)) return;
        foreach (var graphic in _graphics) graphic.Color = color;
    }

    private bool TryGet(IList<string> colors, out Color color)
    {
        color = default;
        if (_colorIndex >= colors.Count || string.IsNullOrEmpty(colors[_colorIndex])) return false;
        color = ColorHelper.ParseHTMLColor(colors[_colorIndex]);
        return true;
    }
}

public sealed class SeasonHuntColorReceiver : Component
{
    [Authored] private ColorReceiver[] _colorReceivers = [];

    /// <param name="colors">Those of the season.</param>
    public void ApplyColors(string[]? colors)
    {
        foreach (var receiver in _colorReceivers) receiver.ApplyColor(colors);
    }
}
