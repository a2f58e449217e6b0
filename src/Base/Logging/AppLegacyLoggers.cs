/*
 * Gathers shared logs in one object that is made when Instance is first read and then kept. Its
 * field initialisers run Make for each log, so the channels are created together, not one by one
 * as they are needed.
 */
namespace MAVRO.Base.Logging;

/// <summary>The logs of areas that several subsystems share. What belongs to one component logs to a channel of its own.</summary>
public sealed class AppLegacyLoggers
{
    public readonly Log Localization = Make("Localization");
    /// <summary>
    /// The channel's name differs from the field's, so look for AdsManager in the output.
    /// </summary>
    public readonly Log Ads = Make("AdsManager");
    public readonly Log Singletons = Make("Singletons");
    public readonly Log UI = Make("UI");
    public readonly Log EngineCollections = Make("EngineCollections");
    public readonly Log AnimationEvents = Make("AnimationEvents");
    public readonly Log Utilities = Make("Utilities");
    public readonly Log Validation = Make("Validation");
    public readonly Log Meta = Make("Meta");
    public readonly Log PoolRegistry = Make("PoolRegistry");
    public readonly Log Json = Make("Json");
    public readonly Log EditorExtensions = Make("EditorExtensions");

    /// <summary>
    /// Lazy runs the constructor once, even if several threads ask at the same moment.
    /// </summary>
    private static readonly Lazy<AppLegacyLoggers> _instance = new(() => new AppLegacyLoggers());

    private AppLegacyLoggers() { }

    public static AppLegacyLoggers Instance => _instance.Value;

    private static Log Make(string channel) => new(LogChannels.Engine(channel, LogLevel.Error));
}
