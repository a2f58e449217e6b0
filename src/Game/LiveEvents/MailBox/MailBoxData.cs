using MAVRO.Economy.Conditions;
using MAVRO.Economy.Rewards;
using MAVRO.UI.Navigation;

namespace MAVRO.LiveEvents.MailBox;

/// <summary>The letters that come with the game data, for all whom they concern.</summary>
public sealed class MailBoxData
{
    public Dictionary<string, MailBoxEntry> Entries = [];
}

public sealed class MailBoxEntry
{
    public string ID = "";
    public RequirementsCollection? ReceiverRequirements;
    public DateTime StartTime;

    /// <summary>Never, unless it says so.</summary>
    public DateTime EndTime = DateTime.MaxValue;
    public string? Body, Header, Link, LinkLabel;
    public ShortcutLocation ShortcutLocation;
    public string? ShortcutData, InboxIcon, BodyImageUrl, BodyImageKey;
    public int BodyImageWidth, BodyImageHeight;
    public RewardItemData[] Attachments = [];
    public MailReadStrategy ReadStrategy;
}
