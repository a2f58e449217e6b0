namespace MAVRO.Platform.Attribution;

/// <summary>Finds out which advert brought a player. Belongs to the main thread.</summary>
public interface IAttributionService
{
    /// <summary>The value that an advert network learns about an install has changed.</summary>
    event Action<int>? ConversionValueChanged;

    int? ConversionValue { get; }

    void Start(AttributionSettings settings);
    void SetUserId(string id);
    void RegisterForAdNetworks();

    /// <summary>Nothing is sent until <see cref="ResumeTracking"/>.</summary>
    void StopTracking();
    void ResumeTracking();

    void LogEvent(string name, IReadOnlyDictionary<string, object> details);
    void LogRevenue(string currency, double amount);
    void LogCustomRevenue(string name, string currency, double amount, SoldProduct? product = null);
    void LogAdRevenue(AdRevenue revenue);

    /// <summary>By which messages reach this device, and by whose end the service learns that the game was removed.</summary>
    void SetMessagingToken(string token);
}

/// <param name="ApiSecret">From the settings of the build. Never to be logged.</param>
public sealed record AttributionSettings(string ApiKey, string ApiSecret, bool IsLogging, int SessionTimeoutSeconds, string UserId)
{
    public override string ToString() => $"{nameof(AttributionSettings)} for {UserId}";
}

public sealed record SoldProduct(string Sku, string Name, string Category, int Quantity, double Price);

public sealed record AdRevenue(string Platform, string Currency, double Revenue)
{
    public string? AdUnitId { get; init; }
    public string? AdUnitName { get; init; }
    public string? ImpressionId { get; init; }
    public string? NetworkName { get; init; }
    public string? AdPlacementName { get; init; }
    public string? AdType { get; init; }
    public string? Precision { get; init; }
    public string? AdGroupId { get; init; }
    public string? AdGroupName { get; init; }
    public string? AdGroupType { get; init; }
    public string? AdGroupPriority { get; init; }
}
