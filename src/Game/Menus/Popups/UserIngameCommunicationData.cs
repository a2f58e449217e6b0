namespace MAVRO.Menus.Popups;

/// <summary>Hints in the screens.</summary>
public sealed class UserIngameCommunicationData;
