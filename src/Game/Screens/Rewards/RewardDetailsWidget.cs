/*
 * Puts a won reward into words and numbers, chosen by its type, and lets the player multiply it by
 * watching an ad. SetData shows the details, sets off the flying sprite and, from a multiplier of
 * two, attaches handlers to the ad control; Cleanup takes them off again. A watched ad credits the
 * bonus and then swaps the details for the multiplied amount, while a failed one returns to the
 * plain details. The multiplier in force and the displayed reward are kept between these steps.
 */
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Content.Visuals;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Text;
using MAVRO.Events;
using MAVRO.Run.Scoring;
using MAVRO.Screens.Films;
using MAVRO.Screens.FlyingSprites;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Rewards;

/// <summary>Says what was won, what it is good for, and offers to multiply it for a film. Every <see cref="SetData"/> wants its <see cref="Cleanup"/>.</summary>
public sealed class RewardDetailsWidget : Component
{
    /// <summary>
    /// Below this no offer is made; the ad placements are also counted from it.
    /// </summary>
    private const int MinimumMultiplier = 2;
    private const string BoardUnlockedKey = "ui.boards.youUnlocked", EventCoinsAmountKey = "ui.eventCoins.amountEventCoins",
        SeasonHuntTokensRewardText = "products.seasonHuntTokens.rewardText", SeasonHuntTokensRewardSubtitle = "products.seasonHuntTokens.rewardSubtitle";

    /// <summary>What was won, and the same after it was multiplied.</summary>
    [Authored] private SceneObject _detailsInfoRoot, _multiplierInfoRoot;
    [Authored] private SceneObject _sharedGroupRoot, _eventCoinsRoot;
    [Authored] private Label _rewardHeaderText, _rewardText, _rewardSubtitleText, _ecCityText, _ecAmountText;
    [Authored] private Label _multipliedRewardDescriptionText, _multipliedRewardSubtitleText;
    [Authored] private SceneObject _multipliedRewardHeaderText;

    /// <summary>The number, large. What it counts stands below.</summary>
    [Authored] private RewardAmount _rewardAmount, _multipliedAmount;
    [Authored] private TokenProgress _tokenProgressDisplay;

    /// <summary>Holds the words below, and how far one is with tokens.</summary>
    [Authored] private SceneObject _note;
    [Authored] private SceneObject _seasonHuntTitle;
    [Authored] private SeasonHuntTokenImageLoader _seasonHuntImage;
    [Authored] private RewardMultiplierAdWatchingControl _adWatchingControl;

    /// <summary>Where the thing itself is seen: from there coins fly into their purse.</summary>
    [Authored] private Transform _thing;

    private int _currentMultiplier;
    private CurrencyType _shownCurrency;

    public RewardItemData? DisplayedReward { get; set; }

    private static LocalizationManager Texts => AppManagers.Localization;

    /// <param name="multiplier">None: that of the reward.</param>
    public void SetData(RewardItemData? reward, bool isSeasonHuntReward, int? multiplier = null)
    {
        _seasonHuntTitle.Active = isSeasonHuntReward;
        if (isSeasonHuntReward) _seasonHuntImage.LoadToken();
        // A null reward leaves the details, the multiplier and the handlers as they were; only the
        // season hunt title and its image have been updated.
        if (reward == null) return;
        _currentMultiplier = multiplier ?? reward.Multiplier;
        ShowRewardDetails(reward);
        Fly(reward);
        // Hidden first, because trophies and multipliers below two return before the offer is set
        // up.
        _adWatchingControl.SetVisualsActive(false);
        if (_currentMultiplier < MinimumMultiplier || reward.Type == RewardType.Trophy) return;
        _adWatchingControl.SetVisualsActive(true);
        // Placements are counted from zero: a multiplier of 2 takes index 0, one of 3 takes index
        // 1.
        _adWatchingControl.Initialize(AppManagers.AdPlacements.GetAdPlacementForMultiplier(_currentMultiplier - MinimumMultiplier));
        // These stay attached until Cleanup, so without it the next SetData would add them while
        // the old ones still listen.
        _adWatchingControl.OnAdWatchedSuccess.Add(HandleRewardedAdSuccess);
        _adWatchingControl.OnAdWatchedFailed.Add(HandleRewardedAdFailure);
        _adWatchingControl.OnAdRequestFailed.Add(HandleRewardedAdFailure);
    }

    public void Cleanup()
    {
        EventProvider.Audio_StopAll.DispatchEvent();
        _adWatchingControl.OnAdWatchedSuccess.Remove(HandleRewardedAdSuccess);
        _adWatchingControl.OnAdWatchedFailed.Remove(HandleRewardedAdFailure);
        _adWatchingControl.OnAdRequestFailed.Remove(HandleRewardedAdFailure);
    }

    public void ShowRewardDetails(RewardItemData reward)
    {
        DisplayedReward = reward;
        _detailsInfoRoot.Active = true;
        _sharedGroupRoot.Active = true;
        _multiplierInfoRoot.Active = false;
        _eventCoinsRoot.Active = false;
        _rewardHeaderText.SceneObject.Active = reward.Type == RewardType.Trophy;
        // Clears the note and token progress of the reward before; the cases below fill in only
        // what they need.
        ShowNote(null);
        switch (reward.Type)
        {
            case RewardType.Currency:
                ShowCurrency(reward);
                break;
            case RewardType.Trophy:
                ShowText(LocalizationHelper.GetTrophyName(reward.ID!));
                break;
            case RewardType.Hoverboard:
                ShowText(Texts.GetString(BoardUnlockedKey) + "\n" + LocalizationHelper.GetBoardName(reward.GetBoardUpgradeId().Board!));
                break;
            case RewardType.SeasonHuntToken:
                ShowText(Texts.FormatString(SeasonHuntTokensRewardText, reward.Value.ToFormattedNumber()));
                ShowNote(Texts.FormatString(SeasonHuntTokensRewardSubtitle, reward.Value));
                break;
            case RewardType.ScoreMultiplier:
                ShowScoreMultiplier(reward);
                break;
        }
    }

    protected override void OnEnabled() => Listen(Texts.OnLocalizationLoaded, FollowDevice);

    private void ShowCurrency(RewardItemData reward)
    {
        var type = reward.GetCurrencyType();
        // Event coins have a group of their own and return early, so the large number and the
        // shared texts are not touched.
        if (type == CurrencyType.EventCoins)
        {
            (_eventCoinsRoot.Active, _sharedGroupRoot.Active) = (true, false);
            _ecCityText.Text = AppManagers.Cities.FeaturedCity is { } city ? LocalizationHelper.GetCityName(city) : "";
            _ecAmountText.Text = Texts.FormatString(EventCoinsAmountKey, reward.Value.ToFormattedNumber());
            return;
        }
        _rewardAmount.Show(reward.Value);
        _shownCurrency = type;
        _rewardText.Text = LocalizationHelper.GetCurrencyRewardName(type, reward.Value);
        // Coins, keys and other currencies keep the note hidden, as ShowRewardDetails left it.
        if (Currency.IsTokenType(type)) ShowTokenInfo(type);
        else if (type is CurrencyType.Hoverboards or CurrencyType.HeadStarts or CurrencyType.ScoreBoosters) ShowNote(LocalizationHelper.GetCurrencyRewardSubtitle(type));
    }

    /// <summary>How many are still missing, and for whom.</summary>
    private void ShowTokenInfo(CurrencyType token)
    {
        if (GetTokenNote(token, out var current, out var price, out var next) is not { } note) return; // all have been won
        // Comes before the progress, because ShowNote switches that display off. The count is
        // capped, so 12 tokens at a price of 10 are passed on as 10 of 10.
        ShowNote(note);
        _tokenProgressDisplay.Show(next, Math.Min(current, price), price);
    }

    /// <summary>
    /// Reads the wallet as it is now. An empty character name means that nothing is left to unlock
    /// and gives null; 7 tokens at a price of 10 give a text about the 3 missing, and 10 or more
    /// give the text for an unlocked outfit.
    /// </summary>
    private static string? GetTokenNote(CurrencyType token, out int current, out int price, out CharacterOutfitIdentifier next)
    {
        current = AppManagers.Profiles.Current.Wallet.GetCurrency(token);
        next = AppManagers.Characters.GetNextTokenUnlockableOutfit(token, out price);
        return string.IsNullOrEmpty(next.Character) ? null
            : current < price ? LocalizationHelper.GetTokenCollectToUnlockText(token, price - current, next.Character, next.Outfit)
            : LocalizationHelper.GetCharacterOutfitUnlockedText(next.Character, next.Outfit);
    }

    private void ShowScoreMultiplier(RewardItemData reward)
    {
        var type = reward.ID switch
        {
            "permanent_score_multiplier" => ScoreMultiplierType.PermanentMissionSetMultiplier,
            "crew_score_multiplier" => ScoreMultiplierType.BonusCrewMultiplier,
            "equipped_score_multiplier" => ScoreMultiplierType.EquippedMultiplier,
            "run_score_multiplier" => ScoreMultiplierType.InRunMultiplier,
            _ => ScoreMultiplierType.None
        };
        // Showing this reward also hands its value to the score multipliers, so showing it a
        // second time hands it over again.
        AppManagers.ScoreMultiplier.AddOrSetGainedMultiplier(reward.Value, type);
        // Only the crew bonus has its own texts. The other kinds, an unknown id included, share
        // one pair.
        var isCrew = type == ScoreMultiplierType.BonusCrewMultiplier;
        ShowText(Texts.GetString("ui", "celebration", isCrew ? "score_multiplier_subtitle_2" : "score_multiplier_subtitle_1"));
        ShowNote(Texts.FormatString("ui.celebration." + (isCrew ? "crew_bonus_multiplier_description" : "permanent_mission_set_multiplier_description"), reward.Value));
    }

    private void Fly(RewardItemData reward) => UIManager.Instance?.FlyingSpriteController?.TriggerFlyingSprite(reward, _thing);

    /// <summary>What comes on top of what the player has got already.</summary>
    public RewardItemData GetBonus(RewardItemData reward)
    {
        // A clone, so the reward passed in keeps its values. The player has the single amount
        // already: 50 at a multiplier of 3 gives a bonus of 100, which itself carries a multiplier
        // of 1. A current multiplier of 1 or 0 still gives the full value once.
        var bonus = reward.Clone();
        (bonus.Value, bonus.Multiplier) = (reward.Value * Math.Max(_currentMultiplier - 1, 1), 1);
        return bonus;
    }

    private void HandleRewardedAdSuccess(RewardItemData reward)
    {
        // The bonus goes in before ShowMultiplied, which reads the wallet to tell how many tokens
        // are missing.
        AppManagers.Rewards.AddRewardToWallet(GetBonus(reward), _currentMultiplier > 1 ? RewardOrigin.BoxDuplication : RewardOrigin.RewardedVideo, forceQueue: false);
        ShowMultiplied(reward);
        Fly(reward);
        EventProvider.Game_StateRewardMultiplied.DispatchEvent();
        EventProvider.Audio_Pling.DispatchEvent();
    }

    private void HandleRewardedAdFailure()
    {
        (_detailsInfoRoot.Active, _multiplierInfoRoot.Active) = (true, false);
        ShowNote(null);
    }

    private void ShowMultiplied(RewardItemData reward)
    {
        (_detailsInfoRoot.Active, _multiplierInfoRoot.Active) = (false, true);
        _multipliedRewardHeaderText.Active = reward.Multiplier == MinimumMultiplier;
        var type = reward.GetCurrencyType();
        // Counts up from the single amount: 50 at a multiplier of 3 runs from 50 to 150, which is
        // that amount plus the bonus of 100.
        _multipliedAmount.Show(reward.Value * _currentMultiplier, from: reward.Value);
        _multipliedRewardDescriptionText.Text = LocalizationHelper.GetCurrencyRewardName(type, reward.Value * _currentMultiplier);
        // Null hides the subtitle. Besides the currencies listed, that is what tokens give once no
        // outfit is left to unlock.
        var subtitle = type switch
        {
            CurrencyType.Coins or CurrencyType.Keys or CurrencyType.ScoreBoosters or CurrencyType.EventCoins => null,
            _ when Currency.IsTokenType(type) => GetTokenNote(type, out _, out _, out _),
            _ => LocalizationHelper.GetCurrencyRewardSubtitle(type)
        };
        _multipliedRewardSubtitleText.SceneObject.Active = subtitle != null;
        _multipliedRewardSubtitleText.Text = subtitle ?? "";
    }

    /// <summary>How to take a board: with a finger, a key or a button.</summary>
    private void FollowDevice()
    {
        // The type is checked too, since _shownCurrency still holds the last currency when a
        // trophy or a board is on show.
        if (DisplayedReward?.Type == RewardType.Currency && _shownCurrency == CurrencyType.Hoverboards)
            _rewardSubtitleText.Text = _multipliedRewardSubtitleText.Text = LocalizationHelper.GetCurrencyRewardSubtitle(CurrencyType.Hoverboards);
    }

    /// <summary>Words where there is nothing to count.</summary>
    private void ShowText(string text)
    {
        // The words stand where the number would, so the line below is emptied, or it would keep
        // the name of an earlier reward.
        _rewardAmount.Show(text);
        _rewardText.Text = "";
    }

    private void ShowNote(string? text)
    {
        _note.Active = text != null;
        _rewardSubtitleText.Text = text ?? "";
        _tokenProgressDisplay.SceneObject.Active = false;
    }
}
