/*
 * Carries the look of a background through the navigation context. ModularBackgroundContext packs
 * its authored values into a ModularBackgroundStateInfo, and GetSchemaByContext later settles the
 * colours. Other states in the same context, such as a race result, a medal or a prize, can
 * overrule the authored schema.
 */
using MAVRO.Economy.Rewards;
using MAVRO.Presentation.Menus;
using MAVRO.Screens.Medals;
using MAVRO.Screens.Rewards;
using MAVRO.Screens.RoofRace;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Backgrounds;

/// <summary>How the ground behind a celebration looks and moves.</summary>
public sealed class ModularBackgroundStateInfo : StateInfo
{
    public const string DefaultSchemaId = "blue_background", EpicSchemaId = "purple_background";

    /// <summary>
    /// Matched exactly against BracketId, so a further bracket gets the epic colours only once its
    /// id is listed here. A missing result matches none of them.
    /// </summary>
    private static readonly string[] _highestBrackets = ["diamond", "champion", "champion2", "superchampion"];

    public DynamicBackgroundSettings? DynamicBackgroundSettings { get; set; }
    public string? SchemaId { get; set; }

    /// <summary>
    /// Epic comes first, then the authored SchemaId, then the default. With SchemaId "red", a
    /// result in "champion" gives "purple_background", and a context without anything epic gives
    /// "red". A null or empty SchemaId gives "blue_background".
    /// </summary>
    public string GetSchemaByContext(NavigationContext? context) =>
        context != null && IsEpic(context) ? EpicSchemaId : string.IsNullOrEmpty(SchemaId) ? DefaultSchemaId : SchemaId;

    /// <summary>What is rarely won has the rarest colours.</summary>
    private static bool IsEpic(NavigationContext context) =>
        context.TryGet<GetResultStateInfo>(out var race) && _highestBrackets.Contains(race.Result?.BracketId)
        || context.TryGet<AchievementRewardStateInfo>(out var medal) && medal.Achievement.IsLastTier
        || context.TryGet<RewardSliceStateInfo>(out var prize) && prize.RewardData is { Type: RewardType.Character or RewardType.Hoverboard };
}

/// <summary>Gives a view its ground.</summary>
public sealed class ModularBackgroundContext : DefaultNavigationContextBase
{
    [Authored] private readonly DynamicBackgroundSettings? _dynamicBackgroundSettings;
    [Authored] private readonly string _backgroundSchemaId = "";

    public override StateInfo GetStateInfo() => new ModularBackgroundStateInfo { DynamicBackgroundSettings = _dynamicBackgroundSettings, SchemaId = _backgroundSchemaId };
}
