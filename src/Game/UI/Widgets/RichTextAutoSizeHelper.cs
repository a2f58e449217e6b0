using System.Text;
using MAVRO.Engine.Text;

namespace MAVRO.UI.Widgets;

/// <summary>Finds the size of a text once, in place of at every change: numbers that run don't tremble.</summary>
public sealed class RichTextAutoSizeHelper : Component
{
    [Authored] private Label _text;

    private readonly StringBuilder _previousPadText = new();

    public void SetText(string text)
    {
        if (_text.Text == text) return;
        _text.Text = text;
        Resize();
    }

    /// <summary>For numbers that change every frame: sized anew only when they get longer or shorter.</summary>
    public void SetRapidNumberText(StringBuilder text)
    {
        if (text.Length != _previousPadText.Length)
        {
            if (text.Length > _previousPadText.Length) _previousPadText.Append('0', text.Length - _previousPadText.Length);
            else _previousPadText.Length = text.Length;
            _text.SetText(_previousPadText);
            Resize();
        }
        _text.SetText(text);
    }

    public void SetVisible(bool visible) => _text.SceneObject.Active = visible;

    public void Resize()
    {
        _text.AutoSize = true;
        _text.FitNow();
        _text.AutoSize = false;
    }
}
