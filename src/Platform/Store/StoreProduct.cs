namespace MAVRO.Platform.Store;

public sealed record ProductDefinition(string Id, ProductType Type);

/// <param name="LocalizedPriceString">As the player reads it, with the currency.</param>
public sealed record ProductMetadata(string LocalizedPriceString, string LocalizedTitle, string LocalizedDescription, string IsoCurrencyCode, decimal LocalizedPrice);

/// <summary>What the store knows of a product, and of its purchase if there is one.</summary>
public sealed class StoreProduct(ProductDefinition definition, ProductMetadata metadata)
{
    public ProductDefinition Definition { get; } = definition;
    public ProductMetadata Metadata { get; } = metadata;
    public bool IsAvailableToPurchase { get; init; } = true;
    public string? TransactionId { get; set; }

    /// <summary>A JSON text with Store, TransactionID and Payload, the store's own receipt.</summary>
    public string? Receipt { get; set; }
    public bool HasReceipt => !string.IsNullOrEmpty(Receipt);
}
