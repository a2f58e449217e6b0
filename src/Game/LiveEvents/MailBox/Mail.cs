using System.Globalization;
using System.Text.RegularExpressions;
using MAVRO.Base.Clocks;
using MAVRO.Economy.Rewards;
using MAVRO.UI.Navigation;

namespace MAVRO.LiveEvents.MailBox;

public enum MailSourceType { Local, Remote }

public enum MailReadStrategy
{
    /// <summary>Gone once it was read.</summary>
    DeleteAfterRead,

    /// <summary>Stays to its end. Without an end it goes when it was read.</summary>
    KeepUntilExpired,
    KeepAfterRead,
}

/// <summary>A message to the player, perhaps with gifts.</summary>
public sealed partial class Mail : IComparable
{
    public const string HtmtLinksRegexPattern = "<link=([^>]*)>([^<]*)", HtmtImgRegexPattern = "<img ([^>]*)>([^<]*)";

    /// <summary>More would take longer to lay out than anybody would read.</summary>
    private const int MostLetters = 10_000;

    public string? ID;
    public DateTime Sent;

    /// <summary>Never, unless it says so.</summary>
    public DateTime Expires = DateTime.MaxValue;
    public MailActor? Sender, Receiver;

    /// <summary>A text, or the key of one.</summary>
    public string? Header, Body;
    public string? Link;

    /// <summary>Where in the game the mail leads.</summary>
    public ShortcutLocation ShortcutLocation;
    public string? ShortcutData, LinkLabel;
    public List<RewardItemData>? Attachments;
    public ImageReference? HeaderImageReference, BodyImageReference;
    public MailSourceType MailSourceType = MailSourceType.Remote;
    public string? InboxIcon;
    public MailReadStrategy ReadStrategy;
    public bool IsRead;

    public ListenerList<Action> OnChanged { get; } = new();

    public bool HasAttachments => Attachments is { Count: > 0 };
    public bool HasLink => !string.IsNullOrEmpty(Link) && !string.IsNullOrEmpty(LinkLabel);
    public bool HasImageReferences => HeaderImageReference != null || BodyImageReference != null;
    public bool HasExpiration => !Expires.IsEndless();

    public void MarkAsRead()
    {
        IsRead = true;
        OnChanged.Raise();
    }

    public int CompareTo(object? other) => other is Mail mail ? string.Compare(ID, mail.ID, StringComparison.InvariantCulture) : 1;

    /// <summary>What it says and brings, not what became of it.</summary>
    public Mail Clone() => new()
    {
        ID = ID,
        Body = Body,
        Link = Link,
        LinkLabel = LinkLabel,
        Sent = Sent,
        Attachments = Attachments?.ConvertAll(reward => reward.Clone()),
        HeaderImageReference = HeaderImageReference,
        BodyImageReference = BodyImageReference,
    };

    /// <summary>Takes the first link and the first picture out of the text, for those who write the whole mail as one.</summary>
    public void Process()
    {
        if (Body?.Length > MostLetters) Body = Body[..MostLetters];
        if (string.IsNullOrEmpty(Body)) return;
        if (string.IsNullOrEmpty(Link) && string.IsNullOrEmpty(LinkLabel) && Links().Match(Body) is { Success: true } link)
        {
            (Link, LinkLabel) = (link.Groups[1].Value, link.Groups[2].Value);
            Body = Body.Replace(link.Value + "</link>", "", StringComparison.Ordinal);
        }
        if (!HasImageReferences && Pictures().Match(Body) is { Success: true } picture && ImageReference.Read(picture.Groups[1].Value) is { } reference)
        {
            BodyImageReference = reference;
            Body = Body.Replace(picture.Value + "</img>", "", StringComparison.Ordinal);
        }
    }

    [GeneratedRegex(HtmtLinksRegexPattern)]
    private static partial Regex Links();

    [GeneratedRegex(HtmtImgRegexPattern)]
    private static partial Regex Pictures();
}

/// <summary>Who wrote a mail, or got it.</summary>
public sealed class MailActor
{
    public string? UID, Name;
}

/// <summary>A picture from the web, or one of the game's own.</summary>
public sealed class ImageReference
{
    public string? URL;

    /// <summary>The name of the asset, for one of the game's own.</summary>
    public string? Key;
    public int Width, Height;

    public ImageReference Clone() => new() { URL = URL, Key = Key, Width = Width, Height = Height };

    /// <summary>Three attributes in this order: address, width, height. None where they are not all there: one bad mail must not cost the others.</summary>
    internal static ImageReference? Read(string attributes)
    {
        var values = attributes.Split(' ').Select(attribute => attribute.Split('=').ElementAtOrDefault(1)).ToArray();
        return values is [{ } url, var width, var height, ..] && TryRead(width, out var w) && TryRead(height, out var h) ? new() { URL = url, Width = w, Height = h } : null;
    }

    private static bool TryRead(string? text, out int pixels) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out pixels);
}
