using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Challenges.Data;
using MAVRO.Notices.Popups;

namespace MAVRO.Screens.Popups;

/// <summary>A popup with a gift comes when there is a gift, and a film where that takes one.</summary>
public abstract class CustomPopupRequirementRewardedpopup<T> : ICustomPopupRequirement where T : RewardedPopupData
{
    protected static RewardedPopupDataCollection? Data => GameDataManager.Instance.RewardedPopups;

    public bool Validate(PopupPlacement placement) => GetPopup() is { } data && RewardedPopupHelper.HasFilm(data) && OnValidate(data);

    protected abstract T? GetPopup();
    protected virtual bool OnValidate(T data) => true;
}

public sealed class CustomPopupRequirementOfflineEarnings : CustomPopupRequirementRewardedpopup<OfflineEarningsRewardedPopupData>
{
    protected override OfflineEarningsRewardedPopupData? GetPopup() => Data?.OfflineEarningsPopup;

    /// <summary>The first look only starts the clock.</summary>
    protected override bool OnValidate(OfflineEarningsRewardedPopupData data)
    {
        var model = AppManagers.Profiles.Current.RewardedPopups;
        if (model.LastTimeOfflineEarningsGiven != default) return RewardedPopupHelper.GetOfflineEarnings(data) > 0;
        model.ResetOfflineEarningsDate(AppCore.Time.ClientTime);
        return false;
    }
}

public sealed class CustomPopupRequirementTimedRiches : CustomPopupRequirementRewardedpopup<TimedRichesRewardedPopupData>
{
    protected override TimedRichesRewardedPopupData? GetPopup() => Data?.TimedRichesPopup;
}

public sealed class CustomPopupRequirementSurpriseGift : CustomPopupRequirementRewardedpopup<SurpriseGiftRewardedPopupData>
{
    protected override SurpriseGiftRewardedPopupData? GetPopup() => Data?.SurpriseGiftPopup;
}

/// <summary>Holds while there is a courier or a board left to borrow.</summary>
public sealed class CustomPopupRequirementTryItems : CustomPopupRequirementRewardedpopup<TryItemPopupData>
{
    /// <summary>Not on a city line: that has a crew of its own.</summary>
    protected override TryItemPopupData? GetPopup() => AppManagers.Scenes.GetInfo<ChallengeInfo>().HasNonDefaultChallenge() ? null : TryItemOffers.Choose();
    protected override bool OnValidate(TryItemPopupData data) => TryItemOffers.IsAnythingLeft(data);
}

/// <summary>Holds if the player can buy what was borrowed last.</summary>
public sealed class CustomPopupRequirementBuyTrialItem : ICustomPopupRequirement
{
    public bool Validate(PopupPlacement placement) => TryItemOffers.FindTried() != null;
}
