using MAVRO.Base.Json;
using MAVRO.Platform.Store;

namespace MAVRO.Economy.Purchases;

/// <summary>The same for all stores. What the store itself wrote is inside.</summary>
public sealed class ProductPayload
{
    public string? Store;
    public string? TransactionID;
    public string? Payload;

    /// <summary>None without a receipt.</summary>
    public static ProductPayload? Read(StoreProduct product) => product.HasReceipt ? JsonApi.Deserialize<ProductPayload>(product.Receipt!) : null;

    /// <summary>What the store itself wrote. None without a receipt.</summary>
    public static T? Read<T>(StoreProduct product) where T : class =>
        Read(product)?.Payload is { Length: > 0 } payload ? JsonApi.Deserialize<T>(payload) : null;
}
