namespace MAVRO.Notices.Badges;

/// <summary>One badge. Its path leads to what is new, like "shop.offers.coins".</summary>
public sealed class InGameNotificationInstance
{
    public string? Path;
    public UINotificationType Type;
    public DateTime CreationTime;
    public DateTime Expiration;

    /// <summary>How far along the path the player has seen it.</summary>
    public string SeenPath = "";

    /// <summary>Whether looking at it is enough to clear it.</summary>
    public bool CanBeSeen;

    public bool Seen => SeenPath == Path;

    public bool IsExpired(DateTime now) => now > Expiration;

    /// <returns>False if nothing changes.</returns>
    public bool MarkPathSeen(string nodePath)
    {
        if (!CanBeSeen || SeenPath.Contains(nodePath, StringComparison.Ordinal)) return false;
        SeenPath = nodePath;
        return true;
    }

    /// <summary>The older of two tells what was seen.</summary>
    public void Merge(InGameNotificationInstance other)
    {
        if (other.CreationTime >= CreationTime) return;
        CreationTime = other.CreationTime;
        Expiration = other.Expiration;
        SeenPath = other.SeenPath;
        CanBeSeen = other.CanBeSeen;
    }
}
