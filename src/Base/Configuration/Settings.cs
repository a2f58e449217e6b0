namespace MAVRO.Base.Configuration;

/// <summary>The tunable values of the program: what the code says, then what was shipped, then what lies in the player's own folder.</summary>
public static class Settings
{
    private static readonly Lazy<SettingsManager> _manager = new(Make);

    public static SettingsManager Manager => _manager.Value;

    /// <summary>Everybody gets the same object, until somebody asks for a fresh one.</summary>
    public static T Fetch<T>(bool fresh = false) where T : class => Manager.Fetch<T>(fresh);

    private static SettingsManager Make()
    {
        var personal = SettingsWriterFiles.Personal;
        return new(personal, new SettingsReaderStreamingAssets()) { Writer = personal };
    }
}
