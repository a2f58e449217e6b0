namespace MAVRO.Content.Visuals;

/// <summary>What changes its look with the season. Whoever runs the season sets these.</summary>
public static class SeasonLook
{
    private const string AnyToken = "default", AnyCurrency = "event_coin_purple";

    /// <summary>The look of the present season's token and of its currency; none between seasons.</summary>
    public static Func<(string? Token, string? Currency)> Current { get; set; } = () => default;

    public static string Token => Current().Token is { Length: > 0 } token ? token : AnyToken;
    public static string Currency => Current().Currency is { Length: > 0 } currency ? currency : AnyCurrency;
}
