/*
 * Lists the mails of the box, one row each, and builds all rows anew on PrepareShow and on each
 * mail update. After the first fill, ShowNews scrolls to the first unread letter. If navigation
 * named a letter that the box holds, it is opened at once, by the same HandleOnSelect that a touch
 * on a row calls.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Content.Localization;
using MAVRO.Engine.UI.Controls;
using MAVRO.LiveEvents.MailBox;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Mailbox;

/// <summary>All letters of the player. One touch opens one.</summary>
public sealed class MailboxSlice : Slice
{
    [Authored] private MailBoxEntryWidget _entryTemplate;
    [Authored] private SceneObject _entriesRoot, _noMessages;

    /// <summary>Why the box is empty, and a way to look again where that may help.</summary>
    [Authored] private RichTextLocalized? _noMessagesTitle, _noMessagesText;
    [Authored] private MAVROButton? _againButton;

    private readonly List<MailBoxEntryWidget> _entries = [];

    public override void PrepareShow()
    {
        base.PrepareShow();
        FillList();
        Run(ShowNews());
        if (!NavigationContext!.TryGet<MailboxNavigationStateInfo>(out var info) || AppManagers.MailBox.Get(info.MailId) is not { } mail) return;
        NavigationContext.Set(new MailboxNavigationStateInfo("")); // who comes back here has read it
        HandleOnSelect(mail);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Listen(AppManagers.MailBox.OnMailUpdated, FillList);
        _againButton.OrNull()?.OnClick.Add(AppManagers.MailBox.FetchMail);
    }

    /// <summary>The oldest lie on top, so what has just come may be out of sight.</summary>
    private IEnumerator<Wait> ShowNews()
    {
        yield return Wait.EndOfFrame; // until the list has its length
        var news = _entries.FindIndex(entry => entry.Data is { IsRead: false });
        // Index 0 maps to 1 and the last index to 0: the fourth of seven letters gives 1 - 3 / 6 =
        // 0.5. An index above 0 means at least two rows, so the divisor is never zero; with no
        // unread letter (-1) or with the first one unread, the list stays where it is.
        if (news > 0) _entriesRoot.GetAbove<ScrollView>()?.VerticalPosition = 1 - (float)news / (_entries.Count - 1);
    }

    private static void HandleOnSelect(Mail mail) =>
        UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiMailboxPopupView, new MailboxNavigationStateInfo(mail.ID ?? "", mail));

    private void ExplainEmptiness()
    {
        // Without a connection an empty box proves little, so the texts speak of the network and
        // the button to fetch again appears.
        var (title, text) = AppCore.Network.IsAvailable ? ("ui.mail.emptyTitle", "ui.mail.emptyText") : ("ui.dropdown.connectionError", "ui.dropdown.checkSettings");
        _noMessagesTitle.OrNull()?.SetText(() => AppManagers.Localization.GetString(title));
        _noMessagesText.OrNull()?.SetText(() => AppManagers.Localization.GetString(text));
        _againButton.OrNull()?.SceneObject.Active = !AppCore.Network.IsAvailable;
    }

    private void FillList()
    {
        // Rows are replaced as a whole, which keeps _entries in the order of the mailbox; ShowNews
        // relies on that for its index.
        foreach (var entry in _entries) entry.SceneObject.Destroy();
        _entries.Clear();
        var mails = AppManagers.MailBox.Mailbox;
        // An empty box isn't called empty while a fetch is still running.
        _noMessages.Active = mails.Count == 0 && !AppManagers.MailBox.IsFetching;
        if (_noMessages.Active) ExplainEmptiness();
        foreach (var mail in mails)
        {
            var entry = _entryTemplate.Copy(_entriesRoot);
            entry.InitializeButton(mail);
            entry.OnClicked += HandleOnSelect;
            _entries.Add(entry);
        }
    }
}
