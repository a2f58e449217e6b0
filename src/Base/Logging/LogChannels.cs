using MAVRO.Base.Configuration;

namespace MAVRO.Base.Logging;

/// <summary>Gives each name one channel, and lets a settings file override the level that the code chose for it.</summary>
public static class LogChannels
{
    private static readonly Dictionary<string, ILogChannel> _channels = [];
    private static readonly Lock _gate = new();
    private static LogChannelSettings? _settings;

    /// <summary>The channel of a name. The level counts only for the first caller, and only where the settings name none.</summary>
    public static ILogChannel Engine(string name, LogLevel level)
    {
        lock (_gate)
            return _channels.TryGetValue(name, out var known) ? known : Register(new LogChannelEngine(name, level));
    }

    /// <summary>A channel under a name that is taken comes back as it is, unregistered and at its own level.</summary>
    public static ILogChannel Register(ILogChannel channel)
    {
        lock (_gate)
        {
            if (!_channels.TryAdd(channel.Name, channel)) return channel;
            _settings ??= Settings.Fetch<LogChannelSettings>();
            if (_settings.TryGetLevel(channel.Name, out var level)) channel.Level = level;
            return channel;
        }
    }
}
