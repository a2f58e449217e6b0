/*
 * Gives each shop its page for updates and its page for reviews by two keys, which
 * AppNativeStoreManager turns into addresses and WebLinks opens on the current stage. A shop is
 * nothing but its pair of keys; an empty one means that there is no such page.
 */
using MAVRO.Engine.Device;

namespace MAVRO.App.Core;

/// <summary>A shop for programs, by what the client manifest calls its pages.</summary>
public abstract class AbstractStoreImplementation(string updateKey, string reviewKey)
{
    public string StoreUrl => updateKey.Length > 0 ? AppNativeStoreManager.Get(updateKey) : "";

    public virtual void OpenStore() => OpenURL(updateKey, "");
    public virtual void OpenForReview() => OpenURL(reviewKey, "");

    /// <summary>Always false: no shop tells us.</summary>
    public virtual bool HasAvailableUpdate() => false;
    public virtual void StartUpdate() { }

    /// <summary>
    /// An empty key isn't looked up. A null or empty address gives way to the fallback, and where
    /// that is empty too, nothing opens, as with the review page on iOS.
    /// </summary>
    protected static void OpenURL(string key, string fallback)
    {
        var url = key.Length > 0 ? AppNativeStoreManager.Get(key) : "";
        if (string.IsNullOrEmpty(url)) url = fallback;
        if (url.Length > 0) Stage.Current.Part<WebLinks>().Open(url);
    }
}

public sealed class GoogleStoreImplementation() : AbstractStoreImplementation("google_update_app_url", "google_review_app_url");
public sealed class AmazonStoreImplementation() : AbstractStoreImplementation("amazon_update_app_url", "amazon_review_app_url");
public sealed class IOSStoreImplementation() : AbstractStoreImplementation("ios_update_app_url", "");
public sealed class EditorStoreImplementation() : AbstractStoreImplementation("", "");
