/*
 * Posts a store's receipt with its product and provider to the backend, and returns the answer
 * without judging it. As the call goes through CallAsync, the same receipt is sent a second time
 * after a 401.
 */
using MAVRO.Base.Json;
using MAVRO.Economy.Purchases;

namespace MAVRO.Backend.Services;

/// <summary>Checks the receipts of stores.</summary>
public sealed class IAPPurchasesService() : AppServiceBase("iap_purchases")
{
    public Task<IAPValidateResponse> ValidateIAPPurchase(IAPValidateRequest request) => CallAsync("shop/purchase", url => Post<IAPValidateResponse>(url, request));
}

public sealed class IAPValidateRequest
{
    [SerializedAs("provider"), EnumAsString] public IAPProvider Provider;
    [SerializedAs("productId")] public string? ProductId;
    [SerializedAs("receipt")] public string? Receipt;

    /// <summary>"consumable", "subscription" or "none".</summary>
    [SerializedAs("type")] public string? Type;
}

/// <summary>
/// PurchaseError starts as None even when the call failed, so None alone does not prove a valid
/// purchase.
/// </summary>
public sealed class IAPValidateResponse : RestResponse
{
    [SerializedAs("productId")] public string? ProductId;

    /// <summary>Set by whoever judges the status.</summary>
    public PurchaseError PurchaseError { get; set; } = PurchaseError.None;
}
