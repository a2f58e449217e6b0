namespace MAVRO.Notices.Badges;

/// <summary>Names the places where badges lead to.</summary>
public static class InGameNotificationsHelper
{
    public const char Separator = '.';
    public const string CategoryCharacters = "me.characters", CategoryBoards = "me.boards", CategoryOffers = "shop.offers";

    public static string CharacterNotification(string character) => BuildNotificationPath(CategoryCharacters, character);
    public static string OutfitNotification(string character, string outfit) => BuildNotificationPath(CategoryCharacters, character, outfit);
    public static string BoardNotification(string board) => BuildNotificationPath(CategoryBoards, board);
    public static string BoardUpgradeNotification(string board, string upgrade) => BuildNotificationPath(CategoryBoards, board, upgrade);
    public static string OffersFreeNonConsumable(string product) => BuildNotificationPath(CategoryOffers, product);

    public static string BuildNotificationPath(params ReadOnlySpan<string?> segments) => string.Join(Separator, segments);
}
