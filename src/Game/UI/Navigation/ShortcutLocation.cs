namespace MAVRO.UI.Navigation;

/// <summary>A place of the game that popups, mails and banners can lead to.</summary>
public enum ShortcutLocation
{
    None, SeasonHunt, DailyEvents, WordHunt, MiniStore, CityTour, ChallengePopup, ChallengePopup_NoAccess,
    Shop, Offers, MainMenu, Calendar, Missions, Characters, Boards, TopRun, MailBox,
}
