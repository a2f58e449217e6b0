namespace MAVRO.Content.Localization;

/// <summary>Says everything in the player's language.</summary>
public class LocalizationManager;
