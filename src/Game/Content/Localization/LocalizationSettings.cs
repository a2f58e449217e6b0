using MAVRO.Base.Configuration;

namespace MAVRO.Content.Localization;

[Settings("localization_settings")]
public sealed class LocalizationSettings
{
    public string DefaultLanguage = "en";

    /// <summary>Stands between the plural forms of one text.</summary>
    public string PluralizationDelimiter = ";";
}
