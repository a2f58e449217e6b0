/*
 * Keeps a number, a format and a colour, and writes them to a label. The setters store their part
 * and end in Refresh, which lets LocalizationManager write the number; a change of language runs
 * Refresh again. At most one of _value and _wholeValue is set.
 */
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
    private long? _wholeValue;
    private string? _format;
    private Color _color = DefaultColor;

    public void SetValue(IFormattable value) => SetValue(value, null);

    /// <summary>
    /// An int lands here too, as long is a closer match than IFormattable. The format is cleared,
    /// so SetFormat has to come after this call.
    /// </summary>
    public void SetValue(long value)
    {
        (_wholeValue, _value, _format) = (value, null, null);
        Refresh();
    }

    /// <param name="format">What stands around the number: "x{0}".</param>
    public void SetValue(IFormattable value, string? format)
    {
        (_wholeValue, _value, _format) = (null, value, format);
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
        // Without a number or a label the setters only store; OnCreated refreshes once it has
        // looked for the label.
        if ((_value == null && _wholeValue == null) || !_textField.IsAlive()) return;
        var number = _wholeValue is { } whole ? AppManagers.Localization.FormatNumber(whole) : AppManagers.Localization.FormatNumber(_value!);
        // The number is text by now: in English 1500 is "1,500", and "x{0}" makes it "x1,500".
        _textField.Text = string.IsNullOrEmpty(_format) ? number : string.Format(CultureInfo.InvariantCulture, _format, number);
        if (_color != DefaultColor) _textField.Color = _color;
    }
}
