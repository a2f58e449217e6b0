using MAVRO.Base.Configuration;

namespace MAVRO.DevTools.Options;

/// <summary>Which backend answers. External: the one that the game was built for.</summary>
public enum MetaServer { External, Production, Staging, Dev }

public enum GameDataType { Remote, Local }

public enum TutorialDebugState { SkipInEditor, Skip, Default, ForcePlay }

/// <summary>How the game behaves for somebody who works on it.</summary>
[Settings("debug_game_settings")]
[SettingsPresentation("Vantor/Debug Settings", "Different debug settings for the game")]
public sealed class DebugInGameSettings
{
    public const string ProdService = "vantor-prod", StagingService = "vantor-staging", DevService = "vantor-dev";

    public MetaServer MetaServer;
    public GameDataType GameDataType;
    public TutorialDebugState TutorialState = TutorialDebugState.Default;
    public string? Experiment, Variant;
    public bool DisablePauseOnFocusLoss;
    public bool EnableRouteTestInEditor, EnableContentTesting, EnableFallbackCharacters;

    /// <summary>Products that a promotion for developers puts on sale.</summary>
    public List<string> InjectedPromotionCharacters = [], InjectedPromotionBoards = [];

    public string GetMetaServerKeyOverride(string currentKey) => MetaServer switch
    {
        MetaServer.Production => ProdService,
        MetaServer.Staging => StagingService,
        MetaServer.Dev => DevService,
        _ => currentKey,
    };
}

/// <summary>What attribution services would have said.</summary>
[Settings("debug_user_attribution")]
[SettingsPresentation("Vantor/Debug User Attribution", "Customizable editor flow for user attribution")]
public sealed class AppUserAttributionDebugSettings
{
    public Dictionary<string, string> DebugStrings = [];
}
