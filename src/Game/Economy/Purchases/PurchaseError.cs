/*
 * Describes a purchase failure by an id, two text keys and a number. The three failures share the
 * same texts, so only the id and the code tell them apart. The class defines no equality, so
 * compare against these shared instances, not against a new one with the same id.
 */
namespace MAVRO.Economy.Purchases;

/// <summary>Why something could not be bought, with what to tell the player.</summary>
public sealed class PurchaseError(string id, string headerLocalizationKey = "", string descriptionLocalizationKey = "", int errorInternalCode = -1)
{
    internal const string Failed = "ui.dropdown.purchaseFailed", TryLater = "ui.dropdown.tryAgainLater";

    /// <summary>
    /// Keeps the defaults: empty keys and code -1, which would be formatted as "Code: -1".
    /// </summary>
    public static readonly PurchaseError None = new("None");
    public static readonly PurchaseError InsuffientFunds = new("InsuffientFunds", Failed, TryLater, 1000);
    public static readonly PurchaseError AlreadyPurchased = new("AlreadyPurchased", Failed, TryLater, 1001);
    public static readonly PurchaseError ProductNotFound = new("ProductNotFound", Failed, TryLater, 1002);

    public string Id { get; } = id;
    public string HeaderLocalizationKey { get; } = headerLocalizationKey;
    public string DescriptionLocalizationKey { get; } = descriptionLocalizationKey;
    public int ErrorInternalCode { get; } = errorInternalCode;

    public string GetInternalCodeFormatted() => "Code: " + ErrorInternalCode;
    public override string ToString() => Id;
}

/// <summary>The stores. The backend knows them by these names.</summary>
public enum IAPProvider { none, apple, google, amazon }
