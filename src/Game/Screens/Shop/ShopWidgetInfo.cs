using MAVRO.Economy.Shop;
using MAVRO.Notices.Badges;

namespace MAVRO.Screens.Shop;

/// <summary>A widget of a page, whether it is in sight or not.</summary>
/// <param name="Parent">The group that its slot lies in, or the page.</param>
/// <param name="InGameNotificationInstance">Its badge.</param>
public sealed record ShopWidgetInfo(Transform Parent, ShopWidget WidgetTemplate, ShopWidgetData Data, InGameNotificationInstance? InGameNotificationInstance);
