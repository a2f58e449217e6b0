/*
 * Shows one mail as a row of the list. InitializeButton binds the mail, picks the date to show and
 * listens for its changes, so OnStateChanged can redraw icon, title colour and unread marks once
 * it is read. Select hands the bound mail to OnClicked, so InitializeButton has to come first.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Base.Clocks;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.LiveEvents.MailBox;
using MAVRO.UI.Common;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Mailbox;

/// <summary>A letter in the box: what it is about, and since or until when it lies there.</summary>
public sealed class MailBoxEntryWidget : UIRecycleScrollingElement
{
    private const string ExpiresKey = "ui.mail.expires";

    [Authored] private RichTextLocalized _titleText;
    [Authored] private Label _sentDateText, _expiresInText;
    [Authored] private SceneObject _expiresInContainer;
    [Authored] private SceneObject[] _unreadObjects = [];
    [Authored] private ImageLoader _iconLoader;
    [Authored] private Color _unreadColor, _readColor;

    public event Action<Mail>? OnClicked;

    public Mail? Data { get; private set; }

    public void InitializeButton(Mail mail)
    {
        Data = mail;
        // The header serves as key and as fallback: without an entry it is shown as written, and
        // null becomes empty text.
        _titleText.SetText(() => AppManagers.Localization.GetOrDefault(mail.Header, mail.Header ?? ""));
        // At most one of the two dates is visible: the expiry if there is one, else the sending
        // date, and neither for a timeless letter.
        _sentDateText.SceneObject.Active = !mail.HasExpiration && !IsTimeless(mail);
        _expiresInContainer.Active = mail.HasExpiration;
        var now = AppCore.Time.ClientTime;
        if (!mail.HasExpiration) _sentDateText.Text = UIHelper.FormatTimeAgo(TimeSpan.MinValue, GetAge(mail, now), showNumbers: 1);
        else if (UIHelper.TryFormatTime(TimeSpan.MinValue, mail.Expires - now, out var left, showNumbers: 1))
            _expiresInText.Text = AppManagers.Localization.FormatString(ExpiresKey, left.TrimEnd());
        Listen(mail.OnChanged, OnStateChanged);
        // Draws the state of this moment; the listener only brings later changes.
        OnStateChanged();
    }

    [Authored] public void Select() => OnClicked?.Invoke(Data!);

    /// <summary>The game's own letters come when something is reached, whenever they were written: none says that it lay here for years.</summary>
    private static bool IsTimeless(Mail mail) =>
        mail.Sent.IsNever() || (mail.MailSourceType == MailSourceType.Local && mail.Sent < AppManagers.Profiles.Current.Identity.CreationDate);

    /// <summary>
    /// An age below one second, or a negative one when the client's clock lies behind the sending
    /// time, counts as one second.
    /// </summary>
    private static TimeSpan GetAge(Mail mail, DateTime now) => now - mail.Sent is { TotalSeconds: >= 1 } age ? age : TimeSpan.FromSeconds(1);

    /// <summary>
    /// The first match wins, so a mail's own icon goes before the gift icon and looks the same read
    /// or unread. Only the default icons have a read form.
    /// </summary>
    private static string GetIcon(Mail mail) => mail switch
    {
        { InboxIcon.Length: > 0 } => mail.InboxIcon,
        { HasAttachments: true } => mail.IsRead ? "default_inbox_gift_icon_read" : "default_inbox_gift_icon",
        _ => mail.IsRead ? "default_inbox_icon_read" : "default_inbox_icon"
    };

    private void OnStateChanged()
    {
        _iconLoader.Request(GetIcon(Data!));
        _titleText.SetColor(Data!.IsRead ? _readColor : _unreadColor);
        foreach (var part in _unreadObjects) part.Active = !Data.IsRead;
    }
}
