namespace MAVRO.Content.Visuals;

/// <summary>What changes its look with the season. Whoever runs the season sets these.</summary>
public static class SeasonLook
{
    private const string AnyToken = "default", AnyCurrency = "event_coin_purple", AnyTheme = "season", Gap = "{0}";

    /// <summary>The look of the present season's token and of its currency, and its theme; none between seasons.</summary>
    public static Func<(string? Token, string? Currency, string? Theme)> Current { get; set; } = () => default;

    public static string Token => Current().Token is { Length: > 0 } token ? token : AnyToken;
    public static string Currency => Current().Currency is { Length: > 0 } currency ? currency : AnyCurrency;

    /// <summary>The id of colours that change with the season has a gap, {0}, for its theme.</summary>
    public static string FillTheme(string id) => id.Contains(Gap, StringComparison.Ordinal) ? id.Replace(Gap, Current().Theme ?? AnyTheme, StringComparison.Ordinal) : id;
}
