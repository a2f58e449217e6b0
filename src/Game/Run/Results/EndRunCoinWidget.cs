using MAVRO.Ads.Buttons;
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Text;

namespace MAVRO.Run.Results;

/// <summary>The coins of the run once more, for an advert. Once in a run; who has doubled coins anyway sees that instead.</summary>
public sealed class EndRunCoinWidget : Component
{
    public const string DoubleCoins = "doubleCoins";
    private const int RunsWithoutFilms = 5;

    [Authored] private EndRunSequence _endRunSequence;
    [Authored] private SceneObject _offer, _coinDoublerOwnedGroup;
    [Authored] private AdsButtonWidget _adsButton;
    [Authored] private Label _amountText;

    /// <summary>However few or many coins the run has brought.</summary>
    [Authored] private int _minimumOffer = 500, _maximumOffer = 3000;

    /// <summary>Who is new is left in peace; later there is one film after a run: now the gift, now the doubled coins.</summary>
    public static bool OffersGift => Runs > RunsWithoutFilms && Runs % 2 == 0;

    private static bool OffersDoubling => Runs > RunsWithoutFilms && Runs % 2 == 1;
    private static int Runs => AppManagers.Profiles.Current.Stats.TotalRuns;

    private static RunSessionData Record => AppManagers.CoreRunner.RunSessionData;
    private static bool OwnsCoinDoubler => AppManagers.Profiles.Current.Upgrades.HasModifierFor(DoubleCoins);
    private int Amount => Math.Clamp(Record.Coins.Current.Value, _minimumOffer, _maximumOffer);

    public void SequenceEnded()
    {
        if (OwnsCoinDoubler || Record.BonusCoins > 0)
        {
            ShowCoinDoubler();
            return;
        }
        if (_offer.Active || !OffersDoubling) return;
        _offer.Active = true;
        _amountText.Text = $"+{Amount.ToFormattedNumber()}";
        _adsButton.Initialize(AdPlacementOptionsId.CoinKingID);
        _adsButton.OnWatchedAdSuccess += OnAdWatched;
    }

    public void ShowCoinDoubler() => (_offer.Active, _coinDoublerOwnedGroup.Active) = (false, OwnsCoinDoubler);

    protected override void OnDestroyed() => _adsButton.OnWatchedAdSuccess -= OnAdWatched;

    private void OnAdWatched()
    {
        var reward = new RewardItemData { Type = RewardType.Currency, ID = nameof(CurrencyType.Coins), Value = Amount, Multiplier = 1 };
        _adsButton.OnWatchedAdSuccess -= OnAdWatched;
        AppManagers.Rewards.AddRewardToWallet(reward, RewardOrigin.RewardedVideo, forceQueue: false);
        Record.AddBonusCoins(reward.Value);
        _endRunSequence.ShowBonusCoins();
        ShowCoinDoubler();
    }
}
