using MAVRO.Economy.Rewards;
using MAVRO.Presentation.Menus;
using MAVRO.Screens.Rewards;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Backgrounds;

/// <summary>How the ground behind a celebration looks and moves.</summary>
public sealed class ModularBackgroundStateInfo : StateInfo
{
    public const string DefaultSchemaId = "blue_background", EpicSchemaId = "purple_background";

    /// <summary>What calls for the rarest colours. Areas add their own great moments.</summary>
    public static List<Predicate<NavigationContext>> EpicMoments { get; } =
        [context => context.TryGet<RewardSliceStateInfo>(out var info) && info.RewardData is { Type: RewardType.Character or RewardType.Hoverboard }];

    public DynamicBackgroundSettings? DynamicBackgroundSettings { get; set; }
    public string? SchemaId { get; set; }

    public string GetSchemaByContext(NavigationContext? context) =>
        context != null && EpicMoments.Exists(isEpic => isEpic(context)) ? EpicSchemaId : string.IsNullOrEmpty(SchemaId) ? DefaultSchemaId : SchemaId;
}

/// <summary>Gives a view its ground.</summary>
public sealed class ModularBackgroundContext : DefaultNavigationContextBase
{
    [Authored] private readonly DynamicBackgroundSettings? _dynamicBackgroundSettings;
    [Authored] private readonly string _backgroundSchemaId = "";

    public override StateInfo GetStateInfo() => new ModularBackgroundStateInfo { DynamicBackgroundSettings = _dynamicBackgroundSettings, SchemaId = _backgroundSchemaId };
}
