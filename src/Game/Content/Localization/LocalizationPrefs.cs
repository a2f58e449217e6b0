using System.Globalization;
using MAVRO.Engine.Device;

namespace MAVRO.Content.Localization;

/// <summary>The language that the player chose on this device.</summary>
public static class LocalizationPrefs
{
    private const string Key = "MAVRO.Components.Localization.LocalizationPrefs.Language";

    public static bool HasSavedLanguage => Preferences.Has(Key);

    public static CultureInfo Language
    {
        get => CultureInfo.GetCultureInfo(Preferences.GetText(Key, "en"));
        set => Preferences.Set(Key, value.Name);
    }

    private static Preferences Preferences => Stage.Current.Part<Preferences>();
}
