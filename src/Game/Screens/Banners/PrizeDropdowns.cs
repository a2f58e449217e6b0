/*
 * Announces what the player has won: medals, season prizes, challenge prizes and currency. Each
 * banner listens for one event and queues an action that calls its Initialize when the panel gets
 * to it. The season text is fixed when the event arrives, while the others build theirs as the
 * banner is filled. ChallengeDropdown also gives the panel its words, which lets the panel hold
 * back repeats.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Challenges;
using MAVRO.Challenges.Data;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.UI;
using MAVRO.Events;
using MAVRO.Missions.Achievements;
using MAVRO.Run.Milestones;
using MAVRO.Screens.Challenges;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Schemas;

namespace MAVRO.Screens.Banners;

/// <summary>A medal was reached.</summary>
public sealed class AchievementCompleteDropdown : Dropdown
{
    private const string CompleteText = "complete";

    [Authored] private RichTextLocalized _headerText, _descriptionText;
    [Authored] private Image _tierImage;

    public void Initialize(Achievement achievement)
    {
        // The icon is asked for with the active tier less one: tier 3 asks for icon 2. If the
        // visuals system is missing or returns no icon, the sprite stays as it is.
        _tierImage.Sprite = SystemProvider.Instance.GetSystem<UIItemVisualsSystem>()?.GetAchievementTierIcon(achievement.GetCurrentActiveTier() - 1) ?? _tierImage.Sprite;
        _headerText.SetText(() => LocalizationHelper.GetAchievementTitle(achievement.Definition.Type));
        _descriptionText.SetText(static () => LocalizationHelper.GetCommonText(CompleteText));
    }

    /// <summary>
    /// The achievement itself is kept in the queue, not its tier, so the tier is read when the
    /// banner is shown.
    /// </summary>
    protected internal override void ListenForNotices(DropdownPanel panel) =>
        Listen(EventProvider.Ui_AchievementComplete, achievement =>
            panel.QueueDropdown(DropDownType, dropdown => ((AchievementCompleteDropdown)dropdown).Initialize(achievement)));
}

/// <summary>A prize of the season was reached.</summary>
public sealed class SeasonHuntRewardDropdown : Dropdown
{
    [Authored] private RichTextLocalized _message;

    /// <summary>
    /// SetText is given a function here, but the string is already final, so a later change of
    /// language doesn't alter it.
    /// </summary>
    public void Initialize(string message) => _message.SetText(() => message);

    protected internal override void ListenForNotices(DropdownPanel panel) => Listen(AppManagers.SeasonHunt.OnSeasonHuntRewardUnlocked, tier =>
    {
        // Tiers that can be reached repeatedly have a text of their own. The choice is made now,
        // and the queued action needs only the finished string.
        var message = AppManagers.Localization.GetString(tier.IsRepeatingTier ? "ui.run.seasonHuntRepeatingRewardGiven" : "ui.run.seasonHuntRewardGiven");
        panel.QueueDropdown(DropDownType, dropdown => ((SeasonHuntRewardDropdown)dropdown).Initialize(message));
    });
}

/// <summary>A prize on the way of a challenge was reached.</summary>
public sealed class ChallengeDropdown : Dropdown
{
    [Authored] private RichTextLocalized _infoText;
    [Authored] private ImageLoader _iconLoader;
    [Authored] private UIElementColorReceiver? _milestoneColorReceiver;

    /// <summary>For the challenge of the day, and for all others, unless they have words of their own.</summary>
    [Authored] private string _defaultTextKey = "", _othersTextKey = "";

    public void Initialize(ChallengeData challenge, MilestoneDisplayData display)
    {
        _infoText.SetText(() => GetWords(challenge, display));
        // Without an image id no request is made, and the icon stays as it is.
        if (!string.IsNullOrEmpty(display.ImageId)) _iconLoader.Request(display.ImageId, null);
        _milestoneColorReceiver.OrNull()?.ApplySchema(display.SchemaId);
    }

    /// <summary>Most milestones are rivals, passed one after the other.</summary>
    protected internal override void ListenForNotices(DropdownPanel panel) => Listen(EventProvider.MilestoneCompleted, milestone =>
    {
        // A milestone without a challenge id belongs to no challenge, so it gets no banner.
        if (!string.IsNullOrEmpty(milestone.ChallengeID)) Announce(panel, milestone);
    });

    private void Announce(DropdownPanel panel, Milestone milestone)
    {
        // Nothing is announced if the challenge data isn't there or doesn't know the id, since the
        // title couldn't be filled in.
        if (GameDataManager.Instance.Challenges?.GetById(milestone.ChallengeID) is not { } challenge) return;
        var display = milestone.DisplayData;
        // The words go along as the key for repeats. If two prizes of a challenge share a text and
        // are reached together, the second finds the same words showing or waiting and is dropped.
        // A milestone with a different text is still queued.
        panel.QueueDropdown(DropDownType, dropdown => ((ChallengeDropdown)dropdown).Initialize(challenge, display), GetWords(challenge, display));
    }

    /// <summary>The same for all prizes of a challenge.</summary>
    private string GetWords(ChallengeData challenge, MilestoneDisplayData display)
    {
        // A key on the milestone wins over both defaults, even for the daily challenge. Without
        // one, the daily challenge takes _defaultTextKey and the others take _othersTextKey. The
        // challenge title is then put into the chosen text.
        var usualKey = challenge.Id == ChallengeManager.DailyChallengeId ? _defaultTextKey : _othersTextKey;
        var key = string.IsNullOrEmpty(display.DropdownTextKey) ? usualKey : display.DropdownTextKey;
        return AppManagers.Localization.FormatString(key, ChallengeUIHelper.GetChallengeTitle(challenge));
    }
}

/// <summary>Something came into the purse. For screens that don't show it themselves.</summary>
public sealed class CurrencyDropdown : Dropdown
{
    private const string YouReceived = "youReceived";

    [Authored] private CurrencyImage _image;
    [Authored] private RichTextLocalized _headerText;
    [Authored] private Engine.Text.Label _descriptionText;

    /// <summary>
    /// The amount is the change, not the new balance: a purse that goes from 100 to 150 shows 50.
    /// </summary>
    public void Initialize(Currency currency, int amount)
    {
        _image.SetCurrency(currency.CurrencyType);
        _headerText.SetText(static () => AppManagers.Localization.GetString("ui", "dropdown", YouReceived));
        _descriptionText.Text = amount.ToFormattedNumber();
    }

    /// <summary>
    /// Added to the wallet directly and not through Listen like the other banners here, so the
    /// handler checks for itself that the panel is still alive. Only gains are told: a change of
    /// -50 or 0 queues nothing. No words are passed, so two equal gains in a row give two banners.
    /// </summary>
    protected internal override void ListenForNotices(DropdownPanel panel) => AppManagers.Profiles.Current.Wallet.OnCurrencyUpdated.Add((currency, change, _) =>
    {
        if (change > 0 && panel.IsAlive()) panel.QueueDropdown(DropDownType, dropdown => ((CurrencyDropdown)dropdown).Initialize(currency, change));
    });
}
