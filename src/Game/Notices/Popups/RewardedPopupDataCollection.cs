namespace MAVRO.Notices.Popups;

/// <summary>Gifts that wait on the home screen.</summary>
public sealed class RewardedPopupDataCollection;
