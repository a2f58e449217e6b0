using MAVRO.Economy.Wallet;
using MAVRO.Platform.Store;

namespace MAVRO.Economy.Purchases;

/// <summary>What the store is asked to sell.</summary>
public sealed record IAPPurchase(string Id, IAPType Type);

/// <summary>How the store answered.</summary>
public sealed record IAPPurchaseResult(PurchaseStatus PurchaseStatus, PurchaseError? Error = null, StoreProduct? Product = null, string? AnalyticsTransactionId = null);

/// <summary>How far the store is.</summary>
public enum InitializationState { Idle, InProgress, Success, Failed }
