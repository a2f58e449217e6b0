using MAVRO.App;

namespace MAVRO.UI.Tooltips;

/// <summary>Gives a text in the player's language.</summary>
public interface ITooltipLocale
{
    string GetTranslatedText();
}

/// <summary>A text by its key.</summary>
public sealed class TooltipLocalesRaw(string locale, object?[]? arguments = null) : ITooltipLocale
{
    public string GetTranslatedText() => arguments == null ? AppManagers.Localization.GetString(locale) : AppManagers.Localization.FormatString(locale, arguments);

    public static explicit operator TooltipLocalesRaw(string locale) => new(locale);
    public static implicit operator Func<string>(TooltipLocalesRaw locale) => locale.GetTranslatedText;
}

/// <summary>A text that a function finds anew each time.</summary>
public sealed class TooltipLocalesFunc(Func<string> locale) : ITooltipLocale
{
    public string GetTranslatedText() => locale();

    public static explicit operator TooltipLocalesFunc(Func<string> locale) => new(locale);
    public static implicit operator Func<string>(TooltipLocalesFunc locale) => locale.GetTranslatedText;
}

public class TooltipData
{
    /// <summary>The screen that takes it along when it goes.</summary>
    public string? ContextName { get; set; }

    /// <summary>Under which the player has seen it. Only hints of the game data have one.</summary>
    public string? Id { get; set; }
}

public class GenericTooltipData : TooltipData
{
    public ITooltipLocale? LocalizedText { get; set; }
    public TooltipArrowAnchor Anchor { get; set; }
    public TooltipLocation Location { get; set; }

    public string GetLocalizedText() => LocalizedText?.GetTranslatedText() ?? "";
}

public sealed class GenericDoubleTooltipData : GenericTooltipData
{
    public ITooltipLocale? SubLocalizedText { get; set; }

    public string GetLocalizedSubText() => SubLocalizedText?.GetTranslatedText() ?? "";
}

public sealed class GenericTimerTooltipData : GenericTooltipData
{
    public bool ShowTimer { get; set; }
    public TimeSpan TimeSpan { get; set; }
}

public sealed class GenericCallbackTooltipData : TooltipData
{
    public Action? Callback { get; set; }
}
