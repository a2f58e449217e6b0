using System.Globalization;
using MAVRO.Analytics.Validation;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Run.Revive;

namespace MAVRO.Analytics.Events;

/// <summary>An advert that the player asked for. Where it was is told last, in one of three ways.</summary>
public abstract class RewardedAdEvent(string name) : AnalyticsDataEvent(name)
{
    private static int FixedPrizes => GameDataManager.Instance.AdPlacements?.DailyVideoPlacement?.RewardLootTable?.RewardOverrides?.Length ?? 0;

    public void ConfigureAsDefault(string placement) => AddParameter(Placement, placement);

    /// <summary>Which film of the day it is. Those after the fixed prizes are all the same.</summary>
    public void ConfigureAsDaily(string placement)
    {
        var number = AppManagers.Profiles.Current.AdPlacement.TotalDailyCount + 1;
        AddParameter(Placement, AppendDailyPlacementData(placement, number, FixedPrizes));
    }

    /// <summary>Which film it is of those that one crash offers.</summary>
    public void ConfigureAsRevive(string placement)
    {
        var bonus = SystemProvider.Instance.GetSystem<ReviveSystem>()?.ActiveBonus;
        var number = bonus is ActiveMultipleReviveBonus row ? row.UnlockedBonusDatas.Count + 1 : 1;
        AddParameter(Placement, AppendRevivePlacementData(placement, number));
    }

    public static string AppendDailyPlacementData(string placement, int number, int fixedPrizes) =>
        fixedPrizes < number ? placement + "_extra" : AppendRevivePlacementData(placement, number);

    public static string AppendRevivePlacementData(string placement, int number) => placement + ViewSeparator + number.ToString(CultureInfo.InvariantCulture);

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<string>(Screen)
        .AddMandatoryNonNull<string>(Placement);
}

public sealed class RewardedAdClickedEvent() : RewardedAdEvent("rewarded_ad_clicked")
{
    /// <param name="isReady">There was one to show.</param>
    public void ConfigureGeneric(bool isReady, string screen)
    {
        AddParameter(Available, isReady);
        AddParameter(Screen, screen);
    }

    public override AnalyticsDataEventValidator GetValidator() => base.GetValidator().AddMandatoryNonNull<int>(Available, new PropertyValidatorAsIntBool());
}

public sealed class RewardedAdServedEvent() : RewardedAdEvent("rewarded_ad_served")
{
    public const string Completed = "completed";

    /// <param name="hasCompleted">The player has seen it to its end.</param>
    public void ConfigureGeneric(bool hasCompleted, string screen)
    {
        AddParameter(Completed, hasCompleted);
        AddParameter(Screen, screen);
    }

    public override AnalyticsDataEventValidator GetValidator() => base.GetValidator().AddMandatoryNonNull<int>(Completed, new PropertyValidatorAsIntBool());
}
