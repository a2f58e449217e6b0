using System.Globalization;
using MAVRO.Engine.Device;

namespace MAVRO.Content.Localization;

/// <summary>The language that the player chose on this device.</summary>
public static class LocalizationPrefs
{
    private const string Key = "MAVRO.Components.Localization.LocalizationPrefs.Language";

    /// <summary>Until the player chooses another: whoever started the program asked for it, whatever is saved. It isn't saved itself.</summary>
    public static CultureInfo? Asked { get; set; }

    public static bool HasSavedLanguage => Asked != null || Preferences.Has(Key);

    public static CultureInfo Language
    {
        get => Asked ?? Read(Preferences.GetText(Key, LanguageTables.Master));
        set
        {
            if (value.Equals(Asked)) return;
            Asked = null;
            Preferences.Set(Key, value.Name);
        }
    }

    /// <summary>None of ours, for a text that names no language.</summary>
    private static CultureInfo Read(string name)
    {
        try { return CultureInfo.GetCultureInfo(name); }
        catch (CultureNotFoundException) { return CultureInfo.InvariantCulture; }
    }

    private static Preferences Preferences => Stage.Current.Part<Preferences>();
}
