using System.Globalization;
using System.Text;
using MAVRO.Base.Logging;
using MAVRO.Engine.Input;

namespace MAVRO.Content.Localization;

/// <summary>Says everything in the player's language. Texts are found by dotted keys: <c>AppManagers.Localization.GetString("ui.common.ok")</c>.</summary>
public partial class LocalizationManager
{
    public const string Separator = ".", NumberFormatter = "n0";

    private static readonly Log _logger = new(LogChannels.Engine("LocalizationManager", LogLevel.Error | LogLevel.Warning));

    /// <summary>End the keys of a text's other versions, where the usual one speaks of fingers. In that for gamepads {0} is the button.</summary>
    private const string ByKeys = "ByKeys", ByPad = "ByPad";

    /// <summary>How many whole numbers it remembers as written.</summary>
    private const int MostNumbers = 1000;

    private readonly StringBuilder _builder = new(400);

    /// <summary>Rows of long lists show the same places and scores again and again.</summary>
    private readonly Dictionary<long, string> _numbers = [];
    private Dictionary<string, string> _textsByKeys = [], _textsByPad = [];
    private NumberFormatInfo _numberFormat = CultureInfo.InvariantCulture.NumberFormat;
    private IPluralRule? _plural;

    /// <summary>All shown texts ask again: the language is another, or the player has something else in hand.</summary>
    public ListenerList<Action> OnLocalizationLoaded { get; } = new(256);

    public IReadOnlyDictionary<string, string> Locales { get; private set; } = new Dictionary<string, string>();
    public CultureInfo CurrentCulture { get; private set; } = CultureInfo.InvariantCulture;
    public bool IsLoaded { get; private set; }

    public static IPluralRule CreatePluralRule(CultureInfo culture) => PluralRule.For(culture);

    /// <summary>Puts the texts of a language in the place of those before.</summary>
    public void Install(CultureInfo culture, IReadOnlyDictionary<string, string> table)
    {
        Follow(culture);
        (Locales, IsLoaded) = (table, true);
        (_textsByKeys, _textsByPad) = (FindVersions(ByKeys), FindVersions(ByPad));
        OnLocalizationLoaded.Raise();
    }

    /// <summary>Texts that name a key or a button follow the player's hands.</summary>
    public void FollowDevice() => OnLocalizationLoaded.Raise();

    /// <summary>Numbers and plurals are those of the language from here on.</summary>
    private void Follow(CultureInfo culture)
    {
        CurrentCulture = culture;
        _numbers.Clear();
        _numberFormat = (NumberFormatInfo)culture.NumberFormat.Clone();
        if (culture.Name.Equals("pt-PT", StringComparison.OrdinalIgnoreCase))
            (_numberFormat.NumberDecimalSeparator, _numberFormat.NumberGroupSeparator) = (",", ".");
        _plural = CreatePluralRule(culture);
    }

    /// <summary>Empty if there is none.</summary>
    public string GetString(string? key) => GetOrDefault(key, "");

    public string GetString(string localizationNamespace, string entry, string field)
    {
        _builder.Clear().Append(localizationNamespace).Append(Separator).Append(entry).Append(Separator).Append(field);
        return GetString(_builder.ToString());
    }

    public string GetOrDefault(string? key, string defaultValue)
    {
        if (string.IsNullOrEmpty(key)) return defaultValue;
        return FindForDevice(key) ?? Locales.GetValueOrDefault(key, defaultValue);
    }

    private Dictionary<string, string> FindVersions(string ending) =>
        Locales.Where(text => text.Key.EndsWith(ending, StringComparison.Ordinal)).ToDictionary(text => text.Key[..^ending.Length], static text => text.Value);

    private string? FindForDevice(string key)
    {
        var (byKeys, byPad) = (_textsByKeys.GetValueOrDefault(key), _textsByPad.GetValueOrDefault(key));
        if (byKeys == null && byPad == null) return null;
        var input = Stage.Current.Part<InputEvents>();
        return input.Device switch
        {
            InputDevice.Keyboard => byKeys,
            InputDevice.Gamepad => byPad?.Replace("{0}", input.PadButton, StringComparison.Ordinal),
            _ => null
        };
    }

    public bool HasKey(string key) => Locales.ContainsKey(key);

    public string FormatString(string key, object? argument) => Format(key, "{2} as argument.", [argument], argument);

    public string FormatString(string key, object? argumentA, object? argumentB) => Format(key, "{2} & {3} as arguments.", [argumentA, argumentB], argumentA, argumentB);

    public string FormatString(string key, object? argumentA, object? argumentB, object? argumentC) =>
        Format(key, "{2} & {3} & {4} as arguments.", [argumentA, argumentB, argumentC], argumentA, argumentB, argumentC);

    public string FormatString(string key, object?[] arguments) => Format(key, "{2} arguments.", arguments, arguments.Length);

    public string FormatNumber(int number) => FormatNumber((long)number);

    public string FormatNumber(long number)
    {
        if (_numbers.TryGetValue(number, out var written)) return written;
        if (_numbers.Count == MostNumbers) _numbers.Clear();
        return _numbers[number] = number.ToString(NumberFormatter, _numberFormat);
    }

    public string FormatNumber(float number) => number.ToString(NumberFormatter, _numberFormat);
    public string FormatNumber(double number) => number.ToString(NumberFormatter, _numberFormat);
    public string FormatNumber(IFormattable number) => number.ToString(NumberFormatter, _numberFormat);

    /// <summary>"10%" as the language writes it: "10 %", "%10".</summary>
    public string? FormatPercentage(string? percentage)
    {
        var isNumber = int.TryParse(percentage?.TrimEnd('%'), CultureInfo.InvariantCulture, out var hundredths);
        return isNumber ? (hundredths / 100m).ToString("P0", _numberFormat) : percentage;
    }

    /// <summary>Day and month in the order and with the words of the language: "January 25", "25. Januar", "1月25日".</summary>
    public string FormatDateSimplified(DateTime time) => time.ToString("M", CurrentCulture);

    /// <summary>The form of a text that fits a number. The forms stand in one text with semicolons between.</summary>
    public string? GetPluralForm(string key, int number)
    {
        if (_plural == null) return null;
        var parts = GetString(key).Split(PluralDelimitter);
        if (parts.Length == _plural.PluralForms) return parts[_plural.GetPluralFormIndex(Math.Abs(number))];
        _logger.ErrorFormat("Wrong amount of pluralizations. Expected {0}. Got {1}. Returning first pluralization", _plural.PluralForms, parts.Length);
        return parts[0];
    }

    /// <summary>A text with forms for one and for many: <c>"{0} more point;{0} more points"</c>.</summary>
    public string FormatPlural(string key, int number, params object?[] arguments) =>
        FormatText(key, GetPluralForm(key, number) ?? "", "{2} arguments.", arguments, arguments.Length);

    private string Format(string key, string argumentsFormat, object?[] arguments, params object?[] shown) =>
        FormatText(key, GetString(key), argumentsFormat, arguments, shown);

    private string FormatText(string key, string format, string argumentsFormat, object?[] arguments, params object?[] shown)
    {
        try
        {
            return _builder.Clear().AppendFormat(CultureInfo.InvariantCulture, format, arguments).ToString();
        }
        catch (FormatException)
        {
            var message = string.Format(CultureInfo.InvariantCulture, "Invalid format for key: {0} - {1} with " + argumentsFormat, [key, format, .. shown]);
            _logger.Error(message);
            return message;
        }
    }
}
