/*
 * Holds the overrides that LogChannels looks up when it registers a channel, so a level changed
 * here later doesn't reach a channel already registered.
 */
using MAVRO.Base.Configuration;

namespace MAVRO.Base.Logging;

/// <summary>Levels of channels by name, over those that the code chose.</summary>
[Settings("mavro.logging.channels")]
[SettingsPresentation("Logging Channel Settings", "By default channels levels are defined in code, but you can override them here.")]
public sealed class LogChannelSettings : ISettingsMergable<LogChannelSettings>
{
    public Dictionary<string, LogLevel>? Levels;

    public bool TryGetLevel(string channel, out LogLevel level)
    {
        // Needed because the lookup is skipped while Levels is null, which would leave the out
        // value unset.
        level = LogLevel.None;
        return Levels?.TryGetValue(channel, out level) == true;
    }

    public void MergeSettings(LogChannelSettings other)
    {
        if (other.Levels == null) return;
        Levels ??= [];
        // On a name both have, the other's level wins; names only known here stay.
        foreach (var (channel, level) in other.Levels) Levels[channel] = level;
    }
}
