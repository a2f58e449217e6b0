/*
 * Shows one letter and carries out the action it offers. PrepareShow wires the buttons and finds
 * the mail, and Display fills in texts, gifts and picture and picks the button. Dismiss and Accept
 * both end in MarkReadAndClose, while Claim fetches the gifts and closes once they have been
 * shown. These exits share _isLeaving, which keeps a second tap from starting another while the
 * first still awaits its answer.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Base.Logging;
using MAVRO.Base.Work;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Device;
using MAVRO.Engine.UI.Layout;
using MAVRO.LiveEvents.MailBox;
using MAVRO.Screens.Banners;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Controls;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Mailbox;

/// <summary>One letter: its picture, its words, its gifts, and one thing to do about it. A gift that isn't claimed waits in the box.</summary>
public sealed class MailboxPopupSlice : Slice
{
    private const string OkKey = "ui.common.ok";
    private const int LargestImage = 1024;

    [Authored] private SceneObject _letter, _attachmentGroup, _collected;
    [Authored] private RichTextLocalized _headerText, _bodyText, _openLinkText, _acceptText;
    [Authored] private ModularRewardWidget _attachmentTemplate, _takenTemplate;
    [Authored] private TextureLoader _dynamicImage;

    /// <summary>As wide as the picture, if the letter is. The height follows.</summary>
    [Authored] private LayoutElement _imageContainer;
    [Authored] private AspectRatio _imageRatio;
    [Authored] private MAVROButton _acceptButton, _claimButton, _openLinkButton, _closeButton;

    /// <summary>
    /// The gift widgets copied by Display, kept so that its next run can destroy them.
    /// </summary>
    private readonly List<SceneObject> _attachments = [];
    private Mail? _mail;
    private bool _isLeaving;

    private static LocalizationManager Texts => AppManagers.Localization;
    private static NavigationManager Navigation => UIManager.Instance!.NavigationManager;

    public override void PrepareShow()
    {
        base.PrepareShow();
        _closeButton.OnClick.Add(Dismiss);
        _acceptButton.OnClick.Add(Accept);
        _claimButton.OnClick.Add(() => Claim().LetGo());
        _openLinkButton.OnClick.Add(AskBeforeLeaving);
        ListenForBack(OnEscape);
        if (!NavigationContext!.TryGet<MailboxNavigationStateInfo>(out var info)) return;
        // The box's own letter goes first. The one that was touched stands in only during a fetch;
        // otherwise a letter missing from the box leaves _mail null and the view without content.
        _mail = AppManagers.MailBox.Get(info.MailId) ?? (AppManagers.MailBox.IsFetching ? info.Letter : null);
        _letter.Active = _mail != null; // it may be gone when its gifts have been shown
        if (_mail != null) Display(_mail);
    }

    private static string Translate(string? text) => Texts.GetOrDefault(text, text ?? "");
    private static void Close() => Navigation.QueueGoBackNavigation();

    /// <summary>Then there is nothing to promise.</summary>
    private static bool IsWayMissing(Mail mail) => !mail.HasLink && mail.ShortcutLocation != ShortcutLocation.None && !GameShortcut.LeadsSomewhere(mail.ShortcutLocation);

    private void Display(Mail mail)
    {
        var (hasGifts, isTaken) = (mail.HasAttachments, mail.HasAttachments && mail.IsRead);
        foreach (var attachment in _attachments) attachment.Destroy();
        _attachments.Clear();
        _headerText.SetText(() => Translate(mail.Header));
        var known = mail.Attachments?.FindAll(reward => reward.IsKnown) ?? [];
        // Only known rewards get a widget. With two known out of three, the counts differ and the
        // body gains a note about the rest; without attachments both are 0 and the body stays as
        // it is.
        _bodyText.SetText(() => known.Count == (mail.Attachments?.Count ?? 0)
            ? Translate(mail.Body)
            : $"{Translate(mail.Body)}\n\n{Texts.GetString(RewardsManager.TooNewKey)}");
        (_attachmentGroup.Active, _collected.Active) = (hasGifts, isTaken);
        // Exactly one of the three buttons shows: claim for gifts not yet taken, link for a
        // giftless letter with a link, accept for all else, taken gifts included.
        _claimButton.SceneObject.Active = hasGifts && !isTaken;
        _openLinkButton.SceneObject.Active = !hasGifts && mail.HasLink;
        _acceptButton.SceneObject.Active = isTaken || (!hasGifts && !mail.HasLink);
        foreach (var reward in known)
        {
            var widget = (isTaken ? _takenTemplate : _attachmentTemplate).Copy(_attachmentGroup);
            widget.SetData(reward);
            _attachments.Add(widget.SceneObject);
        }
        // A letter with gifts sets no label here, so claim and accept keep the text they have.
        if (!hasGifts)
        {
            var label = mail.HasLink ? _openLinkText : _acceptText;
            label.SetText(() => string.IsNullOrEmpty(mail.LinkLabel) || IsWayMissing(mail) ? Texts.GetString(OkKey) : Translate(mail.LinkLabel));
        }
        ShowImage(mail);
    }

    /// <summary>Small ones grow by whole steps, which keeps them sharp.</summary>
    private void ShowImage(Mail mail)
    {
        var image = mail.BodyImageReference;
        _imageContainer.SceneObject.Active = image is { Width: > 0, Height: > 0 };
        if (image is not { Width: > 0, Height: > 0 }) return;
        // Whole division: a picture of 300 by 200 gets 1024 / 300 = 3 and a width of 900, and the
        // ratio of 1.5 makes it 600 high. At 1500 wide the result is 0, so the fraction 1024 /
        // 1500 shrinks it to 1024. The size check above keeps zero out of the divisor.
        var scale = LargestImage / Math.Max(image.Width, image.Height);
        _imageContainer.PreferredWidth = image.Width * (scale > 0 ? scale : LargestImage / (float)Math.Max(image.Width, image.Height));
        _imageRatio.Ratio = image.Width / (float)image.Height;
        _dynamicImage.Clean();
        if (string.IsNullOrEmpty(image.URL)) _dynamicImage.Request(image.Key);
        else _dynamicImage.RequestExternal(mail.ID ?? image.URL, image.URL);
    }

    /// <summary>Not while its gifts are on their way.</summary>
    private void OnEscape()
    {
        // A missing reward system counts as one that shows nothing, so back still closes the
        // letter.
        if (SystemProvider.Instance.GetSystem<RewardViewSystem>() is not { IsDisplaying: true }) Dismiss();
    }

    private void Dismiss() => MarkReadAndClose(followsShortcut: false).LetGo();
    private void Accept() => MarkReadAndClose(followsShortcut: true).LetGo();

    private async Task MarkReadAndClose(bool followsShortcut)
    {
        if (_isLeaving) return;
        _isLeaving = true;
        await Task.Yield();
        // A letter with gifts is not marked on the way out; that would make Display treat its
        // gifts as taken.
        if (_mail is { IsRead: false, HasAttachments: false })
        {
            ThinkingOverlay.Show();
            try { await AppManagers.MailBox.MarkRead(_mail); }
            catch (Exception e) { CrashReportWrapper.LogVantorException("The backend doesn't know that a letter was read", e); }
            finally { ThinkingOverlay.Hide(); }
        }
        // The view may have been destroyed during the wait; then neither the way back nor the
        // shortcut is followed.
        if (!this.IsAlive()) return;
        Close();
        if (followsShortcut && _mail != null && GameShortcut.LeadsSomewhere(_mail.ShortcutLocation))
            GameShortcut.Open(_mail.ShortcutLocation, _mail.ShortcutData);
    }

    private async Task Claim()
    {
        if (_isLeaving || _mail == null) return;
        _isLeaving = true;
        List<RewardItemData>? rewards;
        ThinkingOverlay.Show();
        // Null means that the claim did not go through. The player is told so as being offline,
        // and _isLeaving is cleared to let the button work again. Any list, even an empty one,
        // goes to the reward views, and Close runs after them.
        try { rewards = await AppManagers.MailBox.ClaimMail(_mail); }
        finally { ThinkingOverlay.Hide(); }
        if (!this.IsAlive()) return;
        if (rewards != null) RewardViewSystem.ShowThen(views => views?.ShowMultipleRewardViews(rewards, RewardPlacement.Default), then: Close);
        else
        {
            _isLeaving = false;
            UserWarningDropdown.TellOffline();
        }
    }

    /// <summary>
    /// The link opens only through the dialog's callback, so turning it down leaves the letter open
    /// and unread.
    /// </summary>
    private void AskBeforeLeaving() =>
        Navigation.QueueNavigation(ViewConfigIds.UiDialogWindowPopupView, UIDialogWindowStateInfo.AsLeaving(LocalizationHelper.GetUIGenericLeavingText(), OpenLink));

    private void OpenLink()
    {
        if (_mail is { HasLink: true }) Stage.Current.Part<WebLinks>().Open(_mail.Link!);
        // Goes on as if accepted: the letter is marked read if it has no gifts, closed, and its
        // shortcut followed if it has one.
        Accept();
    }
}
