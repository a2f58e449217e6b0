using System.Globalization;
using MAVRO.App;
using MAVRO.Engine.Text;

namespace MAVRO.Content.Localization;

/// <summary>Shows a number as the player's language writes it.</summary>
public sealed class NumberLocalized : Component
{
    /// <summary>Means that no colour was chosen: the label keeps its own.</summary>
    public static readonly Color DefaultColor = new(0.99f, 0.99f, 0.99f);

    [Authored] private Label? _textField;

    private IFormattable? _value;
    private string? _format;
    private Color _color = DefaultColor;

    public void SetValue(IFormattable value) => SetValue(value, null);

    /// <param name="format">What stands around the number: "x{0}".</param>
    public void SetValue(IFormattable value, string? format)
    {
        (_value, _format) = (value, format);
        Refresh();
    }

    public void SetFormat(string format)
    {
        _format = format;
        Refresh();
    }

    public void SetColor(Color color)
    {
        _color = color;
        Refresh();
    }

    protected override void OnCreated()
    {
        _textField ??= SceneObject.Get<Label>();
        Listen(AppManagers.Localization.OnLocalizationLoaded, Refresh);
        Refresh();
    }

    private void Refresh()
    {
        if (_value == null || !_textField.IsAlive()) return;
        var number = AppManagers.Localization.FormatNumber(_value);
        _textField.Text = string.IsNullOrEmpty(_format) ? number : string.Format(CultureInfo.InvariantCulture, _format, number);
        if (_color != DefaultColor) _textField.Color = _color;
    }
}
