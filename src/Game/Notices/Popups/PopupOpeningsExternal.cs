/*
 * Answers requests from links: each opening removes its request from PopupManager and then leads
 * to the matching screen. Its key is the part of the link before the colon, and PopupManager
 * registers the requirement with the same constant. The entry isn't used, so its view has no
 * effect here.
 */
using MAVRO.App;
using MAVRO.Screens.Offers;
using MAVRO.UI.Navigation;

namespace MAVRO.Notices.Popups;

// What a link into the game can ask for. Each request is taken once, whether it leads anywhere or not.

public sealed class PopupOpeningExternalChallenge : PopupOpening
{
    public const string ExternalPopupRequestKey = "challenge_view";

    /// <summary>
    /// The request is removed before the shortcut opens. Its value is null if the link named no
    /// challenge.
    /// </summary>
    public override void Open(PopupEntry entry) => GameShortcut.Open(ShortcutLocation.CityTour, AppManagers.Popups.TakeExternalPopupRequest(ExternalPopupRequestKey));
}

public sealed class PopupOpeningExternalSeasonHunt : PopupOpening
{
    public const string ExternalPopupRequestKey = "season_hunt_view";

    public override void Open(PopupEntry entry)
    {
        // The value isn't needed, but a request left behind would keep HasAnyExternalPopupRequests
        // true.
        AppManagers.Popups.RemoveExternalPopupRequest(ExternalPopupRequestKey);
        GameShortcut.Open(ShortcutLocation.SeasonHunt, null);
    }
}

public sealed class PopupOpeningExternalCalendar : BasePopupOpeningCalendar
{
    public const string ExternalPopupRequestKey = "calendar_view";

    public override void Open(PopupEntry entry)
    {
        // Taken once into a variable, because a second call would find nothing and return null.
        var id = AppManagers.Popups.TakeExternalPopupRequest(ExternalPopupRequestKey);
        ShowCalendar(string.IsNullOrEmpty(id) ? AppManagers.Calendars.GetActiveCalendar() : AppManagers.Calendars.GetCalendar(id));
    }
}

public sealed class PopupOpeningExternalPromotion : PopupOpening
{
    public const string ExternalPopupRequestKey = "promotion_view";

    /// <summary>
    /// A link without a value, or a request that is already gone, gives null, which is passed on as
    /// an empty text.
    /// </summary>
    public override void Open(PopupEntry entry) => PromotionsHelper.TryShowPromotionPopup(AppManagers.Popups.TakeExternalPopupRequest(ExternalPopupRequestKey) ?? "");
}

public sealed class PopupOpeningExternalOffers : PopupOpening
{
    public const string ExternalPopupRequestKey = "offers_view";

    public override void Open(PopupEntry entry)
    {
        AppManagers.Popups.RemoveExternalPopupRequest(ExternalPopupRequestKey);
        GameShortcut.Open(ShortcutLocation.Offers, null);
    }
}

public sealed class PopupOpeningExternalMailbox : PopupOpening
{
    public const string ExternalPopupRequestKey = "mailbox_view";

    public override void Open(PopupEntry entry) => GameShortcut.Open(ShortcutLocation.MailBox, AppManagers.Popups.TakeExternalPopupRequest(ExternalPopupRequestKey));
}
