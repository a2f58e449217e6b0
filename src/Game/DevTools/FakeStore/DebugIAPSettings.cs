using System.Net;
using MAVRO.Base.Configuration;
using MAVRO.Platform.Store;

namespace MAVRO.DevTools.FakeStore;

/// <summary>Which of the purchases a restore brings back.</summary>
public enum DebugIAPRestoreType { All, Defined }

/// <summary>What the fake store does. A file of these in one's own settings folder opens it, in a developer's build only. Each step reads them anew.</summary>
[Settings("debug_iap_settings")]
[SettingsPresentation("Vantor/Debug IAP", "Customizable editor flow for IAP")]
public sealed class DebugIAPSettings
{
    // All delays are in seconds.
    public bool TriggerInitializationFailure;
    public InitializationFailureReason InitializationFailureReason = InitializationFailureReason.NoProductsAvailable;
    public int InitializationDelay = 1;
    public bool TriggerPurchaseFailure;
    public PurchaseFailureReason PurchaseFailureReason = PurchaseFailureReason.Unknown;
    public int PurchaseDelay = 1;
    public bool TriggerValidateFailure;
    public HttpStatusCode ValidationFailureCode = HttpStatusCode.NotFound;
    public int ValidationDelay = 1;
    public DebugIAPRestoreType RestoreType;
    public string[]? IAPsToRestore;

    /// <summary>The money comes later. Those below have come while the game was closed.</summary>
    public bool Deferred;
    public string[]? DeferredIAPIds;
    public int DeferredDelay = 1;
}
