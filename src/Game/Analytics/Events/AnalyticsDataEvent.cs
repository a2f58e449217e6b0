using MAVRO.Analytics.Validation;

namespace MAVRO.Analytics.Events;

/// <summary>Something worth counting: a name and, in a fixed order, its details. Whoever raises it often keeps one and configures it anew each time.</summary>
public abstract partial class AnalyticsDataEvent(string name)
{
    public const string EventID = "event_id", DefaultProduct = "default", Source = "source", Placement = "placement", Screen = "screen",
        Available = "available", Goal = "goal", GameNumber = "game_no", RunNumber = "run_no", SelectedCity = "selected_city", SeasonId = "season_id",
        PopupId = "popup_id", ScreenNumber = "screen_no", CurrencyType = "currency_type", CurrentyReceived = "currency_received",
        CurrencyBalanceAfter = "currency_balance_after", CurrencyBalanceAfterInRun = "currency_balance_after_in_run", ScreenNumbersSeparator = ",";
    public const char ViewSeparator = '_';

    protected const int LargestMultiplier = 35;

    private readonly List<KeyValuePair<string, object?>> _parameters = [];

    public string Name { get; } = name;

    /// <summary>Says nothing about who plays, so it may be told of those who don't want to be counted.</summary>
    public virtual bool IsAnonymous => false;

    /// <summary>Scripted runs note the moment of this event.</summary>
    public virtual bool MarkerInAutomatedTest => false;

    public virtual long GetAutomatedTestMarkerValue() => 0;
    public virtual string GetAutomatedTestMarketKey() => Name;

    /// <summary>What the details must look like; for tools only.</summary>
    public abstract AnalyticsDataEventValidator? GetValidator();

    public void AddParameter(string name, long value) => Add(name, value);
    public void AddParameter(string name, int value) => Add(name, (long)value);
    public void AddParameter(string name, int? value) => Add(name, (long)(value ?? 0));
    public void AddParameter(string name, bool value) => Add(name, value ? 1L : 0L);
    public void AddParameter(string name, double value) => Add(name, value);
    public void AddParameter(string name, double? value) => Add(name, value ?? 0);
    public void AddParameter(string name, decimal value) => Add(name, (double)value);
    public void AddParameter(string name, string? value) => Add(name, value);

    /// <summary>Every configuration begins with it.</summary>
    public void Clear() => _parameters.Clear();

    /// <summary>For the one who sends: each call adds an id of its own.</summary>
    public KeyValuePair<string, object?>[] GetParameters()
    {
        AddParameter(EventID, GenerateEventId());
        return [.. _parameters];
    }

    public static string GenerateEventId() => System.Convert.ToBase64String(Guid.NewGuid().ToByteArray()).TrimEnd('=');

    private void Add(string name, object? value) => _parameters.Add(new(name, value));
}
