/*
 * Decides whether boards may be ridden and takes their price from the current profile's wallet.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.Missions.Tutorial;
using MAVRO.Run.GameModes;

namespace MAVRO.Runner.Hoverboards;

/// <summary>A ride costs one board from the wallet. The one that the tutorial teaches is free.</summary>
public sealed class MainBoardPayment : BaseThemeSystem<BoardPayment>, BoardPayment
{
    /// <summary>
    /// Only an explicit no forbids boards: without a tutorial or game mode info they are allowed.
    /// </summary>
    public bool AreBoardsAllowed =>
        Tutorial is not { HoverboardAllowed: false } && AppManagers.Scenes.GetInfo<GameModeInfo>() is not { Entry.AllowHoverboards: false };

    private static TutorialSystem? Tutorial => SystemProvider.Instance.GetSystem<TutorialSystem>();
    private static bool IsFree => Tutorial is { IsShowingHoverboardTutorialUI: true };

    public bool CanPay() => IsFree || AppManagers.Profiles.Current.Wallet.HasCurrency(CurrencyType.Hoverboards);

    public void OfferMore() => SystemProvider.Instance.GetSystem<NotEnoughCurrencySystem>()?.Show(CurrencyType.Hoverboards, onDone: null, showRewardScreen: true);

    public void Pay()
    {
        // Asks anew whether the ride is free, so the answer at the moment of paying counts. The
        // wallet's content is not checked here, which is what CanPay is for.
        if (!IsFree) AppManagers.Profiles.Current.Wallet.RemoveCurrency(CurrencyType.Hoverboards, 1, RewardOrigin.Run);
    }
}
