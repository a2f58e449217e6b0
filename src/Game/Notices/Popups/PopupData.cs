namespace MAVRO.Notices.Popups;

/// <summary>Which popups come up, and when.</summary>
public sealed class PopupData;
