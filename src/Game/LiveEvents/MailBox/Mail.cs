using MAVRO.Economy.Rewards;

namespace MAVRO.LiveEvents.MailBox;

/// <summary>A message to the player, perhaps with gifts.</summary>
public sealed class Mail
{
    public string? ID;
    public DateTime Sent;

    /// <summary>Never, unless it says so.</summary>
    public DateTime Expires = DateTime.MaxValue;
    public string? Header, Body, Link, LinkLabel;
    public List<RewardItemData>? Attachments;
    public bool IsRead;

    public bool HasAttachments => Attachments is { Count: > 0 };
}
