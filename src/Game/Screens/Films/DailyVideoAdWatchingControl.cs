/*
 * Offers the next prize of the daily film and picks the look that fits it. UpdateVisuals fetches
 * the prize into Reward, decides between the high-value look and the ordinary ones, and matches
 * the ordinary ones by id. The same Reward is later used by the info button and, after a watched
 * film, handed to the placements manager, so what was shown is what is given.
 */
using System.Globalization;
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Text;
using MAVRO.Screens.Rewards;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Films;

/// <summary>The names are the ids of what they show.</summary>
public enum DailyVideoRewardType { super_mystery_box, mystery_box, mini_mystery_box, Keys, Coins }

/// <summary>How a prize looks, and what is said about it.</summary>
[Authored]
public sealed class RewardTypeVisuals
{
    public SceneObject Visual = null!;
    public DailyVideoRewardType Type;

    /// <summary>What is inside can be looked up.</summary>
    public bool ShowInfo;
    public bool ShowAmountText;
}

/// <summary>The film of the day, with its next prize.</summary>
public class DailyVideoAdWatchingControl : RewardedAdWatchingControl
{
    /// <summary>
    /// Compared for equality: 3 keys get the special look, while 2 or 4 keys get an ordinary one.
    /// </summary>
    private const int HighValueKeys = 3;

    /// <summary>The best prize has a look of its own.</summary>
    [Authored] private SceneObject? _highValueRewardVisuals;
    [Authored] private SceneObject? _extraRewardsVisualsRoot;
    [Authored] private List<RewardTypeVisuals> _extraRewardsVisuals = [];
    [Authored] private Label? _amountLocalized;
    [Authored] private MAVROButton? _infoButton;

    public override AdPlacementOptionsId GetAdPlacementOptionsId => AdPlacementOptionsId.DailyVideoID;

    protected override void OnCreated()
    {
        if (_infoButton.IsAlive()) _infoButton.OnClick.Add(ShowContents);
    }

    /// <summary>
    /// Reward is replaced first, since everything below and the later payout read it. When there is
    /// none, the amount is emptied, a warning is logged and the list of looks is left as it stands.
    /// </summary>
    protected override void UpdateVisuals()
    {
        Reward = GetNextVideoReward();
        if (_amountLocalized.IsAlive()) _amountLocalized.Text = Reward?.Value.ToString(CultureInfo.InvariantCulture) ?? "";
        var isBest = Reward is { Value: HighValueKeys } && Reward.GetCurrencyType() == CurrencyType.Keys;
        _highValueRewardVisuals.OrNull()?.Active = isBest;
        _extraRewardsVisualsRoot.OrNull()?.Active = !isBest;
        if (Reward == null)
        {
            EngineLog.Warning(" The reward obtained out the lootboox is null");
            return;
        }
        // Amount and info button are switched off before the search, so a prize that matches no
        // look does not keep those of the one before.
        ShowExtraInformation(null);
        foreach (var look in _extraRewardsVisuals)
        {
            // The enum name is compared with the prize's id, ignoring case, so Coins matches
            // coins. Renaming an enum member would break the match without a compile error.
            var isMeant = look.Type.ToString().Equals(Reward.ID, StringComparison.OrdinalIgnoreCase);
            look.Visual.Active = isMeant;
            if (isMeant) ShowExtraInformation(look);
        }
    }

    protected override void WatchAdButton_OnWatchedAdSuccess()
    {
        // The prize is handed over before the base reacts to the watched film. Without a prize
        // just the base part runs.
        if (Reward != null) AppManagers.AdPlacements.HandleDailyVideoWatchedSuccessfully(Reward);
        base.WatchAdButton_OnWatchedAdSuccess();
    }

    private void ShowExtraInformation(RewardTypeVisuals? look)
    {
        _amountLocalized.OrNull()?.SceneObject.Active = look is { ShowAmountText: true };
        _infoButton.OrNull()?.SceneObject.Active = look is { ShowInfo: true };
    }

    private void ShowContents()
    {
        // Other kinds of prize have no contents to list, so a press does nothing for them.
        if (Reward is { Type: RewardType.LootBox }) LootTableContentPopupStateInfo.Open(GameDataManager.Instance.LootBoxes?.GetLootBoxData(Reward.ID));
    }
}
