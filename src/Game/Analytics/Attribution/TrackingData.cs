using MAVRO.Platform.Attribution;

namespace MAVRO.Analytics.Attribution;

/// <summary>A call for the attribution service. One from another thread waits until the main thread takes it.</summary>
internal abstract record TrackingData;

internal sealed record EventData(string EventName, IReadOnlyDictionary<string, object> EvData) : TrackingData;
internal sealed record IAPData(decimal Price, string Currency) : TrackingData;

/// <summary>Money that came in another way than by the store.</summary>
internal sealed record CustomRevenueData(string EventName, string Currency, double Amount, SoldProduct? Product) : TrackingData;
internal sealed record AdRevenueData(AdRevenue Revenue) : TrackingData;
