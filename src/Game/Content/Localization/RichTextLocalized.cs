using MAVRO.Engine.Text;

namespace MAVRO.Content.Localization;

/// <summary>The usual text of a screen. "\n" in a table starts a new line.</summary>
public sealed class RichTextLocalized : BaseLocalized<Label>
{
    private const string EscapedBreakLine = "\\n", UnescapedBreakLine = "\n";

    /// <summary>For texts that appear letter by letter. Below zero: all.</summary>
    public int VisibleCharacters
    {
        get => GetTextObject()?.VisibleCharacters ?? -1;
        set { if (GetTextObject() is { } label) label.VisibleCharacters = value; }
    }

    public void SetColor(Color color)
    {
        if (_textField.IsAlive()) _textField.Color = color;
    }

    public override void SetTextDirectly(string text)
    {
        GetTextObject();
        SetLocalizedText(text);
    }

    protected override void SetLocalizedText(string value)
    {
        if (_textField.IsAlive()) _textField.Text = value.Replace(EscapedBreakLine, UnescapedBreakLine, StringComparison.OrdinalIgnoreCase);
    }
}
