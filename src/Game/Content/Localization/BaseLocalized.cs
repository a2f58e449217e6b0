using MAVRO.App;
using MAVRO.Engine.Text;

namespace MAVRO.Content.Localization;

/// <summary>Shows a text in the player's language, and asks for it again when that changes.</summary>
public abstract class BaseLocalized : Component
{
    /// <summary>Shows a text as it is, until the next refresh.</summary>
    public abstract void SetTextDirectly(string text);
}

/// <inheritdoc/>
public abstract class BaseLocalized<T> : BaseLocalized where T : Component
{
    [Authored] protected T? _textField;
    [Authored] private string _key = "";

    private Func<string>? _text;
    private bool _isSetAtRuntime;
    private readonly Action _updateText;

    protected BaseLocalized() => _updateText = UpdateText;

    /// <summary>Asks a function in place of the key: now, and after every change of the language.</summary>
    public void SetText(Func<string> text)
    {
        (_text, _isSetAtRuntime) = (text, true);
        GetTextObject(); // it may never have been switched on
        UpdateText();
    }

    /// <summary>Back to the authored key, from the next refresh on.</summary>
    public void Clean() => (_text, _isSetAtRuntime) = (null, false);

    public T? GetTextObject() => _textField ??= SceneObject.Get<T>();

    public void UpdateText()
    {
        if (!_isSetAtRuntime) SetLocalizedText(AppManagers.Localization.GetString(_key));
        else if (_text != null) SetLocalizedText(_text());
    }

    protected abstract void SetLocalizedText(string value);

    protected override void OnEnabled()
    {
        GetTextObject();
        Listen(AppManagers.Localization.OnLocalizationLoaded, _updateText);
        UpdateText();
    }
}

/// <summary>Shows a text exactly as it is: "\n" starts no new line.</summary>
public sealed class UILocalized : BaseLocalized<Label>
{
    public override void SetTextDirectly(string text)
    {
        GetTextObject();
        SetLocalizedText(text);
    }

    protected override void SetLocalizedText(string value)
    {
        if (_textField.IsAlive()) _textField.Text = value;
    }
}

/// <summary>Marks a text that needs no translation.</summary>
public sealed class UIUnlocalized : Component;
