namespace MAVRO.Menus.Popups;

/// <summary>Which popups come up, and when.</summary>
public sealed class PopupData;
