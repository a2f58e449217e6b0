using MAVRO.App;
using MAVRO.LiveEvents.MailBox;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Mailbox;

/// <summary>All letters of the player. One touch opens one.</summary>
public sealed class MailboxSlice : Slice
{
    [Authored] private MailBoxEntryWidget _entryTemplate;
    [Authored] private SceneObject _entriesRoot, _noMessages;

    private readonly List<MailBoxEntryWidget> _entries = [];

    public override void PrepareShow()
    {
        base.PrepareShow();
        FillList();
        if (!NavigationContext!.TryGet<MailboxNavigationStateInfo>(out var info) || AppManagers.MailBox.Get(info.MailId) is not { } mail) return;
        NavigationContext.Set(new MailboxNavigationStateInfo("")); // who comes back here has read it
        HandleOnSelect(mail);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Listen(AppManagers.MailBox.OnMailUpdated, FillList);
    }

    private static void HandleOnSelect(Mail mail) => UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiMailboxPopupView, new MailboxNavigationStateInfo(mail.ID ?? ""));

    private void FillList()
    {
        foreach (var entry in _entries) entry.SceneObject.Destroy();
        _entries.Clear();
        var mails = AppManagers.MailBox.Mailbox;
        _noMessages.Active = mails.Count == 0;
        foreach (var mail in mails)
        {
            var entry = _entryTemplate.Copy(_entriesRoot);
            entry.InitializeButton(mail);
            entry.OnClicked += HandleOnSelect;
            _entries.Add(entry);
        }
    }
}
