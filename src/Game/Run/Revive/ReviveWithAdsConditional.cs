using MAVRO.App;
using MAVRO.Base.Ads.Capping;
using MAVRO.Events.Variables;
using MAVRO.Run.GameModes;

namespace MAVRO.Run.Revive;

/// <summary>Only so many adverts bring the runner back in one run.</summary>
public sealed class ReviveWithAdsConditional : ClientCappingConditional
{
    private readonly GlobalInt _reviveWithAdsCount = VariableProvider.Instance.GetInt(IntVariableId.ReviveWithAdsCount)!;

    public override bool IsPlacementCapped =>
        AppManagers.Scenes.GetInfo<GameModeInfo>() is { } mode && _reviveWithAdsCount.Value >= mode.Entry.ReviveData.ReviveWithAdsPerRunCap;
}
